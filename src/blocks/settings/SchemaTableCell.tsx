import { AttributeField } from '@/domain/attributes/AttributeFields'
import type { FlatAttribute } from '@/domain/attributes/definitions'

interface SchemaTableCellProps {
  /** Where the row stands in the form. */
  row: string
  attribute: FlatAttribute
}

/** The input for one attribute of a row, in a table whose header names the attributes. */
export const SchemaTableCell = ({ row, attribute }: SchemaTableCellProps) => (
  <AttributeField attribute={{ ...attribute, name: `${row}.${attribute.name}` }} hideLabel />
)

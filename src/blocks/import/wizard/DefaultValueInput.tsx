/*
 * Picks the input that fits the type of an import column, for a value that counts for all rows.
 * With `onChange` the caller holds the value; without it the value is read from and written to the
 * atom of the column mapping. Both ways end in `ValueInput`, which narrows the value and chooses
 * the control.
 */
import { useAtom } from 'jotai'
import { parseDate } from '@/core/dates/parse'
import { isEnumDefinition } from '@/core/enums/registry'
import type { SyncedResourceName } from '@/core/store/record'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { DateInput } from '@/ui/dates/DateInput'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { EnumSelect } from '@/ui/select/EnumSelect'
import type { ResolvedImportColumn } from '../importTypes'
import { readTypedNumber } from '../mapping/readCell'
import { useColumnMapping } from '../mapping/useColumnMapping'
import { useImportTemplateColumns } from '../state/useImportTemplateColumns'

interface DefaultValueInputProps {
  columnName: string
  value?: unknown
  onChange?: (value: unknown) => void
}

/** One value for every row, in the input of its column; without `onChange` it is the mapping's own. */
export function DefaultValueInput({ columnName, value, onChange }: DefaultValueInputProps) {
  // A name that the template doesn't have gives no input at all, so a caller may pass one without
  // checking.
  const column = useImportTemplateColumns().find(({ name }) => name === columnName)
  if (!column) return null
  return onChange ? (
    <ValueInput column={column} value={value} onChange={onChange} />
  ) : (
    <MappedValueInput column={column} />
  )
}

function MappedValueInput({ column }: { column: ResolvedImportColumn }) {
  const { atoms } = useColumnMapping()
  // A component of its own, so that the mapping's atom is only subscribed to where no `onChange`
  // is given.
  const [{ value }, setValue] = useAtom(atoms.defaultValueSelector(column.name))
  return <ValueInput column={column} value={value} onChange={setValue} />
}

interface ValueInputProps {
  column: ResolvedImportColumn
  value: unknown
  onChange: (value: unknown) => void
}

function ValueInput({ column, value, onChange }: ValueInputProps) {
  const { type, resource, label } = column
  const named = { 'aria-label': label, onChange }
  // The value is unknown here, so one of the wrong kind shows as an empty input: the text '30' in
  // a number column becomes null.
  const text = typeof value === 'string' ? value : null
  const number = typeof value === 'number' ? value : null
  // This has to come before the switch, which compares with strings only, while an enum type is a
  // definition.
  if (isEnumDefinition(type)) return <EnumSelect {...named} value={value} enumeration={type} />
  switch (type) {
    case 'modelId':
    // Both kinds share the select and differ in `multiple` alone. For shifts both get one typed
    // whole number from 1 up.
    case 'modelIdMultiple':
      // there are too many to choose from
      if (resource === 'shifts') return <NumberInput {...named} value={number} min={1} precision={0} />
      return (
        <ResourceSelect
          {...named}
          value={value}
          resource={resource as SyncedResourceName}
          withArchived={column.withArchived}
          multiple={type === 'modelIdMultiple'}
        />
      )
    case 'date':
      return (
        <DateInput
          {...named}
          value={text}
          minDate={parseDate(column.minDate)}
          maxDate={parseDate(column.maxDate)}
        />
      )
    case 'time':
      return <TimeInput {...named} value={text} options={endTimeFormat} />
    // The `onChange` at the end replaces the one from `named`, so a typed number passes through
    // `readTypedNumber` with its column first. Before the spread it would be overwritten.
    case 'number':
      return (
        <NumberInput
          {...named}
          value={number}
          min={column.minValue}
          max={column.maxValue}
          isMinutes={column.unit === 'minutes'}
          onChange={(next) => onChange(readTypedNumber(next, column))}
        />
      )
    case 'text':
      return <TextInput {...named} value={text} />
    case 'longText':
      return <TextArea {...named} value={text} />
    // A type without an input of its own shows up as a message in place of the control.
    default:
      return <ErrorMessage error={`Type ${type} is not supported`} />
  }
}

import type { ReactNode } from 'react'
import type { EnumDefinition } from '@/core/enums/registry'
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { IconName } from '@/ui/icons/iconNames'
import type { TableColumn } from '../columns'

/** What kind of values an attribute has, for their usual look. Ids may be one or a list. */
export type AttributeDataType =
  | 'boolean'
  | 'currency'
  | 'percentage'
  | 'roleId'
  | 'workerId'
  | 'userId'
  | 'locationId'
  | 'clientId'
  | 'jobId'
  | 'date'
  | 'dateTime'
  | 'distance'
  | 'email'
  | 'phoneNumber'
  | 'numberOfHours'
  | EnumDefinition

/** Where a value stands on a card. */
export type ListRole = 'title' | 'body' | 'meta' | 'label' | 'tag'

/** A setting for all records alike, or one that follows from the record. */
export type OfRecord<Row, Value> = Value | ((row: Row) => Value)

export const resolveFor = <Row, Value>(row: Row, setting: OfRecord<Row, Value>): Value =>
  setting instanceof Function ? setting(row) : setting

/** How an attribute shows on a card. */
interface AttributeListOptions<Row> {
  render?: TableColumn<Row>['render']
  /** False hides the label before the value. */
  header?: ReactNode | false
  icon?: OfRecord<Row, IconName | undefined>
  color?: OfRecord<Row, ThemeColorName | undefined>
  hidden?: OfRecord<Row, boolean>
}

/** One attribute of records, for a table and for cards alike. */
export interface DataViewAttribute<Row extends object = object> extends TableColumn<Row> {
  dataType?: AttributeDataType
  /** Without one it shows in the table only. */
  listRole?: ListRole
  /** What only the table needs; false keeps the attribute out of it. */
  table?: false | Partial<TableColumn<Row>>
  list?: AttributeListOptions<Row>
}

/** The name by which attributes are hidden. */
export const getAttributeName = <Row extends object>({
  key,
  accessor,
}: Pick<DataViewAttribute<Row>, 'key' | 'accessor'>): string | undefined =>
  key ?? (typeof accessor === 'string' ? accessor : undefined)

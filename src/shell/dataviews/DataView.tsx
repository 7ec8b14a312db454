import { type ReactNode, useMemo } from 'react'
import { dateFormats, formatDate } from '@/core/dates/format'
import { isEnumDefinition } from '@/core/enums/registry'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import {
  ClientsCell,
  JobsCell,
  LocationsCell,
  RolesCell,
  UsersCell,
  WorkersCell,
} from '@/domain/cells/recordCells'
import {
  BooleanCell,
  type CellProps,
  CurrencyCell,
  DateTimeCell,
  DistanceCell,
  EmailCell,
  HoursCell,
  PercentageCell,
  PhoneCell,
} from '@/domain/cells/valueCells'
import type { DataTableOptions, RecordListOptions, TableColumn } from './columns'
import type { AttributeDataType, DataViewAttribute } from './list/attribute'
import { DataList, type DataListOptions } from './list/DataList'
import { ResponsiveSwitch } from './ResponsiveSwitch'
import { DataTable } from './table/DataTable'
import { FilterNotice } from './ValidFilterProvider'

interface DataViewProps<Row extends object> extends RecordListOptions<Row> {
  /** Keep the list the same between renders. */
  attributes: readonly DataViewAttribute<Row>[]
  /** For the table only. */
  table?: DataTableOptions<Row>
  /** For the cards only. */
  list?: DataListOptions<Row>
  /** A click on a record; a text that it gives is the path to open. */
  onSelectItem?: (row: Row) => unknown
  /** By default what fits the width. */
  alwaysAs?: 'List' | 'Table'
  /** Keys or accessors of attributes that are left out. */
  hideAttributes?: readonly string[]
}

const forms = { List: 'mobile', Table: 'desktop' } as const

/** The records around it: a table where there is room for one, else cards. */
export function DataView<Row extends object>({
  attributes,
  table,
  list,
  onSelectItem,
  alwaysAs,
  hideAttributes,
  ...shared
}: DataViewProps<Row>) {
  const word = useBundleTranslator('words')
  const columns = useMemo(() => buildColumns(attributes), [attributes])
  const usualMessage = word('nothing-found')
  return (
    <>
      <FilterNotice />
      <ResponsiveSwitch
        force={alwaysAs && forms[alwaysAs]}
        inline={shared.inline}
        mobile={
          <DataList
            virtualize={!shared.inline}
            emptyMessage={usualMessage}
            {...list}
            {...shared}
            attributes={attributes}
            hideAttributes={hideAttributes}
            onSelectItem={onSelectItem}
          />
        }
        desktop={
          <DataTable
            emptyMessage={usualMessage}
            columns={columns}
            hideColumns={hideAttributes}
            onSelectRow={onSelectItem}
            {...table}
            {...shared}
          />
        }
      />
    </>
  )
}

/** Pixels: too narrow for the name of a month. */
const dateColumnWidth = 100

const isDateText = (value: unknown): value is string => typeof value === 'string' && value !== ''

function ShortDateCell({ value }: CellProps) {
  const { locale } = useLocale()
  if (!isDateText(value)) return null
  return (
    <span title={formatDate(value, undefined, locale)}>
      {formatDate(value, dateFormats.shortFriendly, locale)}
    </span>
  )
}

const usualCells: Record<Extract<AttributeDataType, string>, (cell: CellProps) => ReactNode> = {
  boolean: BooleanCell,
  currency: CurrencyCell,
  percentage: PercentageCell,
  roleId: RolesCell,
  workerId: WorkersCell,
  userId: UsersCell,
  locationId: LocationsCell,
  clientId: ClientsCell,
  jobId: JobsCell,
  date: ShortDateCell,
  dateTime: DateTimeCell,
  distance: DistanceCell,
  email: EmailCell,
  phoneNumber: PhoneCell,
  numberOfHours: HoursCell,
}

/** The columns that attributes have in a table; what an attribute says itself wins over what is usual. */
export const buildColumns = <Row extends object>(
  attributes: readonly DataViewAttribute<Row>[],
): TableColumn<Row>[] =>
  attributes.flatMap(({ listRole: _role, list: _list, table, dataType, ...column }) =>
    table === false
      ? []
      : [
          {
            render: typeof dataType === 'string' ? usualCells[dataType] : undefined,
            ...column,
            ...usualSettings(dataType),
            ...table,
          },
        ],
  )

function usualSettings(dataType: AttributeDataType | undefined) {
  if (isEnumDefinition(dataType)) return { enum: dataType }
  return dataType === 'date' ? { fixedWidth: dateColumnWidth } : undefined
}

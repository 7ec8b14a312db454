import { useMemo } from 'react'
import { isEnumDefinition } from '@/core/enums/registry'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { DataTableOptions, RecordListOptions, TableColumn } from './columns'
import { useDataContext } from './dataContext'
import { FilterNotice } from './FilterNotice'
import type { AttributeDataType, DataViewAttribute } from './list/attribute'
import { DataList, type DataListOptions } from './list/DataList'
import { ResponsiveSwitch } from './ResponsiveSwitch'
import { DataTable } from './table/DataTable'
import { valueKinds } from './valueKinds'

interface DataViewProps<Row extends object> extends RecordListOptions<Row> {
  /** Keep the list the same between renders. */
  attributes: readonly DataViewAttribute<Row>[]
  /** For the table only. */
  table?: DataTableOptions<Row>
  /** For the cards only. */
  list?: DataListOptions<Row>
  /** The page of a record: its card is a link, which a new tab can open too. */
  linkTo?: (row: Row) => string | undefined
  /** For a click that does something else; a text that it gives is the path to open. */
  onSelectItem?: (row: Row) => unknown
  /** By default what fits the width. */
  alwaysAs?: 'List' | 'Table'
  /** Keys or accessors of attributes that are left out. */
  hideAttributes?: readonly string[]
}

const forms = { List: 'mobile', Table: 'desktop' } as const

/** Of more rows only those in view are drawn: a browser takes seconds for hundreds. */
const mostRowsInline = 100

/** The records around it: a table where there is room for one, else cards. */
export function DataView<Row extends object>({
  attributes,
  table,
  list,
  linkTo,
  onSelectItem,
  alwaysAs,
  hideAttributes,
  inline = false,
  ...options
}: DataViewProps<Row>) {
  const word = useBundleTranslator('words')
  const columns = useMemo(() => buildColumns(attributes), [attributes])
  const usualMessage = word('nothing-found')
  const { sortedRecords = [] } = useDataContext() ?? {}
  const isLong = inline && sortedRecords.length > mostRowsInline
  const shared = { ...options, inline: inline && !isLong }
  return (
    <>
      <FilterNotice />
      <ResponsiveSwitch
        force={alwaysAs && forms[alwaysAs]}
        inline={shared.inline}
        height={isLong ? '70vh' : undefined}
        mobile={
          <DataList
            virtualize={!shared.inline}
            emptyMessage={usualMessage}
            {...list}
            {...shared}
            attributes={attributes}
            hideAttributes={hideAttributes}
            linkTo={linkTo}
            onSelectItem={onSelectItem}
          />
        }
        desktop={
          <DataTable
            emptyMessage={usualMessage}
            columns={columns}
            hideColumns={hideAttributes}
            onSelectRow={onSelectItem ?? linkTo}
            {...table}
            {...shared}
          />
        }
      />
    </>
  )
}

/** The columns that attributes have in a table; what an attribute says itself wins over what is usual. */
export const buildColumns = <Row extends object>(
  attributes: readonly DataViewAttribute<Row>[],
): TableColumn<Row>[] =>
  attributes.flatMap(({ listRole: _role, list: _list, table, dataType, ...column }) =>
    table === false ? [] : [{ ...describeUsualColumn(dataType), ...column, ...table }],
  )

function describeUsualColumn(dataType: AttributeDataType | undefined) {
  if (isEnumDefinition(dataType)) return { enum: dataType }
  if (!dataType) return {}
  const { cell, column } = valueKinds[dataType]
  return { render: cell, ...column }
}

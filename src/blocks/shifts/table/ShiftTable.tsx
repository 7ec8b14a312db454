/*
 * Sets up everything a table of shifts needs around ShiftDataView: the API resource, the search,
 * the older declarations and, for staff, selection. A given record is turned into a base filter
 * and column choices by getShiftsOfRecord. The search text is kept here because it goes two ways:
 * to the input among the tools, and to the provider as a request option. What the provider reads
 * then reaches the table, the tools and the export through the data context.
 */
import { isString } from 'es-toolkit'
import { type ComponentType, Fragment, type ReactNode } from 'react'
import { ShiftSelectionActions } from '@/blocks/shifts/selection/ShiftSelectionActions'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { SelectionBarRoom } from '@/shell/dataviews/selection/SelectionBarRoom'
import { useKeptState } from '@/shell/routes/useKeptState'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import { ShiftDataView, type ShiftDataViewProps } from './ShiftDataView'
import { ShiftExportButton } from './ShiftExportButton'
import { ShiftSearch } from './ShiftSearch'
import { OlderShiftsProvider } from './ShiftTableTimes'
import { getShiftsOfRecord } from './shiftColumns'

interface ShiftTableProps extends ShiftDataViewProps {
  /** Only its own shifts show. */
  contextModel?: Pick<PlatformRecord, 'id' | '$model'> | null
  /** What the page is about, which the cells then needn't repeat. */
  context?: 'Client' | 'Location' | 'Job'
  /** Drawn around the table, such as a page frame. */
  layout?: ComponentType<{ children: ReactNode }>
}

/** All shifts, or those of one record; staff can select them and act on many at once. */
export function ShiftTable({ contextModel, context, layout: Layout = Fragment, ...view }: ShiftTableProps) {
  const isStaff = isStaffUser(useAuthContext()?.user)
  // Without a record, or with one of a model that has no settings, there is no base filter and no
  // column is hidden.
  const { baseFilter, ...columns } = getShiftsOfRecord(contextModel)
  const [search, setSearch] = useKeptState('search', '', isString)
  const tools = <ShiftTableTools search={search} onSearch={setSearch} />
  // OlderShiftsProvider takes its shifts from the data context, so this element must be placed
  // inside ApiResourceViewProvider. The caller's props come after those of the record and thus
  // override them.
  const table = (
    <OlderShiftsProvider>
      <ShiftDataView tools={tools} {...columns} {...view} />
    </OlderShiftsProvider>
  )
  // The layout sits inside the provider, so a page frame can use the data context too. A placement
  // starts with its latest shifts, other lists with the earliest.
  return (
    <ApiResourceViewProvider
      uri="/compositions/shifts/shift_table"
      options={{ search }}
      baseFilter={baseFilter}
      context={context}
      defaultSortBy={{ attribute: 'date', direction: contextModel?.$model === 'Placement' ? 'desc' : 'asc' }}
    >
      <Layout>
        {isStaff ? (
          <SelectionProvider queryParam="selectie">
            {table}
            <SelectionBarRoom />
            <ShiftSelectionActions />
          </SelectionProvider>
        ) : (
          table
        )}
      </Layout>
    </ApiResourceViewProvider>
  )
}

interface ShiftTableToolsProps {
  search: string
  onSearch: (text: string) => void
}

function ShiftTableTools({ search, onSearch }: ShiftTableToolsProps) {
  const isFetching = useDataContext()?.isFetching
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  // The input shows that it is loading only while there is a search text; fetching for another
  // reason, such as a filter, leaves it still.
  return (
    <>
      <ShiftSearch search={search} onSearch={onSearch} isSearching={Boolean(search && isFetching)} />
      {!isTouchOrSmall && <ShiftExportButton />}
    </>
  )
}

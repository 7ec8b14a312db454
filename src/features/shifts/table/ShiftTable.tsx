/*
 * Builds the shift table with its search box, export button and, for staff, selection actions.
 * ShiftTable holds the search text because two parts need it: the provider, which gets it as a
 * request option, and the tools, which pass it to the export. The tools are created outside the
 * provider but rendered below it, through ShiftDataView, so their hooks read the contexts at that
 * place.
 */
import { type ComponentType, Fragment, type ReactNode, useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import type { FilterQuery } from '@/core/filter/query'
import type { PlatformRecord } from '@/core/store/record'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { useFilterContext } from '@/shell/dataviews/filterContext'
import { requireAll } from '@/shell/dataviews/mergeFilters'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import { ShiftSelectionActions } from '../selection/ShiftSelectionActions'
import { ShiftDataView, type ShiftDataViewProps } from './ShiftDataView'
import { ShiftExportButton } from './ShiftExportButton'
import { ShiftSearch } from './ShiftSearch'
import { getShiftsOfRecord } from './shiftColumns'

interface ShiftTableProps extends ShiftDataViewProps {
  /** Only its own shifts show. */
  contextModel?: Pick<PlatformRecord, 'id' | '$model'> | null
  /** What the page is about, which the cells then needn't repeat. */
  context?: 'Client' | 'Location' | 'Job'
  /** Drawn around the table, such as a page frame. */
  layout?: ComponentType<{ children: ReactNode }>
}

/**
 * Shared by the table and the export, so that both ask for the same composition.
 */
const uri = '/compositions/shifts/shift_table'

/** All shifts, or those of one record; staff can select them and act on many at once. */
export function ShiftTable({ contextModel, context, layout: Layout = Fragment, ...view }: ShiftTableProps) {
  const isStaff = isStaffUser(useAuthContext()?.user)
  const { baseFilter, ...columns } = getShiftsOfRecord(contextModel)
  const [search, setSearch] = useState('')
  const tools = <ShiftTableTools baseFilter={baseFilter} search={search} onSearch={setSearch} />
  // Later spreads win: a prop given by the caller replaces one of the same name that
  // getShiftsOfRecord returned.
  const table = <ShiftDataView tools={tools} {...columns} {...view} />
  // Layout gets nothing but children, since its default, Fragment, accepts no other props besides
  // a key. Placements start with their latest shift, the rest with the earliest.
  return (
    <ApiResourceViewProvider
      uri={uri}
      options={{ search }}
      baseFilter={baseFilter}
      context={context}
      defaultSortBy={{ attribute: 'date', direction: contextModel?.$model === 'Placement' ? 'desc' : 'asc' }}
    >
      <Layout>
        {isStaff ? (
          <SelectionProvider queryParam="selectie">
            {table}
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
  baseFilter: FilterQuery | undefined
  search: string
  onSearch: (text: string) => void
}

/**
 * The export is handed its filter directly, so the record's own filter is joined here with the one
 * from the context. The search box shows activity only while a search text is set, not during
 * other fetches.
 */
function ShiftTableTools({ baseFilter, search, onSearch }: ShiftTableToolsProps) {
  const filter = requireAll(baseFilter, useFilterContext()?.filter)
  const isFetching = useDataContext()?.isFetching
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  return (
    <>
      <ShiftSearch onSearch={onSearch} isSearching={Boolean(search && isFetching)} />
      {!isTouchOrSmall && <ShiftExportButton uri={uri} options={{ filter, search }} />}
    </>
  )
}

import { type ComponentType, Fragment, type ReactNode } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
import { ApiResourceViewProvider } from '@/shell/dataviews/ApiResourceViewProvider'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'
import { ShiftSelectionActions } from '../selection/ShiftSelectionActions'
import { ShiftDataView, type ShiftDataViewProps } from './ShiftDataView'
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
  const { baseFilter, ...columns } = getShiftsOfRecord(contextModel)
  const table = <ShiftDataView {...columns} {...view} />
  return (
    <ApiResourceViewProvider
      uri="/compositions/shifts/shift_table"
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

import type { ReactNode } from 'react'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { Page } from '@/shell/page/Page'
import { ViewsProvider } from '@/shell/views/ViewsProvider'
import { ShiftTable } from './ShiftTable'

/** Every shift of the agency. */
export const ShiftsTablePage = () => (
  <ViewsProvider type="Shift">
    <FilterProvider type="Shift">
      <ShiftTable layout={TablePage} />
    </FilterProvider>
  </ViewsProvider>
)

const TablePage = ({ children }: { children: ReactNode }) => <Page type="Table">{children}</Page>

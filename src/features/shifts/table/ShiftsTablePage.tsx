/*
 * Shows the shift table without a record to limit it, within the views and filter of shifts.
 */
import type { ReactNode } from 'react'
import { ShiftTable } from '@/blocks/shifts/table/ShiftTable'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { Page } from '@/shell/page/Page'
import { ViewsProvider } from '@/shell/views/ViewsProvider'

/** Every shift of the agency. */
export const ShiftsTablePage = () => (
  <ViewsProvider type="Shift">
    <FilterProvider type="Shift">
      <ShiftTable layout={TablePage} />
    </FilterProvider>
  </ViewsProvider>
)

/**
 * Defined once, outside the render: a new function each time would make React remount the table.
 */
const TablePage = ({ children }: { children: ReactNode }) => <Page type="Table">{children}</Page>

import { ShiftTable } from '@/blocks/shifts/table/ShiftTable'
import { usePoolShiftFilter } from '@/domain/pools/usePoolShiftFilter'
import type { Pool } from '@/domain/records/planning'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'

const fromToday = { date: { type: 'Date', operator: '>=', value: 'Today' } }

/** The shifts of a pool from today; the filter can be changed. */
export const PoolShiftsPage = ({ pool }: { pool: Pool }) => (
  <FilterProvider type="Shift" filter={usePoolShiftFilter(pool, fromToday)}>
    <ShiftTable />
  </FilterProvider>
)

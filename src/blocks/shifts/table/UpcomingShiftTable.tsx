import type { ComponentProps } from 'react'
import { filterFromObject } from '@/core/filter/query'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { ShiftTable } from './ShiftTable'

const fromToday = filterFromObject({ date: { type: 'Date', operator: '>=', value: 'Today' } })

/** The shifts of one record, from today on until the user asks for others. */
export const UpcomingShiftTable = (props: ComponentProps<typeof ShiftTable>) => (
  <FilterProvider type="Shift" filter={fromToday}>
    <ShiftTable {...props} />
  </FilterProvider>
)

/*
 * Shows the date field in its variants and the calendar that can stand on its own. Values are
 * strings or null, as `toApiDate` gives them, while limits such as `minDate` are Date objects.
 * ControlledDateInput gives each field its own state; the two pickers share one.
 */
import { useState } from 'react'
import { addDays } from '@/core/dates/calendar'
import { toApiDate } from '@/core/dates/parse'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Flex } from '@/ui/primitives/layout/Flex'
import { DateInput, type DateInputProps } from '../../dates/DateInput'
import { DatePicker } from '../../dates/DatePicker'
import { FieldLayout } from '../../forms/FieldLayout'
import { PopoverGroupProvider } from '../../overlays/PopoverGroup'
import type { Exhibit } from '../exhibit'

const today = new Date()

/**
 * The keys serve as labels and as React keys. 'Today' is a meta value instead of a date, which is
 * why that entry also sets `allowMetaValue`.
 */
const inputs: { [label: string]: DateInputProps } = {
  'Elke dag': {},
  'Mag leeg': { nullable: true },
  'Vanaf gisteren, drie weken lang': { minDate: addDays(today, -1), maxDate: addDays(today, 20) },
  'Met vaste dagen en keuzes': {
    allowMetaValue: true,
    showMonthSelect: true,
    showYearSelect: true,
    nullable: true,
    value: 'Today',
    format: "d MMM ''yy",
  },
  Vergrendeld: { readOnly: true },
  Kaal: { transparent: true, beginLabel: 'Tot' },
}

/**
 * Takes `value` out of the props because it only counts as the first value; later changes live in
 * the state. A field without one starts at today, the nullable one included.
 */
function ControlledDateInput({ value: initialValue, ...props }: DateInputProps) {
  const [value, setValue] = useState<string | null>(initialValue ?? toApiDate(today))
  return <DateInput {...props} value={value} onChange={setValue} />
}

const DateInputs = () => (
  <PopoverGroupProvider>
    <FieldRow widths={[1, 1, 1]}>
      {Object.entries(inputs).map(([label, props]) => (
        <FieldLayout key={label} label={label}>
          <ControlledDateInput {...props} />
        </FieldLayout>
      ))}
    </FieldRow>
  </PopoverGroupProvider>
)

function DatePickers() {
  // Both pickers read and write this value, so a day picked in one is also selected in the other.
  // Null means that no day is chosen yet.
  const [value, setValue] = useState<string | null>(null)
  return (
    <Flex gap={5} wrap alignItems="flex-start">
      <DatePicker value={value} onChange={setValue} />
      <DatePicker
        value={value}
        onChange={setValue}
        numberOfMonths={2}
        showWeekNumbers={false}
        minDate={today}
      />
    </Flex>
  )
}

export const exhibits: Exhibit[] = [
  { name: 'DateInput', Component: DateInputs },
  { name: 'DatePicker', Component: DatePickers },
]

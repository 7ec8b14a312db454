import styled from '@emotion/styled'
import { type KeyboardEvent, useLayoutEffect, useState } from 'react'
import { addMonths } from '@/core/dates/calendar'
import { parseDate, toApiDate } from '@/core/dates/parse'
import type { DateBounds } from '../calendar/month/dayState'
import { monthKeyOf } from '../calendar/month/monthGrid'
import { type FormControlProps, useFormControl } from '../forms/engine/useFormControl'
import { readLetterScale } from '../layout/letterScale'
import { useElementSize } from '../layout/useElementSize'
import { space } from '../theme/styles'
import { DatePickerMonth } from './DatePickerMonth'
import { countPickerMonths, dayAfterKey, findTabStop, readDay } from './pickerDays'

export interface DatePickerProps extends FormControlProps<string | null>, DateBounds {
  /** "auto" shows as many as there is room for. */
  numberOfMonths?: number | 'auto'
  /** Decides on the first month while there is no value. */
  openAtDate?: Date
  /** The first month, when the caller holds it. */
  month?: Date
  onChangeMonth?: (month: Date) => void
  showWeekNumbers?: boolean
  /** In pixels; measured by default. */
  width?: number
  /** Has no effect. */
  onSelectDate?: unknown
}

/** One or more months side by side, in which a day is chosen. Its value is "yyyy-MM-dd". */
export function DatePicker({
  numberOfMonths = 1,
  openAtDate,
  month,
  onChangeMonth,
  showWeekNumbers = true,
  width,
  onSelectDate: _,
  minDate,
  maxDate,
  ...controlProps
}: DatePickerProps) {
  const { value, onChange, groupAttributes } = useFormControl<string | null>(controlProps)
  const day = readDay(value)
  const { ref, size } = useElementSize()
  const [letterScale] = useState(readLetterScale)
  const room = (width ?? size?.width ?? 320) / letterScale
  const count = numberOfMonths === 'auto' ? countPickerMonths(room) : numberOfMonths
  const [ownMonth, setOwnMonth] = useOwnMonth(day, openAtDate, count)
  const firstMonth = month ?? ownMonth
  const months = Array.from({ length: Math.max(1, count) }, (_, index) => addMonths(firstMonth, index))
  const [reached, setReached] = useState<{ day: string }>()
  const bounds = { minDate, maxDate }
  const tabStop = findTabStop(months, [reached?.day, day, toApiDate(new Date())], bounds)

  function showFrom(next: Date) {
    setOwnMonth(next)
    onChangeMonth?.(next)
  }

  function handleKeyDown(event: KeyboardEvent<HTMLElement>) {
    const focused = event.target instanceof HTMLElement ? event.target.dataset.day : undefined
    const next = focused && dayAfterKey(parseDate(focused), event, bounds)
    if (!next) return
    // the page has keys of its own
    event.preventDefault()
    event.stopPropagation()
    setReached({ day: toApiDate(next) })
    const key = monthKeyOf(next)
    if (key < monthKeyOf(firstMonth)) showFrom(next)
    else if (key > monthKeyOf(months.at(-1)!)) showFrom(addMonths(next, 1 - months.length))
  }

  useLayoutEffect(() => {
    if (reached) ref.current?.querySelector<HTMLElement>(`[data-day="${reached.day}"]`)?.focus()
  }, [reached, ref])

  return (
    <Months ref={ref} role="group" {...groupAttributes} onKeyDown={handleKeyDown}>
      {months.map((shown, index) => (
        <DatePickerMonth
          // biome-ignore lint/suspicious/noArrayIndexKey: a place in the row, which any month may take
          key={index}
          month={shown}
          value={day}
          onChange={onChange}
          showNavigation={index === 0}
          onNavigate={(step) => showFrom(addMonths(firstMonth, step))}
          showDatesOutsideMonth={months.length === 1}
          showWeekNumbers={showWeekNumbers}
          tabStop={tabStop}
          {...bounds}
        />
      ))}
    </Months>
  )
}

/** The month that the picker shows when no caller decides: it follows each new value that is out of sight. */
function useOwnMonth(day: string | undefined, openAtDate: Date | undefined, count: number) {
  const [own, setOwn] = useState(() => ({ month: (day && parseDate(day)) || openAtDate || new Date(), day }))
  if (own.day !== day) {
    const last = addMonths(own.month, count - 1)
    const isInSight = !day || (day >= monthKeyOf(own.month) && day.slice(0, 7) <= monthKeyOf(last))
    setOwn({ month: isInSight ? own.month : parseDate(day), day })
  }
  return [own.month, (month: Date) => setOwn({ month, day })] as const
}

const Months = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(3)};
`

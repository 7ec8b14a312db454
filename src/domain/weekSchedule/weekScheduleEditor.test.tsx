// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import type { ShiftType, ShiftTypeSet } from '@/domain/records/rates'
import type { WeekSchedule, WeekScheduleDay } from '@/domain/records/shifts'
import { TestForm } from '@/domain/store/testForm'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import type { SetFieldValue } from '@/ui/forms/engine/form'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { WeekScheduleEditor } from './WeekScheduleEditor'

const user = userEvent.setup()

/**
 * The defaults are the times that the editor itself gives a new schedule, so a test names only
 * what differs from them.
 */
const buildDay = (day_of_week: number, start_time = '08:00'): WeekScheduleDay => ({
  day_of_week,
  start_time,
  end_time: '17:00',
  minutes_breaktime: 0,
  number_of_workers: 1,
})

/**
 * A type without `days_of_week` can be worked on any day. The night times and the break of 45
 * minutes differ from those of `buildDay`, so a test can tell that they came from the type.
 */
const buildType = (id: number, code: string, days_of_week?: number[]): ShiftType => ({
  id,
  shift_type_set_id: 1,
  key: code,
  code,
  title: code,
  days_of_week,
  shift_attributes: {
    start_time: '22:00',
    end_time: '06:00',
    minutes_breaktime: 45,
    on_call_shift_type: 'SleepAtLocation',
  },
})

const shiftTypeSet: ShiftTypeSet = {
  id: 1,
  title: 'Zorg',
  sort_order: 1,
  shift_types: [buildType(1, 'Daily'), buildType(2, 'Monday', [1])],
}

/**
 * Filled when `OtherField` renders, so it can be used only after `show`, and it belongs to the
 * form shown last.
 */
let setValue: SetFieldValue

/** Stands for the rest of a form that changes the schedule too. */
function OtherField() {
  setValue = useEnclosingForm('OtherField').setValue
  return null
}

/**
 * `read` gives the week as the form last reported it, not what the inputs show: undefined as long
 * as no week has reached the form.
 */
function show(week?: WeekSchedule, props: Partial<Parameters<typeof WeekScheduleEditor>[0]> = {}) {
  const onData = vi.fn()
  renderInTheme(
    <TestForm data={{ week }} onData={onData}>
      <WeekScheduleEditor name="week" {...props} />
      <OtherField />
    </TestForm>,
  )
  return { read: (): WeekSchedule | undefined => onData.mock.lastCall?.[0].week, onData }
}

const input = (name: string) => screen.getByLabelText<HTMLInputElement>(name)
const choosePerDay = () => user.click(screen.getByLabelText('[same-for-all-days.false]'))

test('a new schedule is the same for all days, and by day once one asks for it', async () => {
  const { read, onData } = show(undefined, { autoApply: true })
  // With `autoApply` the default reaches the form at once, before the user has touched anything.
  expect(read()).toEqual({ same_for_all_days: true, days: [buildDay(1)] })
  const count = onData.mock.calls.length
  await choosePerDay()
  // The one day is spread over seven, from Monday to Sunday, with Sunday last as 0.
  expect(read()).toEqual({
    same_for_all_days: false,
    days: [1, 2, 3, 4, 5, 6, 0].map((day) => buildDay(day)),
  })
  // nothing answers its own change
  expect(onData.mock.calls.length).toBe(count + 1)
})

test('a schedule from elsewhere lands on its own days', async () => {
  const { read, onData } = show(undefined, { autoApply: true })
  // Sunday is 7 here, though the editor writes 0, and the days are neither complete nor in order.
  // Day 3 must land at index 2 and day 7 at index 6; the five days that are missing get the
  // default of 08:00.
  const week = { same_for_all_days: false, days: [buildDay(7, '10:00'), buildDay(3, '06:00')] }
  act(() => setValue('week', week))
  expect(input('woensdag, [times], [from]').value).toBe('06:00')
  expect(input('zondag, [times], [from]').value).toBe('10:00')
  expect(read()?.days.map(({ start_time }) => start_time)).toEqual([
    '08:00',
    '08:00',
    '06:00',
    '08:00',
    '08:00',
    '08:00',
    '10:00',
  ])
  // The clone is equal but a new object, as when another field writes the week again. The one
  // extra call is that of `setValue`; a second would mean that the editor answers with a change of
  // its own, which could go round forever.
  const count = onData.mock.calls.length
  act(() => setValue('week', structuredClone(read())))
  expect(onData.mock.calls.length).toBe(count + 1)
})

test('without automatic changes a button hands the schedule on', async () => {
  const onComplete = vi.fn()
  const { read } = show(undefined, { onComplete })
  // 30 workers are refused and 20 are accepted further on, so the highest number allowed is from
  // 20 to 29.
  await user.clear(input('[number-of-workers]'))
  await user.type(input('[number-of-workers]'), '30')
  await user.click(screen.getByRole('button', { name: '[submit]' }))
  expect(onComplete).not.toHaveBeenCalled()
  await user.clear(input('[number-of-workers]'))
  await user.type(input('[number-of-workers]'), '20')
  // Even a valid number stays inside the editor until the button is pressed.
  expect(read()).toBe(undefined)
  await user.click(screen.getByRole('button', { name: '[submit]' }))
  expect(read()?.days).toEqual([{ ...buildDay(1), number_of_workers: 20 }])
  expect(onComplete).toHaveBeenCalledWith(read())
})

test('Enter hands on the times of all days, but those of one day only once the others are filled in', async () => {
  const onComplete = vi.fn()
  show(undefined, { onComplete })
  await user.type(input('[number-of-workers]'), '{Enter}')
  expect(onComplete).toHaveBeenCalledOnce()
  await choosePerDay()
  // The count stays at the one call from before: Enter in Monday's field must not hand on a week
  // whose other days still need filling in.
  await user.type(input('maandag, [number-of-workers]'), '{Enter}')
  expect(onComplete).toHaveBeenCalledOnce()
})

test('a type of shift brings its times, on the days that it can be worked', async () => {
  const { read } = show(undefined, {
    autoApply: true,
    shiftTypeSet,
    allowedOnCallShiftTypes: ['SleepAtLocation'],
  })
  // Leaves the list closed again, so that the next click opens another one. An option with neither
  // code would show up as undefined and fail the comparison.
  const listTypes = async (name: string) => {
    await user.click(input(name))
    const codes = screen
      .getAllByRole('option')
      .map(({ textContent }) => /Daily|Monday/.exec(textContent)?.[0])
    await user.keyboard('{Escape}')
    return codes
  }
  // One choice for all days must fit each of them, so the type that is limited to day 1 is missing
  // here and comes back for Monday alone.
  expect(await listTypes('[type]')).toEqual(['Daily'])
  await choosePerDay()
  expect(await listTypes('maandag, [type]')).toEqual(['Daily', 'Monday'])
  expect(await listTypes('dinsdag, [type]')).toEqual(['Daily'])
  // Tuesday offers only `Daily`, so Enter can pick nothing else. Index 1 is Tuesday, as the days
  // start on Monday.
  await user.click(input('dinsdag, [type]'))
  await user.keyboard('{Enter}')
  expect(read()?.days[1]).toEqual({
    ...buildDay(2, '22:00'),
    end_time: '06:00',
    minutes_breaktime: 45,
    shift_type_id: 1,
    on_call_shift_type: 'SleepAtLocation',
    on_call_start_time: null,
    on_call_end_time: null,
  })
  // The on-call times stay null in the data; the start of the shift is shown only as a
  // placeholder.
  expect(input('dinsdag, [SleepAtLocation], [from]').placeholder).toBe('22:00')
  await user.click(input('dinsdag, [SleepAtLocation]'))
  expect(read()?.days[1]?.on_call_shift_type).toBe(null)
})

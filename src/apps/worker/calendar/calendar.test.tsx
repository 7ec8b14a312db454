// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { shell } from '@/core/device/shell'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildResources, buildShift, worker } from '@/domain/rates/fixtures'
import type { Shift } from '@/domain/records/shifts'
import { DateEventList } from './DateEventList'
import { buildWorkerDayStates, isPlannedFrom, listShiftDates } from './dayStates'
import { getThreeWeeks, isCompact } from './month/WorkerCalendarMonthPane'
import { WorkerCalendarProvider } from './WorkerCalendarProvider'

vi.mock('@/core/worker/bridge', () => ({ callWebWorkerFunction: async () => ({}) }))

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-03-05T12:00:00+01:00'), toFake: ['Date'] }))
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const lastingFrom = (starts_at: string, ends_at: string) => ({ starts_at, ends_at })

test.each([
  ['a day', lastingFrom('2026-03-06 08:00:00', '2026-03-06 16:00:00'), ['2026-03-06']],
  ['until midnight', lastingFrom('2026-03-06 16:00:00', '2026-03-07 00:00:00'), ['2026-03-06']],
  ['a night', lastingFrom('2026-03-06 22:00:00', '2026-03-07 06:00:00'), ['2026-03-06', '2026-03-07']],
])('the dates of a shift: %s', (_, shift, dates) => {
  expect(listShiftDates(shift)).toEqual(dates)
})

const booked = buildShift({ id: 1, status: 'Booked', worker_id: worker.id, worker_rate: 20 })
const optated = buildShift({ id: 2, comments: 'Bel even aan' })
const optation = { id: 1, shift_id: 2, worker_id: worker.id, status: 'Active' } as const
const availability = { '2026-03-07': { type: 'Unavailable' } } as const

test.each([
  ['2027-01-04', '2027-01-05 07:15:00', true],
  ['2027-01-04', '2027-01-05 02:00:00', false],
  ['2027-01-05', '2027-01-05 02:00:00', true],
])('at half past two, a shift of %s until %s is planned: %s', (date, ends_at, expected) => {
  vi.setSystemTime(parseDate('2027-01-05 02:30:00'))
  expect(isPlannedFrom('2027-01-05')({ date, ends_at })).toBe(expected)
})

test('each date has the marks of all that is on it', () => {
  const records = { bookedShifts: [booked], optatedShifts: [{ ...optated, optation }], availability }
  const night = { hasBooking: true, hasOptation: true }
  expect(buildWorkerDayStates(records, '2026-03-06')).toEqual({
    '2026-03-06': { ...night, isSelected: true },
    '2026-03-07': { ...night, isUnavailable: true },
  })
})

test('a low calendar shows three weeks', () => {
  expect([isCompact(undefined), isCompact(525), isCompact(526)]).toEqual([false, true, false])
  const range = getThreeWeeks(parseDate('2026-03-29'))
  expect(range.map((date) => toApiDate(date))).toEqual(['2026-03-23', '2026-04-12'])
})

const request = { id: 3, from_date: '2026-03-07', through_date: '2026-03-09', created_by_user_id: 1 }

function openDate(
  date: string,
  others: Shift[] = [],
  declarations: { id: number }[] = [],
  moreRecords: Record<string, object[]> = {},
) {
  const records = {
    ...{ ...buildResources(), tenantSettings: [], flowConfigurations: [], placements: [], workers: [worker] },
    ...{ shifts: [booked, optated, { ...optated, id: 4, status: 'Cancelled' }, ...others] },
    optations: [optation, { ...optation, id: 2, shift_id: 4 }],
    declarations,
    relationships: [],
    availabilityCalendars: [
      { id: 1, worker_id: worker.id, availability: { '2026-03-07': ['22:00', '06:00'] }, update_log: [] },
    ],
    availabilityRequests: [request],
    availabilityRequestRecipients: [{ id: 1, availability_request_id: 3, worker_id: worker.id }],
    ...moreRecords,
  }
  const { container } = renderForUser(
    <WorkerCalendarProvider worker={worker}>
      <DateEventList date={date} />
    </WorkerCalendarProvider>,
    records,
    { id: worker.user_id, type: 'Worker' },
  )
  return readText(container)
}

test('a date lists its work, also that of the night before, and what was said of it', () => {
  const text = openDate('2026-03-07')
  expect(text).toMatch(/Geboekt.*Begint de dag ervoor.*18:00 \(-1d\) - 02:00.*Gereageerd.*Bel even aan/)
  expect(text).toMatch(/Beschikbaar: 22:00 - 06:00 \(\+1d\)/)
  expect(text.match(/Gereageerd/g)).toHaveLength(1)
  expect(text).not.toContain('Kun je deze dag werken?')
})

test.each([true, false])('a response to a shift that has changed since says so: %s', (isChanged) => {
  const optations = [{ ...optation, shift_changed_after_optation: isChanged }]
  expect(openDate('2026-03-06', [], [], { optations }).includes('De dienst is daarna gewijzigd')).toBe(
    isChanged,
  )
})

test.each([
  ['Hidden', 'Active', 'Utrecht'],
  ['OnlyWhenConnected', 'Introduced', 'Utrecht'],
  ['OnlyWhenConnected', 'Active', 'De Linde'],
  ['Always', 'Introduced', 'De Linde'],
])('a response names the place as the flow does: %s, %s', (workerCanSeeClientDetails, status, place) => {
  const { client_id } = optated
  const text = openDate('2026-03-06', [], [], {
    shifts: [{ ...optated, location_city: 'Utrecht' }],
    locations: [{ id: optated.location_id, client_id, name: 'De Linde' }],
    flowConfigurations: [{ id: 1, sort_order: 1, settings: { workerCanSeeClientDetails } }],
    relationships: [{ id: 1, worker_id: worker.id, client_id, status }],
  })
  expect(text.match(/Utrecht|De Linde/g)).toEqual([place])
})

test.each([
  ['2026-03-04', 0],
  ['2026-03-05', 1],
])('the way to a response on %s, the 5th being today', (date, count) => {
  const times = lastingFrom(`${date} 08:00:00`, `${date} 16:00:00`)
  expect(openDate(date, [], [], { shifts: [{ ...optated, ...times, date }] })).toContain('Gereageerd')
  expect(screen.queryAllByRole('link')).toHaveLength(count)
})

test('who began a planned night after midnight began on that day', () => {
  const times = lastingFrom('2026-03-10 00:30:00', '2026-03-10 07:00:00')
  const text = openDate('2026-03-10', [
    { ...booked, ...times, id: 5, date: '2026-03-09', status: 'Declared' },
  ])
  expect(text).toContain('00:30 - 07:00')
  expect(text).not.toContain('Begint de dag ervoor')
})

test('a day that was declared as not worked is called so, and pays nothing', () => {
  const times = lastingFrom('2026-03-10 08:00:00', '2026-03-10 16:00:00')
  const missed: Shift = { ...booked, ...times, id: 5, date: '2026-03-10', status: 'Declared' }
  const declaration = { id: 1, shift_id: 5, shift_attributes: { ...times, is_cancelled: true } }
  const text = openDate('2026-03-10', [missed], [declaration])
  expect(text).toContain('[not-worked]')
  expect(text).not.toMatch(/Gedeclareerd|7:30 uur/)
})

test('a date that nobody spoke of leads to who asks for it', () => {
  expect(openDate('2026-03-08')).toContain('Kun je deze dag werken?')
  expect(openDate('2026-03-10')).toContain('Er staat niets op deze dag')
  const availabilityRequests = [{ ...request, from_date: '2026-03-02' }]
  expect(openDate('2026-03-04', [], [], { availabilityRequests })).toContain('Er staat niets op deze dag')
})

test('staff read that older work is not here, in place of that there was none', () => {
  const lists = ['shifts', 'optations', 'relationships', 'availabilityCalendars', 'tenantSettings']
  const requests = [
    'availabilityRequests',
    'availabilityRequestRecipients',
    'flowConfigurations',
    'placements',
  ]
  const records = Object.fromEntries([...lists, ...requests].map((name) => [name, []]))
  const { container } = renderForUser(
    <AuthContext value={{ isStaff: true } as Authentication}>
      <WorkerCalendarProvider worker={worker}>
        <DateEventList date="2026-02-01" />
      </WorkerCalendarProvider>
    </AuthContext>,
    { ...buildResources(), ...records },
  )
  expect(readText(container)).toContain('Diensten van vóór 5 februari 2026')
})

test('events of the phone show where there are any', async () => {
  const event = { id: 'x', isAllDay: false, isDefaultCalendar: false, calendarTitle: 'Gezin' }
  const times = { startDate: '2026-03-10 09:00:00', endDate: '2026-03-10 09:30:00' }
  const read = vi.spyOn(shell, 'getCalendarEvents')
  read.mockResolvedValue([{ ...event, ...times, title: 'Tandarts' }])
  openDate('2026-03-10')
  expect((await screen.findByText('Tandarts')).closest('[data-card]')?.textContent).toContain('Gezin')
  expect(read).toHaveBeenCalledWith({ startDate: '2026-03-10 00:00:00', endDate: '2026-03-11 00:00:00' })
})

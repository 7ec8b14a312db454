// @vitest-environment jsdom
import { fireEvent, screen, waitFor } from '@testing-library/react'
import { getDefaultStore, useStore } from 'jotai'
import { act } from 'react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { runCatchUp } from '@/core/actions/runningEdits'
import { shell } from '@/core/device/shell'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import type { SyncedRecords } from '@/core/store/record'
import { keyRecords } from '@/core/store/resource'
import { worker } from '@/domain/rates/fixtures'
import type { StoredAvailability } from '@/domain/records/planning'
import type { ShiftTypeSet } from '@/domain/records/rates'
import { createTestStore } from '@/domain/store/testStore'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { dropStrayPresses } from '@/ui/overlays/strayPresses'
import { clickAt } from '@/ui/overlays/testClicks'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { watchAnswers } from '../testAnswers'
import { AvailabilityUpdateProvider } from './AvailabilityUpdateProvider'
import { AvailabilityUpdateWizard } from './AvailabilityUpdateWizard'
import { answerFromCalendar, giveAnswer, readStoredAnswer, storeAnswer } from './answers'

const buildShiftType = (id: number, start_time: string, end_time: string) => ({
  ...{ id, shift_type_set_id: 1, key: `${id}`, code: `${id}`, title: `${id}` },
  shift_attributes: { start_time, end_time },
})

/**
 * A day and a night. The night ends at a clock time before its start, so `listTimeOptions` gives
 * its end the value "06:00+1" and the label "06:00 (+1d)".
 */
const shiftTypeSet = {
  ...{ id: 1, title: 'Zorg', sort_order: 1 },
  shift_types: [buildShiftType(1, '07:00', '15:00'), buildShiftType(2, '22:00', '06:00')],
} as ShiftTypeSet

/**
 * A pair of times makes a date available, `false` makes it unavailable, and a date left out is
 * unknown. The id and worker stay the same, so a second call describes the same calendar with
 * other days.
 */
const buildCalendar = (
  availability: Record<string, StoredAvailability>,
): SyncedRecords['availabilityCalendars'] => ({ id: 1, worker_id: worker.id, availability, update_log: [] })

const sent = watchAnswers()

interface Seen {
  store: ReturnType<typeof useStore>
}

/**
 * Tests run outside React, where `useStore` can't be called. Rendered inside the test's store,
 * this hands that store out through `seen`, so that `follow` can write to it later.
 */
function Spy({ seen }: { seen: Seen }) {
  seen.store = useStore()
  return null
}

/**
 * Renders the wizard for 1 to 22 March 2027 and starts it at `date`. From the usual 20 March there
 * are three dates to go; earlier ones stay unanswered and so are left out of what is sent.
 */
function openWizard(availability: Record<string, StoredAvailability> = {}, date = '2027-03-20') {
  const { atoms, wrapper: Store } = createTestStore(
    { availabilityCalendars: [buildCalendar(availability)] },
    { type: 'Worker' },
  )
  // The default store only fills the field until `Spy` replaces it while rendering.
  const seen: Seen = { store: getDefaultStore() }
  const result = renderInTheme(
    <Store>
      <Spy seen={seen} />
      <AvailabilityUpdateProvider
        worker={worker}
        shiftTypeSet={shiftTypeSet}
        fromDate="2027-03-01"
        throughDate="2027-03-22"
      >
        <FeedbackProvider>
          <PageRouteProvider
            route={{ key: 'update', path: '/start', component: () => null }}
            match={{ url: '/start', params: {} }}
            resources={{}}
            refetch={async () => ({})}
          >
            <AvailabilityUpdateWizard />
          </PageRouteProvider>
        </FeedbackProvider>
      </AvailabilityUpdateProvider>
    </Store>,
  )
  // The date has to be in the address before the wizard is started. Replacing the entry adds no
  // step to the history.
  act(() => result.history.replace(`/start?datum=${date}`))
  press('start')
  // Replaces the calendar in the store while the wizard is open, as when a change by somebody else
  // comes in. Dates missing from `next` are gone from the calendar, not kept.
  const follow = (next: Record<string, StoredAvailability>) =>
    act(() => seen.store.set(atoms.availabilityCalendars!, keyRecords([buildCalendar(next)])))
  return { ...result, follow }
}

/**
 * Names are patterns that match any part of the accessible name, so a translation key is enough. A
 * pattern that fits no button, or several, throws.
 */
const getButton = (name: string) => screen.getByRole<HTMLButtonElement>('button', { name: RegExp(name) })
const press = (name: string) => fireEvent.click(getButton(name))
const canPress = (name: string) => !getButton(name).disabled
const getChoice = (name: string) => screen.getByRole<HTMLInputElement>('radio', { name: RegExp(name) })
const choose = (name: string) => fireEvent.click(getChoice(name))
const isChosen = (name: string) => getChoice(name).checked

test('a double tap leads one day on, and answers nothing there', () => {
  // `dropStrayPresses` starts at once; what it returns is run when the test finishes, so that it
  // doesn't reach into later tests.
  onTestFinished(dropStrayPresses())
  openWizard()
  choose('no')
  clickAt(5000, getButton('continue'))
  // The first press has already led to the next date. This one comes 150 later, on a button of
  // that new date, and must not copy the "no" into it.
  clickAt(5150, getButton('use-yesterdays-response'), 2)
  expect(getButton('use-yesterdays-response')).toBeTruthy()
  expect([isChosen('yes'), isChosen('no')]).toEqual([false, false])
})

test('a night is taken over for the next day, and all answers are sent at once', async () => {
  openWizard()
  choose('yes')
  // A "yes" is incomplete until it has both times, see `isComplete`.
  expect(canPress('continue')).toBe(false)
  // The start goes first, since ends are only listed for a chosen start. After 22:00 the 15:00 end
  // drops out, while 06:00 stays because it is on the next day.
  choose('22:00')
  choose('06:00 .*1d')
  press('continue')
  press('use-yesterdays-response')
  choose('no')
  press('submit')
  await waitFor(() => expect(sent).toHaveBeenCalled())
  const night = { available: true, start_time: '22:00', end_time: '06:00', end_time_is_next_day: true }
  // A "no" is sent with null for all three time fields, also for `end_time_is_next_day`, which is
  // `false` in the answer itself.
  const absent = { available: false, start_time: null, end_time: null, end_time_is_next_day: null }
  expect(sent).toHaveBeenCalledWith({
    worker_id: worker.id,
    availability_request_id: null,
    dates: [
      { date: '2027-03-20', ...night },
      { date: '2027-03-21', ...night },
      { date: '2027-03-22', ...absent },
    ],
  })
  // the button has gone: a screen reader goes on at the thanks
  await screen.findByText(/thank-you/)
  expect(document.activeElement?.textContent).toBe('[thank-you]')
})

test('a trip in the phone shows on each day that it lasts, with the days on which it begins and ends', async () => {
  const event = { id: 'x', title: 'Berlijn', isAllDay: false, isDefaultCalendar: true }
  // Seen from 20 March the trip began a day earlier and ends a day later; from 21 March it began
  // two days earlier and ends that same day, so its end has no mark. On 22 March it is over.
  const times = { startDate: '2027-03-19 18:00:00', endDate: '2027-03-21 20:00:00' }
  vi.spyOn(shell, 'getCalendarEvents').mockResolvedValue([{ ...event, ...times }])
  openWizard()
  // The phone's events come from a promise, so the first look has to wait for them; later dates
  // can be read at once.
  expect(await screen.findByText('18:00 (-1d)-20:00 (+1d)')).toBeTruthy()
  choose('no')
  press('continue')
  expect(screen.getByText('18:00 (-2d)-20:00')).toBeTruthy()
  press('use-yesterdays-response')
  expect(screen.queryByText('Berlijn')).toBeNull()
})

test('answers that were never sent wait for who gave them, whatever number another agency has for its workers', () => {
  // `giveAnswer` without an entry notes that the calendar said nothing of the date.
  const answer = { ...giveAnswer(answerFromCalendar({ type: 'Unavailable' }), undefined), seen: true }
  storeAnswer('1/5', worker.id, '2027-03-20', answer)
  // Both owners use the same worker number. `findKey` sees that the usual key belongs to "1/5" and
  // sends "2/9" to a key of its own, where nothing is stored yet.
  expect(readStoredAnswer('2/9', worker.id, '2027-03-20')).toBeUndefined()
  storeAnswer('2/9', worker.id, '2027-03-20', { ...answer, response: null })
  // The second answer went under the longer key, so the first is still whole.
  expect(readStoredAnswer('1/5', worker.id, '2027-03-20')).toMatchObject(answer)
  expect(readStoredAnswer('2/9', worker.id, '2027-03-20')).toMatchObject({ response: null })
})

test('once the answers are sent, one step back leads past all dates', async () => {
  const { history } = openWizard()
  // Puts a page before the wizard, for the last step back to land on.
  act(() => history.replace('/before'))
  act(() => history.push('/start'))
  choose('no')
  press('continue')
  press('use-yesterdays-response')
  // Until the answers are sent, each date is a step in the history: back from 22 March is 21
  // March, and forward returns to it.
  act(() => history.go(-1))
  expect(history.location.search).toBe('?datum=2027-03-21')
  act(() => history.go(1))
  press('use-yesterdays-response')
  press('submit')
  await screen.findByText(/thank-you/)
  act(() => history.go(-1))
  expect(history.location.pathname).toBe('/before')
})

test('nothing lies over the message when the answers could not be sent', async () => {
  // Every request now fails with a server error, so the wizard has to show its message instead of
  // the thanks.
  vi.stubGlobal('fetch', async () => new Response('{}', { status: 500 }))
  openWizard()
  choose('no')
  press('continue')
  press('use-yesterdays-response')
  press('use-yesterdays-response')
  press('submit')
  await screen.findByRole('dialog')
  expect(screen.queryByText(/saving/)).toBeNull()
})

test('answers that are sent right after a dip in the connection undo nothing that others have changed', async () => {
  const { follow } = openWizard({ '2027-03-20': ['07:00', '15:00'] })
  // The calendar's own 07:00 to 15:00 is already a complete "yes", so it can be confirmed without
  // choosing anything.
  press('continue')
  choose('no')
  press('continue')
  choose('no')
  let endSync = () => {}
  // The catch-up stays unfinished until `endSync` is called, as its promise hands over its
  // resolver. The order matters: submit while it runs, let the calendar change, then finish.
  // Sending without waiting would overwrite the colleague's change.
  void runCatchUp(() => new Promise<void>((resolve) => (endSync = resolve)))
  press('submit')
  follow({ '2027-03-20': false })
  endSync()
  await screen.findByText(/changed-meanwhile/)
  expect(sent).not.toHaveBeenCalled()
})

test('a "yes" that was left without its times is come back to before anything is sent', () => {
  const { history } = openWizard()
  choose('yes')
  // The address is used to leave this date, as the continue button is disabled for a "yes" without
  // times.
  act(() => history.push('/start?datum=2027-03-21'))
  choose('no')
  press('continue')
  choose('no')
  expect(screen.queryByRole('button', { name: /submit/ })).toBeNull()
  // No date follows 22 March, so `findNextDate` turns to what was left behind and finds the "yes"
  // of 20 March.
  press('continue')
  expect(isChosen('yes')).toBe(true)
  choose('07:00')
  choose('15:00')
  expect(canPress('submit')).toBe(true)
})

test('who is overruled by a colleague sees that day again before anything is sent, also in an app that was closed', async () => {
  const calendar: Record<string, StoredAvailability> = { '2027-03-20': ['07:00', '15:00'] }
  const { follow, unmount } = openWizard()
  choose('no')
  press('continue')
  choose('no')
  press('continue')
  choose('no')
  // The "no" for 20 March was given while the calendar said nothing of it; now it says 07:00 to
  // 15:00, which overrules the answer.
  follow(calendar)
  expect(screen.queryByRole('button', { name: /submit/ })).toBeNull()
  unmount()

  const { history, follow: followAgain } = openWizard(calendar, '2027-03-22')
  // From the last date the wizard goes back to 20 March. Its answer now has times from the
  // calendar and is complete, so only being overruled makes it count as left.
  press('continue')
  expect([isChosen('yes'), isChosen('07:00')]).toEqual([true, true])
  choose('no')
  // Dates count as open again in a new session until they have been shown. Without this visit,
  // `findNextDate` would lead from 20 March to 21 March.
  act(() => history.push('/start?datum=2027-03-21'))
  act(() => history.push('/start?datum=2027-03-20'))
  // what was sent can be in the calendar before the answer comes, which may get lost
  followAgain({ '2027-03-20': false, '2027-03-21': false, '2027-03-22': false })
  // The calendar has changed since the answers were given, but to the same "no", so this must not
  // be taken for a colleague's change.
  press('submit')
  await screen.findByText(/thank-you/)
  const days = sent.mock.calls[0]?.[0].dates.map(({ available }: { available: boolean }) => available)
  expect(days).toEqual([false, false, false])
})

test('answers survive a closed app and a sync; what changed in the calendar counts', () => {
  const { unmount } = openWizard()
  choose('no')
  unmount()

  const { follow, history } = openWizard({ '2027-03-21': ['09:00', '12:00'] })
  // The calendar has nothing on 20 March, so `firstAnswer` keeps the stored "no".
  expect(isChosen('no')).toBe(true)
  act(() => history.push('/start?datum=2027-03-21'))
  // no shift type has these times, but they can be confirmed
  expect([isChosen('yes'), isChosen('09:00'), canPress('continue')]).toEqual([true, true, true])
  // With shift types switched off, `useOfferedTimes` asks only for complete times, not for times
  // among those offered.
  press('use-shift-types.no')
  expect(canPress('continue')).toBe(true)
  press('use-shift-types.yes')
  choose('no')

  // The same times arrive in a new record. `describeEntry` compares what the entry says, not the
  // object, so the "no" holds; the other times that follow do replace it.
  follow({ '2027-03-21': ['09:00', '12:00'] })
  expect(isChosen('no')).toBe(true)
  follow({ '2027-03-21': ['07:00', '15:00'] })
  expect([isChosen('yes'), isChosen('07:00'), isChosen('15:00')]).toEqual([true, true, true])
})

test('a "no" to what the calendar says survives a closed app too', () => {
  const calendar: Record<string, StoredAvailability> = { '2027-03-20': ['07:00', '15:00'] }
  const { unmount } = openWizard(calendar)
  choose('no')
  unmount()
  // The stored answer carries the description of 07:00 to 15:00 that it was given against. The
  // calendar still matches that, so the answer goes before it.
  openWizard(calendar)
  expect(isChosen('no')).toBe(true)
})

test('a "no" that was sent gives way to the calendar once that offers the same times anew', async () => {
  const calendar: Record<string, StoredAvailability> = { '2027-03-20': ['07:00', '15:00'] }
  const { unmount } = openWizard(calendar)
  choose('no')
  press('continue')
  press('use-yesterdays-response')
  press('use-yesterdays-response')
  press('submit')
  await screen.findByText(/thank-you/)
  unmount()
  // The calendar is the same as before, yet the outcome differs from an unsent "no":
  // `leaveToCalendar` has cleared the stored `entry`, and `undefined` never equals a description,
  // so the calendar's "yes" comes first.
  openWizard(calendar)
  expect(isChosen('yes')).toBe(true)
})

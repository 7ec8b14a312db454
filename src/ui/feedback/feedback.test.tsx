// @vitest-environment jsdom
import { act, screen, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import type { ReactElement } from 'react'
import { beforeAll, expect, test } from 'vitest'
import { UnsentWrite } from '@/core/actions/unsentWrite'
import { RequestFailure } from '@/core/api/client'
import { type ApiErrorDetails, toApiError } from '@/core/api/errors'
import { type Feedback, useFeedback } from '@/core/feedback/context'
import { Hideable } from '../overlays/Hideable'
import { renderInTheme } from '../primitives/renderInTheme'
import { FeedbackProvider } from './FeedbackProvider'
import { PageFeedback } from './PageFeedback'
import { TestStore } from './testStore'

// the first time, these take longer to load than a test waits for what they show
beforeAll(() => Promise.all([import('./ErrorShiftList'), import('./ToastLayer')]))

/**
 * Set whenever Reader renders, so tests must call show() before they use it. After Reader has gone
 * it still holds the last value, which the test about leaving a page relies on.
 */
let feedback: Feedback

function Reader() {
  feedback = useFeedback()!
  return null
}

const provider = (
  <FeedbackProvider>
    <Reader />
  </FeedbackProvider>
)

/**
 * By default a lone provider with a Reader in it; tests that need other surroundings pass their
 * own element.
 */
const show = (element: ReactElement = provider) => renderInTheme(element)
const press = (name: string) => userEvent.click(screen.getByRole('button', { name }))

test('the busy bar stays until the last promise has settled', async () => {
  show()
  // Placeholders until the promises are built: a promise runs its executor at once, so both hold
  // the real functions as soon as the act below is done.
  let failFirst = () => {}
  let finishSecond = () => {}
  act(() => {
    feedback.addPromise(new Promise<void>((_, reject) => (failFirst = reject)))
    feedback.addPromise(new Promise<void>((resolve) => (finishSecond = resolve)))
  })
  // A rejection counts as settled too, but the second promise is still pending, so the bar has to
  // stay.
  await act(async () => failFirst())
  expect(feedback.isFetching).toBe(true)
  screen.getByRole('progressbar')
  await act(async () => finishSecond())
  expect(feedback.isFetching).toBe(false)
  expect(screen.queryByRole('progressbar')).toBeNull()
})

// The asking is wrapped in functions because the table is built before any test has rendered, when
// feedback is still unset.
test.each([
  { ask: () => feedback.showDialog('Done'), name: '[ok]', answer: true },
  { ask: () => feedback.showConfirmDialog('Sure?'), name: '[ok]', answer: true },
  { ask: () => feedback.showConfirmDialog('Sure?'), name: '[cancel]', answer: false },
  {
    // Own buttons replace the default pair. Yes comes second here and still answers true, so the
    // place of a button doesn't decide the answer.
    ask: () => feedback.showConfirmDialog({ message: 'Sure?', buttons: ['No', 'Yes'] }),
    name: '[yes]',
    answer: true,
  },
])('a dialog answers $answer on $name', async ({ ask, name, answer }) => {
  show()
  let result: Promise<unknown> | undefined
  // The braces keep the promise from being returned to act, which would then turn asynchronous and
  // wait for an answer that comes with the press below.
  act(() => {
    result = ask()
  })
  await press(name)
  expect(await result).toBe(answer)
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('a toast shows in the container of its own provider', async () => {
  show(
    <>
      <FeedbackProvider>{null}</FeedbackProvider>
      <section aria-label="inner">{provider}</section>
    </>,
  )
  // Both are asked for in one go. Their roles differ: an error gets the role alert and a success
  // the role status, so the search for an alert below finds the error alone.
  act(() => {
    feedback.toast.success('Saved')
    feedback.toast.error('Not saved')
  })
  const inner = within(screen.getByRole('region', { name: 'inner' }))
  expect((await inner.findByRole('alert')).textContent).toContain('Not saved')
  // One match, not two: the second request must not show the first toast again.
  expect(inner.getAllByText('Saved')).toHaveLength(1)
})

test('leaving a page answers its questions with no; what goes wrong afterwards is still told', async () => {
  const app = (page: ReactElement | null) => <FeedbackProvider>{page}</FeedbackProvider>
  const page = (
    <PageFeedback>
      <Reader />
    </PageFeedback>
  )
  const { rerender, history } = show(app(page))
  // Collects the promise without waiting for it, since the first question stays open until the
  // page is left.
  const ask = () => {
    let answer: Promise<unknown> | undefined
    act(() => {
      answer = feedback.showConfirmDialog('Delete?')
    })
    return answer
  }
  const answers = [ask()]
  // A change of the query alone doesn't leave the page, so the question stays open; the new path
  // after it does, and closes the dialog.
  act(() => history.push('?page=3'))
  screen.getByRole('dialog')
  act(() => history.push('/next'))
  expect(screen.queryByRole('dialog')).toBeNull()

  // Asked when the page is left but still mounted, and once more after it is unmounted: both get
  // false without a dialog, which together with the question that was open gives three times
  // false.
  answers.push(ask())
  rerender(app(null))
  answers.push(ask())
  expect(await Promise.all(answers)).toEqual([false, false, false])
  expect(screen.queryByRole('dialog')).toBeNull()

  // Not awaited: the promise settles when the dialog is closed, and nobody closes it here. An
  // error is no question, so it is shown although the page has gone.
  act(() => void feedback.showError('Not saved'))
  screen.getByText('Not saved')
})

const times = { date: '2026-03-06', starts_at: '2026-03-06 08:00:00', ends_at: '2026-03-06 16:30:00' }

/**
 * Shift 1 leads to Bakery through location 5, and to Anna Bos through worker 9 and then user 3.
 * Shift 2 names a location that isn't in the list and has no worker, so its row ends in {UNKNOWN}.
 */
const records = {
  shifts: [
    { id: 1, ...times, location_id: 5, worker_id: 9 },
    { id: 2, ...times, location_id: 6 },
  ],
  locations: [{ id: 5, name: 'Bakery' }],
  workers: [{ id: 9, user_id: 3 }],
  users: [{ id: 3, first_name: 'Anna', last_name: 'Bos' }],
}

/**
 * Goes through toApiError, so that the dialogs get the shape they get from a refused request. The
 * message is the same each time; a test that expects another text shows that something more
 * specific took its place.
 */
const fail = (error?: ApiErrorDetails, errors?: Record<string, string[]>) =>
  toApiError(
    new RequestFailure(
      'Failed',
      { method: 'POST', url: '/', headers: new Headers(), responseType: 'json' },
      { status: 409, headers: new Headers(), data: { message: 'Already booked', error, errors } },
    ),
  )

const conflict = (...ids: number[]) =>
  fail({ type: 'BookShifts_ConflictingBooking', meta: { conflicting_shift_ids: ids } })

// Both failures concern a write, which the user must hear about even when the page that began it
// is hidden.
test.each([
  ['could not be saved', fail()],
  ['was not sent yet', new UnsentWrite('Look first')],
])('what %s in another tab is told in this one too', async (_, failure) => {
  const app = (isHidden: boolean) => (
    <FeedbackProvider>
      <Hideable isHidden={isHidden}>
        <PageFeedback>
          <Reader />
        </PageFeedback>
      </Hideable>
    </FeedbackProvider>
  )
  const { rerender } = show(app(false))
  // the save began there
  const { showError } = feedback
  rerender(app(true))
  // A plain text stands for no write, so it stays untold while the page is hidden. The list below
  // has one alert, which proves it.
  act(() => void showError('Not read'))
  act(() => void showError(failure))
  expect((await screen.findAllByRole('alert')).map(({ textContent }) => textContent)).toEqual([
    expect.stringContaining('[failed-elsewhere]'),
  ])
})

// The first round has three failures of two causes, so two dialogs to close; a third would be
// found by the check at the end of the round. The second round repeats a cause whose dialog was
// closed, and that must open a new one.
test('what fails of one cause is told once, and again when it was closed', async () => {
  show()
  for (const failures of [['Broken', 'Broken', 'Lost'], ['Broken']]) {
    act(() => failures.forEach((error) => void feedback.showError(error)))
    for (const _ of new Set(failures))
      await userEvent.click(screen.getAllByRole('button', { name: '[ok]' })[0]!)
    expect(screen.queryByRole('dialog')).toBeNull()
  }
})

// A conflict shows its own message and a row for each shift found in the store. Shift 7 isn't
// there, so the server's message is shown without rows. Of the field errors, the two equal texts
// for rows 0 and 1 become one item.
test.each([
  { name: 'a text', error: 'Broken', message: 'Broken', items: [] },
  { name: 'anything else', error: { code: 3 }, message: 'Onbekende fout', items: [] },
  {
    name: 'a conflict',
    error: conflict(1, 2),
    message: '[conflicting-booking.message]',
    items: ['6 maart 2026 (08:00 - 16:30)BakeryAnna Bos', '6 maart 2026 (08:00 - 16:30){UNKNOWN}'],
  },
  { name: 'a conflict with unknown shifts', error: conflict(7), message: 'Already booked', items: [] },
  {
    name: 'a refused open shift',
    error: fail({ type: 'ShiftValidation:Overlap', shift: { id: 8, ...times, location_id: 5 } }),
    message: 'Already booked',
    items: ['6 maart 2026 (08:00 - 16:30)Bakery'],
  },
  {
    name: 'what is wrong with fields that are out of sight',
    error: fail(undefined, {
      'batch.job_id': ['Too old'],
      'rows.0.end': ['Too late'],
      'rows.1.end': ['Too late'],
    }),
    message: 'Already booked',
    items: ['Too old', 'Too late'],
  },
])('an error dialog explains $name', async ({ error, message, items }) => {
  show(<TestStore records={records}>{provider}</TestStore>)
  let closed: Promise<void> | undefined
  act(() => {
    closed = feedback.showError(error)
  })
  const dialog = within(screen.getByRole('dialog', { name: '[title]' }))
  await dialog.findByText(message)
  // Rows may come later than the message, so they are waited for when expected. With none expected
  // findAllByRole would fail, and the query returns an empty list instead.
  const rows = items.length ? await dialog.findAllByRole('listitem') : dialog.queryAllByRole('listitem')
  expect(rows.map((row) => row.textContent)).toEqual(items)
  await press('[ok]')
  await closed
})

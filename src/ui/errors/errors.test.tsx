// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'
import { RequestFailure } from '@/core/api/client'
import { toApiError } from '@/core/api/errors'
import { WorkerRateCalculationError } from '@/core/errors/coded'
import { TestStore } from '../feedback/testStore'
import { renderInTheme } from '../primitives/renderInTheme'
import { ErrorMessage } from './ErrorMessage'

/**
 * Has the four keys by which readErrorDetails knows a worker. A null date_of_birth will do, since
 * only the presence of the key counts.
 */
const worker = {
  id: 9,
  user_id: 3,
  role_ids: [],
  date_of_birth: null,
  user: { first_name: 'Bo', last_name: 'Vos' },
}

const shift = {
  id: 4,
  date: '2026-03-06',
  starts_at: '2026-03-06 08:00:00',
  ends_at: '2026-03-06 16:30:00',
  location_id: 5,
  role_id: 6,
  location: { name: 'Bakery' },
  role: { title: { nl: 'Bakker' } },
}

/**
 * Worker 9 has the id of the worker above but another name, found through user 3, so the tags show
 * which of the two a label came from.
 */
const records = {
  workers: [{ id: 9, user_id: 3 }],
  users: [{ id: 3, first_name: 'Anna', last_name: 'Bos' }],
  clients: [{ id: 2, name: 'Mill' }],
}

/**
 * The texts have no separators, as textContent joins message and tags in the order they are drawn.
 * In the third case the records inside the error come first, from Bo Vos to Bakker, then those
 * looked up by id: Anna Bos and Mill. Location 77 is not in the store and adds nothing.
 */
const tagCases = [
  { error: 'Broken', text: 'Broken' },
  { error: { message: 'Broken', tags: ['rate'] }, text: 'Brokenrate' },
  {
    error: {
      message: 'Broken',
      error: { worker, shift, meta: { worker_id: 9, client_id: 2, location_id: 77 } },
    },
    text: 'BrokenBo Vos6 maart 2026 (#4)BakeryBakkerAnna BosMill',
  },
  {
    error: { message: 'Broken', meta: { row_number: 12, date: '2026-03-06' } },
    text: 'Broken[row-x]6 maart 2026',
  },
  { error: new WorkerRateCalculationError('SalaryHouseNotFound'), text: 'WorkerRate:SalaryHouseNotFound' },
  { error: { unexpected: true }, text: 'Onbekende fout' },
]

test.each(tagCases)('an error reads $text', ({ error, text }) => {
  renderInTheme(
    <TestStore records={records}>
      <ErrorMessage error={error} />
    </TestStore>,
  )
  expect(screen.getByRole('alert').textContent).toBe(text)
})

test('a name in what the server says leads nowhere', async () => {
  const message = '**Bo** [Log opnieuw in](https://elsewhere.example) werkt dan al.'
  const request = { url: '/', method: 'GET', headers: new Headers(), responseType: 'json' } as const
  const response = { status: 422, headers: new Headers(), data: { message } }
  const refusal = toApiError(new RequestFailure('Refused', request, response))
  // The same message comes once as the refusal itself and once from a list of errors, which takes
  // the path through the pages. Both must show the stars and brackets as plain characters.
  for (const error of [refusal, { message: 'All', error: { meta: { errors: [{ message }] } } }]) {
    const { unmount } = renderInTheme(<ErrorMessage error={error} />)
    expect(await screen.findByText(message)).toBeTruthy()
    expect(screen.queryByRole('link')).toBeNull()
    // Both rounds draw the same text, and findByText fails on two matches.
    unmount()
  }
})

test('several errors show one at a time, also without a store', async () => {
  const errors = ['First', 'Second', 'Third'].map((message) => ({ message }))
  renderInTheme(<ErrorMessage error={{ message: 'All', error: { meta: { errors } } }} title="Import" />)
  // These are functions, so that each use looks up the button as it is after the last click.
  const [back, forward] = ['[previous]', '[next]'].map((name) => () => screen.getByRole('button', { name }))
  const isDisabled = (button: HTMLElement) => button.matches(':disabled, [aria-disabled=true]')
  expect(screen.getByRole('alert').textContent).toBe('ImportFirst')
  // The title is drawn as a div, which leaves the page count as the only heading. It counts from
  // one: index 0 reads 1 / 3, and two clicks lead to index 2, the last.
  expect(screen.getByRole('heading').textContent).toBe('[error] 1 / 3')
  expect(isDisabled(back!())).toBe(true)
  await userEvent.click(forward!())
  await userEvent.click(forward!())
  expect(screen.getByRole('alert').textContent).toBe('ImportThird')
  expect(isDisabled(forward!())).toBe(true)
})

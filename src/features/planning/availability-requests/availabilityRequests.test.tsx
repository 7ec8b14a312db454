// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { availabilityPeriodSchema } from '@/domain/planning/availabilityPeriodSchema'
import type { AvailabilityRequest } from '@/domain/records/planning'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { AvailabilityRequestSummary } from './AvailabilityRequestSummary'
import { CreateAvailabilityRequestForm } from './CreateAvailabilityRequestForm'
import { countAnswers, findLatestRequest, findNextPeriod } from './latestRequest'

// Each row has the last period and then the one expected. The length is kept: 1 to 7 January is
// six days from first to last, so a start on 5 March ends on the 11th. European clocks go forward
// on 29 March 2026, which would shorten a period that was counted in hours.
test.each([
  ['right after the last one', ['2026-03-01', '2026-03-07'], ['2026-03-08', '2026-03-14']],
  ['from today after a pause', ['2026-01-01', '2026-01-07'], ['2026-03-05', '2026-03-11']],
  [
    'from today when the last one ended yesterday',
    ['2026-03-01', '2026-03-04'],
    ['2026-03-05', '2026-03-08'],
  ],
  ['over a clock change', ['2026-03-22', '2026-03-28'], ['2026-03-29', '2026-04-04']],
])('the next period is proposed %s', (_, [from_date = '', through_date = ''], [first, last]) => {
  // Today is fixed at 5 March. A period that ended on the 4th lies in the past and gives today,
  // while one that ends on the 7th gives the day after it.
  const next = findNextPeriod({ from_date, through_date }, '2026-03-05')
  expect(next).toEqual({ from_date: first, through_date: last })
})

test('a period that ends before it starts is not asked for', () => {
  const isAllowed = (from_date: string, through_date: string) =>
    availabilityPeriodSchema.safeParse({ from_date, through_date }).success
  // A period of a single day is allowed: the last day may equal the first, but not precede it.
  expect([isAllowed('2026-03-05', '2026-03-05'), isAllowed('2026-03-05', '2026-03-04')]).toEqual([
    true,
    false,
  ])
})

const request: AvailabilityRequest = {
  id: 1,
  created_at: '2026-03-01 09:00:00',
  pool_id: 7,
  from_date: '2026-03-08',
  through_date: '2026-03-14',
  created_by_user_id: 1,
}

test('the latest request is the one sent last, and of equals the last', () => {
  const sent = (id: number, created_at: string) => ({ ...request, id, created_at })
  // Requests 3 and 4 tie, and the later in the list wins; 5 stands last but was sent earlier, so
  // the position alone doesn't decide.
  const requests = [
    sent(3, '2026-03-02 10:00:00'),
    sent(4, '2026-03-02 10:00:00'),
    sent(5, '2026-02-01 10:00:00'),
  ]
  expect(findLatestRequest(requests)?.id).toBe(4)
  expect(findLatestRequest([])).toBeUndefined()
})

test.each([
  [8, 3, '3 / 8 (38%)'],
  [0, 0, '0 / 0'],
])('of %i workers who were asked %i have answered: %s', (asked, answered, text) => {
  // The first so many workers get an answer: with 3 of 8 these are the indexes 0, 1 and 2.
  const recipients = Array.from({ length: asked }, (_, index) => ({
    ...{ id: index, availability_request_id: 1, worker_id: index },
    responded_at: index < answered ? '2026-03-02 10:00:00' : null,
  }))
  // There is no store around it, so only the recipients' own answers count; 3 of 8 is 37.5%,
  // rounded to 38%.
  const { container } = renderInTheme(<AvailabilityRequestSummary request={{ ...request, recipients }} />)
  expect(container.textContent).toContain(text)
  expect(screen.getByRole('button', { name: /view-roster/ })).toBeTruthy()
})

test('who answered an earlier request for the same days counts for the next one too', () => {
  // Carries the request it belongs to, because countAnswers compares the dates of that request and
  // not its id.
  const answer = (worker_id: number, responded_at: string | null, about: AvailabilityRequest) => ({
    ...{ id: worker_id, availability_request_id: about.id, worker_id, responded_at },
    availability_request: about,
  })
  // None of its own recipients has answered, so whatever is counted comes from the list of
  // everyone asked.
  const again = { ...request, id: 2, recipients: [1, 2, 3].map((id) => answer(id, null, request)) }
  const otherDays = { ...request, id: 3, through_date: '2026-03-20' }
  // Worker 1 answered for the same days and counts. Worker 2 was asked but didn't answer, and
  // worker 3 answered for a period that ends on the 20th instead of the 14th.
  const asked = [
    answer(1, '2026-03-02 10:00:00', request),
    answer(2, null, request),
    answer(3, '2026-03-02 10:00:00', otherDays),
  ]
  expect(countAnswers(again, asked)).toBe(1)
})

test('a request that went to a list of workers has no roster', () => {
  renderInTheme(<AvailabilityRequestSummary request={{ ...request, pool_id: null }} />)
  // The link to the roster is the only button of the summary, so none at all may be left.
  expect(screen.queryByRole('button')).toBeNull()
})

test.each([
  ['are proposed again', [{ id: 9, title: 'Zorgdiensten' }], 'Zorgdiensten'],
  ['that are gone are not', [], undefined],
])('the shift types of the last request %s', (_, shiftTypeSets, title) => {
  // Only the id is given here. The form reads the set itself, which the store can supply only if
  // it holds a set with id 9.
  const last = { ...request, shift_type_set_id: 9 }
  const records = {
    ...{ availabilityRequests: [last], availabilityRequestRecipients: [], shiftTypeSets, shiftTypes: [] },
    ...{ locations: [], roles: [], users: [], workers: [], messageConfigurations: [], tenantSettings: [] },
  }
  const { wrapper: Store } = createTestStore(records, { id: 1, type: 'Staff' })
  renderInTheme(
    <Store>
      <CreateAvailabilityRequestForm pool={{ id: 7, pool_type: 'Planning', title: 'Zorg' }} />
    </Store>,
  )
  // Looks for "#9" as well, so that a bare id in the field fails the second row instead of passing
  // for an empty one.
  expect(screen.queryByText(/^(Zorgdiensten|#9)$/)?.textContent).toBe(title)
})

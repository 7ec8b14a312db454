// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { RequestFailure } from '@/core/api/client'
import { ApiError } from '@/core/api/errors'
import * as request from '@/core/api/request'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { decompressFilter } from '@/core/query/compressedFilter'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import type { Cancellation } from '@/domain/records/people'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { DeletePartyForm } from './DeletePartyForm'
import { RelationshipsTable } from './RelationshipsTable'
import { ReputationCard } from './ReputationCard'
import { useHoursDurationText } from './useHoursDurationText'

// Vitest lifts this call above the imports, so the delete form already gets the mock when it
// loads. Until showDeleteForm gives it an implementation, the mock returns undefined.
vi.mock('@/shell/dataviews/useUpToDateApiQuery', () => ({ useUpToDateApiQuery: vi.fn() }))

/**
 * A hook can run only inside a component, so this one renders the hook's text as its whole
 * content.
 */
function Duration({ hours, preferMinutes }: { hours: number; preferMinutes?: boolean }) {
  return useHoursDurationText()(hours, preferMinutes)
}

// The cases sit on the borders of the wording. Below 2 hours the text names the next whole hour: 0
// gives 0 + 1 = 1, and 1.4 gives 1 + 1 = 2. With minutes preferred, 1.4 × 60 makes 84. Both 2 and
// 48 still read as hours, while 61 / 24 is about 2.5 and rounds to 3 days. A negative number reads
// like its positive.
test.each<[hours: number, text: string, preferMinutes?: boolean]>([
  [0, 'minder dan 1 uur'],
  [-0.5, 'minder dan 1 uur'],
  [1.4, 'minder dan 2 uur'],
  [1.4, '84 minuten', true],
  [2, '2 uur'],
  [48, '48 uur'],
  [-61, '3 dagen'],
])('%d hours reads "%s"', (hours, text, preferMinutes) => {
  const { container } = renderForUser(<Duration hours={hours} preferMinutes={preferMinutes} />)
  expect(container.textContent).toBe(text)
})

/**
 * Renders the delete form with fixed answers to its two counts: one for the shifts in general, one
 * for the declared ones. Unless told otherwise, both get the same answer.
 */
function showDeleteForm(
  answer: object,
  isAdmin: boolean,
  declared = answer,
  shiftField: 'location_id' | 'worker_id' = 'location_id',
) {
  vi.mocked(useUpToDateApiQuery).mockImplementation((_uri, { filter }) => {
    // The form asks through the same hook for both counts, so the filter's text is what tells them
    // apart.
    const isOfDeclared = JSON.stringify(filter).includes('Declared')
    return { refetch: vi.fn(), ...(isOfDeclared ? declared : answer) } as never
  })
  return renderForUser(
    <Router history={createMemoryHistory('/')}>
      <AuthContext value={{ user: { type: 'Staff' }, isAdmin } as Authentication}>
        <DeletePartyForm
          id={3}
          action="delete_location"
          shiftField={shiftField}
          namespace="components.locations.delete"
          submitLabel="Verwijder Oost"
        />
      </AuthContext>
    </Router>,
  )
}

/**
 * Uses queryByRole, which gives null for a missing button where getByRole would throw, so that its
 * absence can be tested.
 */
const deleteButton = () => screen.queryByRole('button', { name: 'Verwijder Oost' })

// An empty answer has neither a count nor an error, which stands for a query still under way. The
// count decides for anyone who isn't an administrator: 0 shifts gives a button, 3 give none. An
// administrator gets the button despite the 3.
test.each<[case_: string, answer: object, isAdmin: boolean, button: boolean, text: string]>([
  ['not counted yet', {}, true, false, 'loading-shifts'],
  ['no count to be had', { error: new Error('Geen verbinding') }, true, false, 'Geen verbinding'],
  ['without shifts', { pageInfo: { totalRecords: 0 } }, false, true, 'are-you-sure'],
  ['with shifts', { pageInfo: { totalRecords: 3 } }, false, false, 'existing-shifts'],
  [
    'with shifts, for an administrator',
    { pageInfo: { totalRecords: 3 } },
    true,
    true,
    'Ook alles verwijderen',
  ],
])('a location %s: the delete button follows what is known', (_case, answer, isAdmin, hasButton, text) => {
  const { container } = showDeleteForm(answer, isAdmin)
  expect(container.textContent).toContain(text)
  expect(Boolean(deleteButton())).toBe(hasButton)
  // The switch belongs to the last case alone, where it must start unchecked. Elsewhere there is
  // no switch, and the optional chaining turns that into undefined.
  expect(screen.queryByRole<HTMLInputElement>('switch')?.checked).toBe(
    hasButton && isAdmin ? false : undefined,
  )
})

test('an administrator hears of the declared hours that go too, before there is a button', () => {
  const all = { pageInfo: { totalRecords: 3 } }
  // The general count is known here but the declared one isn't, and that alone must hold back the
  // button.
  const { unmount } = showDeleteForm(all, true, {})
  expect(deleteButton()).toBeNull()
  // The first form has to go before the second is rendered, or the queries on the screen would
  // look at both.
  unmount()
  const { container } = showDeleteForm(all, true, { pageInfo: { totalRecords: 2 } })
  expect(container.textContent).toContain('declared-hours')
  expect(container.textContent).not.toContain('still-booked')
  expect(deleteButton()).not.toBeNull()
})

test.each([
  ['worker_id', 'still-booked'],
  ['location_id', 'booked-workers'],
] as const)('whoever deletes shifts by their %s hears who counts on the booked ones', (field, text) => {
  // With 3 shifts in all and none declared, the warning about declared hours has no ground, and
  // the text on booked shifts is what remains to be checked.
  const none = { pageInfo: { totalRecords: 0 } }
  const { container } = showDeleteForm({ pageInfo: { totalRecords: 3 } }, true, none, field)
  expect(container.textContent).toContain(text)
})

test('what the server says of the shifts stands at the switch that deletes them', async () => {
  const sent = { url: '/', method: 'POST', headers: new Headers(), responseType: 'json' } as const
  const data = { errors: { force_delete: ['Er zijn nog diensten.'] } }
  // A refusal in the shape of a validation answer: status 422, with the messages listed under the
  // name of the field they concern.
  const refusal = new RequestFailure('', sent, { status: 422, headers: new Headers(), data })
  // Only the next post fails this way; the form has to turn the rejection into a message.
  vi.spyOn(request, 'apiPost').mockRejectedValueOnce(new ApiError(refusal, 'Geweigerd'))
  const { container } = showDeleteForm({ pageInfo: { totalRecords: 3 } }, true)
  fireEvent.click(deleteButton()!)
  // The message appears after the rejected promise is handled, hence the waiting query. It may be
  // found more than once, and the first must be a SPAN.
  expect((await screen.findAllByText('Er zijn nog diensten.'))[0]?.tagName).toBe('SPAN')
  // The raw field name must not leak into what the user reads.
  expect(container.textContent).not.toContain('force_delete')
})

/**
 * The id doubles as the day in created_at, so a higher id is a later cancellation. This holds for
 * ids 1 to 9, as the zero before it is fixed.
 */
const cancellation = (id: number, fields: Partial<Cancellation>): Cancellation => ({
  id,
  created_at: `2026-03-0${id} 12:00:00`,
  by_user_type: 'Worker',
  reason: 'Sick',
  client_id: 7,
  location_id: 3,
  number_of_shifts: 1,
  hours_before_first_shift: 5,
  shifts_were_booked: true,
  ...fields,
})

test('only what a worker called off itself counts, until the others are asked for', () => {
  // The worker's name has to come through two joins: cancellation 1 points to worker 5, and that
  // worker to user 9, Fatima Bakker.
  const records = {
    locations: [{ id: 3, name: 'Oost' }],
    workers: [{ id: 5, user_id: 9 }],
    users: [{ id: 9, first_name: 'Fatima', last_name: 'Bakker' }],
  }
  // One cancellation each by the worker, the system and the client. On a worker's card only the
  // first is to blame, which leaves two for the toggle.
  const cancellations = [
    cancellation(1, { hours_before_first_shift: -0.5, worker_id: 5 }),
    cancellation(2, { by_user_type: 'Auto', reason: 'DateExpired' }),
    cancellation(3, { by_user_type: 'Client', reason: 'Cancelled', comments: 'Dicht' }),
  ]
  const show = (list: Cancellation[]) =>
    renderForUser(<ReputationCard model={{ cancellations: list }} modelType="Worker" />, records)
  show(cancellations)
  expect(screen.getAllByRole('listitem')).toHaveLength(1)
  fireEvent.click(screen.getByRole('switch'))
  // Switched on, the rows run from the latest to the earliest: ids 3, 2 and 1. The comment, the
  // robot icon and the worker's name each identify one of them.
  expect(screen.getAllByRole('listitem').map(readText)).toEqual([
    expect.stringContaining('Dicht'),
    expect.stringContaining('user-robot'),
    // staff noted it, and didn't name anyone
    expect.stringMatching(/Ziek.*Fatima Bakker \(Kandidaat\)/s),
  ])
  // With just the worker's own cancellation, nothing is left to ask for, so there must be no
  // toggle.
  show(cancellations.slice(0, 1))
  expect(screen.queryByRole('switch')).toBeNull()
})

test('a relationship, merged or not, leads to the worked shifts that it counts', () => {
  // Both relationships share worker 5 and client 7 and differ in location and date, so they are
  // two rows until they are merged by worker.
  const relationship = (id: number, location_id: number, last_worked_shift_date: string) => ({
    ...{ id, location_id, worker_id: 5, client_id: 7, status: 'Active', last_worked_shift_date },
    ...{ number_of_worked_shifts: 2, number_of_worked_hours: 16 },
    ...{ number_of_booked_shifts: 0, number_of_active_manual_placements: 0 },
  })
  renderForUser(
    <Router history={createMemoryHistory('/klanten/7/relaties')}>
      <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
        <RelationshipsTable client={{ id: 7 }} allowGroupByWorker alwaysAs="Table" inline />
      </TenantContext>
    </Router>,
    {
      relationships: [relationship(1, 3, '2026-03-01'), relationship(2, 4, '2026-03-08')],
      workers: [{ id: 5, user_id: 8, user: { first_name: 'Bram', last_name: 'Bos' } }],
      ...{ clients: [{ id: 7 }], clientContacts: [], roles: [], users: [] },
      locations: [
        { id: 3, client_id: 7, name: 'Oost' },
        { id: 4, client_id: 7, name: 'West' },
      ],
    },
  )
  // Reads the filter back out of each link's address and flattens every condition to a line such
  // as "worker_id IN 5". This way the test compares what the link asks for, not its compressed
  // form.
  const readLinks = () =>
    screen.getAllByRole('link', { name: /gewerkt|diensten/ }).map((link) => {
      const [path, query] = link.getAttribute('href')?.split('?') ?? []
      const filter = decompressFilter(new URLSearchParams(query).get('filter') ?? '') as {
        q: { key: string; operator: string; value?: string; values?: unknown[] }[]
      }
      return [
        path,
        ...filter.q.map(({ key, operator, value, values }) => `${key} ${operator} ${values ?? value}`),
      ]
    })
  const worked = (date: string) => ['status IN Booked,Declared', `date <= ${date}`]
  // The row of 8 March comes first, as the table puts the latest on top. Each link is bound to its
  // own location and its own last date.
  expect(readLinks()).toEqual([
    ['/diensten/tabel', 'worker_id IN 5', 'location_id IN 4', ...worked('2026-03-08')],
    ['/diensten/tabel', 'worker_id IN 5', 'location_id IN 3', ...worked('2026-03-01')],
  ])
  fireEvent.click(screen.getByRole('switch', { name: 'Groeperen per kandidaat' }))
  // After merging, the location condition is gone and the table's client 7 stands in for it. The
  // date is the later of the two, so the shifts of both locations fall within it.
  expect(readLinks()).toEqual([
    ['/diensten/tabel', 'worker_id IN 5', 'client_id IN 7', ...worked('2026-03-08')],
  ])
})

// @vitest-environment jsdom
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { expect, test, vi } from 'vitest'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { keyRecords } from '@/core/store/resource'
import { renderForUser } from '@/domain/display/testSurroundings'
import { worker } from '@/domain/rates/fixtures'
import { createTestStore } from '@/domain/store/testStore'
import { backKey, usePageHeaderActions } from '@/shell/page/headerActions'
import { watchAnswers } from '../availability/testAnswers'
import { AvailabilityIndexPage, AvailabilityUpdatePage } from './AvailabilityPages'

/**
 * Shared by the tests here, so they look at the last call and needn't care what earlier ones sent.
 */
const sent = watchAnswers()

// The same request is open in both cases. With dates in the address the answer must carry null and
// the chosen day, 2027-04-01; without them it must carry request 3 and its day, 2027-03-25.
test.each([
  ['that the worker chose answer no request', '?van=2027-04-01&tot=2027-04-01', null, '2027-04-01'],
  ['that are asked for answer the request', '', 3, '2027-03-25'],
])('days %s', async (_, search, availability_request_id, date) => {
  // It covers a single day, so one answer is enough to reach the button that sends.
  const asked = { id: 3, from_date: '2027-03-25', through_date: '2027-03-25', created_by_user_id: 1 }
  renderForUser(
    <Router history={createMemoryHistory(`/${search}`)}>
      <AvailabilityUpdatePage />
    </Router>,
    {
      workers: [worker],
      availabilityCalendars: [],
      availabilityRequests: [asked],
      availabilityRequestRecipients: [{ id: 1, availability_request_id: asked.id, worker_id: worker.id }],
      shiftTypeSets: [],
    },
    { id: worker.user_id, type: 'Worker' },
  )
  // The wizard goes from its start to one question per day and then sends; the button names are
  // the Dutch labels on the screen.
  fireEvent.click(screen.getByRole('button', { name: 'Beginnen' }))
  fireEvent.click(screen.getByRole('radio', { name: 'Nee' }))
  fireEvent.click(screen.getByRole('button', { name: 'Versturen' }))
  // Sending doesn't finish within the click, so the expectation is tried again until the call is
  // there.
  await waitFor(() =>
    expect(sent).toHaveBeenLastCalledWith(
      expect.objectContaining({ availability_request_id, dates: [expect.objectContaining({ date })] }),
    ),
  )
})

// Both requests are answered in one mounted page. The address is part of the key of the provider,
// so a change from 3 to 4 mounts a fresh wizard; with the old one still there, the thanks would
// stay and the start button wouldn't be found.
test('the thanks for one request make place when a message leads to the next one', async () => {
  const history = createMemoryHistory('/?aanvraag=3')
  // Gives request 3 for the first date and request 4 for the second, a single day each.
  const asked = ['2027-03-25', '2027-04-01'].map((date, index) => ({
    ...{ id: 3 + index, from_date: date, through_date: date, created_by_user_id: 1 },
  }))
  // There are no recipients, so the requests are found by the id in the address and not as the
  // first open one.
  renderForUser(
    <Router history={history}>
      <AvailabilityUpdatePage />
    </Router>,
    {
      ...{ workers: [worker], availabilityCalendars: [], availabilityRequests: asked },
      ...{ availabilityRequestRecipients: [], shiftTypeSets: [] },
    },
    { id: worker.user_id, type: 'Worker' },
  )
  for (const availability_request_id of [3, 4]) {
    // The first time round this is the address that the page already has; the second time it
    // switches to request 4.
    act(() => history.push(`/?aanvraag=${availability_request_id}`))
    fireEvent.click(screen.getByRole('button', { name: 'Beginnen' }))
    fireEvent.click(screen.getByRole('radio', { name: 'Nee' }))
    fireEvent.click(screen.getByRole('button', { name: 'Versturen' }))
    // The thanks must be there before the next address is pushed, as the test is about leaving
    // them.
    await screen.findByText(/Bedankt/)
    expect(sent).toHaveBeenLastCalledWith(expect.objectContaining({ availability_request_id }))
  }
})

// Two moments are checked: the thanks survive the sync that marks the request as answered, and
// going to the bare address afterwards opens the form for choosing a period.
test('the menu leads from the thanks to what there is still to fill in', async () => {
  const asked = { id: 3, from_date: '2027-03-25', through_date: '2027-03-26', created_by_user_id: 1 }
  const recipient = { id: 1, availability_request_id: asked.id, worker_id: worker.id }
  // The store is made here rather than by renderForUser, because the test needs its atoms to
  // change a record later on.
  const { atoms, wrapper: Store } = createTestStore(
    {
      ...{ workers: [worker], availabilityRequests: [asked], availabilityRequestRecipients: [recipient] },
      ...{ availabilityCalendars: [], shiftTypeSets: [], shifts: [], optations: [] },
    },
    { id: worker.user_id, type: 'Worker' },
  )
  const history = createMemoryHistory('/?aanvraag=3')
  renderForUser(
    <Store>
      <Router history={history}>
        <AvailabilityUpdatePage />
      </Router>
    </Store>,
  )
  fireEvent.click(screen.getByRole('button', { name: 'Beginnen' }))
  fireEvent.click(screen.getByRole('radio', { name: 'Nee' }))
  // The request has two days, so the first answer leads on to the second day and the send button
  // comes after that.
  fireEvent.click(screen.getByRole('button', { name: 'Verder' }))
  fireEvent.click(screen.getByRole('radio', { name: 'Nee' }))
  fireEvent.click(screen.getByRole('button', { name: 'Versturen' }))
  await screen.findByText(/Bedankt/)
  // A filled responded_at is what makes the request count as answered for this worker.
  const answered = { ...recipient, responded_at: '2027-03-01 12:00:00' }
  // Stands in for a sync that arrives while the thanks are on the screen. Inside act, React has
  // rendered the change before the next expectation.
  act(() => getDefaultStore().set(atoms.availabilityRequestRecipients!, keyRecords([answered])))
  expect(screen.getByText(/Bedankt/)).toBeTruthy()
  act(() => history.push('/'))
  // This field belongs to the form that starts a period of one's own, so finding it shows that the
  // answered request isn't asked again.
  expect(screen.getByLabelText('Vanaf')).toBeTruthy()
})

/**
 * Shared by the tests below. Whether it is open for the worker depends on the recipient record
 * that they add.
 */
const request = { id: 3, from_date: '2099-03-07', through_date: '2099-03-09', created_by_user_id: 1 }

/**
 * Writes out where the back action of the page header leads. The template turns a missing action
 * into the text 'undefined', which the second case below expects.
 */
const BackTarget = () => (
  <output>{`${usePageHeaderActions().find(({ key }) => key === backKey)?.uri}`}</output>
)

// While the request is open, the page above would redirect here again, so the way back has to skip
// it. With an answer present the page sets no back action of its own.
test.each([
  ['the dashboard while the page above would lead here again', null, '/dashboard'],
  ['the page above once all is answered', '2026-03-01 12:00:00', 'undefined'],
])('on a phone the way back leads to %s', (_, responded_at, target) => {
  // Every media query matches, which makes the page take the screen for a small one; on a large
  // one it sets no back action.
  vi.stubGlobal('matchMedia', () => ({ matches: true }))
  const recipient = { id: 1, availability_request_id: 3, worker_id: 5, responded_at }
  const { container } = renderForUser(
    <Router history={createMemoryHistory('/beschikbaarheid/opgeven?aanvraag=3')}>
      <AvailabilityUpdatePage />
      <BackTarget />
    </Router>,
    {
      ...{ workers: [{ id: 5, user_id: 1 }], availabilityRequests: [request], shiftTypeSets: [] },
      ...{ availabilityRequestRecipients: [recipient], availabilityCalendars: [], tenantSettings: [] },
      ...{ shifts: [], optations: [] },
    },
    { id: 1, type: 'Worker' },
  )
  expect(container.querySelector('output')?.textContent).toBe(target)
})

// The difference is whether the worker has begun to choose: if not, the new request redirects, and
// otherwise the address stays as it is.
test.each([
  ['leads on who only looks', false, '/beschikbaarheid/opgeven'],
  ['leaves who is choosing days to it', true, '/beschikbaarheid'],
])('a request that comes meanwhile %s', (_, isChoosing, pathname) => {
  // The request exists from the start but has no recipient, so at first it asks nothing of this
  // worker.
  const { atoms, wrapper: Store } = createTestStore(
    {
      ...{ workers: [worker], availabilityRequests: [request], availabilityCalendars: [] },
      ...{ availabilityRequestRecipients: [], shiftTypeSets: [], shifts: [] },
    },
    { id: worker.user_id, type: 'Worker' },
  )
  const history = createMemoryHistory('/beschikbaarheid')
  renderForUser(
    <Store>
      <Router history={history}>
        <AvailabilityIndexPage />
      </Router>
    </Store>,
  )
  // Focusing the first date is enough to count as having begun; no date needs to be filled in.
  if (isChoosing) fireEvent.focus(screen.getByLabelText('Vanaf'))
  const recipient = { id: 1, availability_request_id: request.id, worker_id: worker.id }
  // Adding the recipient is what opens the request for the worker while the page is showing.
  act(() => getDefaultStore().set(atoms.availabilityRequestRecipients!, keyRecords([recipient])))
  expect(history.location.pathname).toBe(pathname)
})

// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { renderHook, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import type { ComponentProps } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import type { Job } from '@/domain/records/shifts'
import { TestForm } from '@/domain/store/testForm'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { JobFormFields } from './form/JobFormFields'
import { useJobSchema } from './form/useJobSchema'
import { getAddShiftsPath } from './JobPage'

// Stubbed fetch and the tenant prefix are global, so they would otherwise leak into the next test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * The least that a job consists of; tests spread it and add the fields they are about.
 */
const job: Job = { id: 5, title: { nl: 'Kok' }, can_have_shifts: true, settings: {} }

// With location 7 the client is left out although it is 3. With a null location the client takes
// its place, and the absent role leaves no trace in the query.
test.each([
  [{ client_id: 3, location_id: 7, role_id: 2 }, '?locatie=7&rol=2&vacature=5'],
  [{ client_id: 3, location_id: null }, '?klant=3&vacature=5'],
])('shifts of a job with %o are created with %s', (fields, query) => {
  expect(getAddShiftsPath({ ...job, ...fields })).toBe(`/diensten/aanmaken${query}`)
})

/**
 * Two clients with one location each, so that a filter on the client has something to exclude.
 * There are no workers here, which keeps the preview out of these tests.
 */
const { wrapper } = createTestStore(
  {
    attributeConfigurations: [],
    tenantSettings: [],
    roles: [],
    clients: [
      { id: 1, name: 'Bakkerij Bos' },
      { id: 2, name: 'Hotel Zee' },
    ],
    locations: [
      { id: 11, client_id: 1, name: 'Bos Noord' },
      { id: 21, client_id: 2, name: 'Zee Strand' },
    ],
  },
  { type: 'Staff' },
)

/**
 * Each mounted form gets a fresh query client, so an answer cached in one test can't settle
 * another.
 */
const Fields = (props: ComponentProps<typeof JobFormFields>) => (
  <QueryClientProvider client={new QueryClient()}>
    <JobFormFields {...props} />
  </QueryClientProvider>
)

test('a job with another client can only get a location of that client, until its own comes back', async () => {
  const user = userEvent.setup()
  const onData = vi.fn()
  const Store = wrapper
  renderInTheme(
    <Store>
      <TestForm data={{ client_id: 1, location_id: 11 }} onData={onData}>
        <Fields />
      </TestForm>
    </Store>,
  )
  // The matches come in document order: role, client, location. The role is skipped, and moving
  // these fields in the form would break the picks.
  const [, client, location] = screen.getAllByRole('combobox', { name: /role_id|client_id|location_id/ })
  await user.type(client!, 'Hotel{Enter}')
  expect(onData).toHaveBeenLastCalledWith(expect.objectContaining({ client_id: 2, location_id: null }))
  await user.click(location!)
  // This query throws on more than one match, so it also proves that the location of the other
  // client is not offered.
  expect(screen.getByRole('option').textContent).toContain('Zee Strand')
  // Closes the list of locations before typing goes on in the client field.
  await user.keyboard('{Escape}')
  await user.type(client!, 'Bakkerij{Enter}')
  // The location returns without being chosen again: 11 was dropped for client 2 and is back with
  // client 1.
  expect(onData).toHaveBeenLastCalledWith(expect.objectContaining({ client_id: 1, location_id: 11 }))
})

// The answer lists no records in either case, so only its total can tell them apart: 2 locks the
// choice, 0 opens it.
test.each([
  [2, true],
  [0, false],
])('a job with %d shifts of long ago goes on having shifts: %s', async (total, isLocked) => {
  vi.stubGlobal('fetch', async () => Response.json({ data: [], meta: { pagination: { total } } }))
  setTenantUrlPrefix(1)
  const Store = wrapper
  renderInTheme(
    <Store>
      <TestForm data={job} onData={() => {}}>
        <Fields job={job} />
      </TestForm>
    </Store>,
  )
  // A read-only choice isn't rendered as a combobox, so finding none means that it can't be
  // changed.
  const findChoice = () => screen.queryByRole('combobox', { name: /can_have_shifts/ })
  // until it is known nobody can change it
  expect(findChoice()).toBeNull()
  // The choice starts out closed in both cases, so checking at once would prove nothing. Each case
  // first waits for a sign that the answer is in: the explanation when locked, the combobox when
  // open.
  if (isLocked) await screen.findByText('[fields-are-locked]')
  else await waitFor(() => expect(findChoice()).not.toBeNull())
  expect(findChoice() === null).toBe(isLocked)
})

/**
 * One worker, role, client and location each, so picking any of them has a fixed outcome. The two
 * shifts lie far ahead to keep them from becoming past ones, and one of the two custom attributes
 * is closed to workers.
 */
const { wrapper: StoreWithWorkers } = createTestStore(
  {
    attributeConfigurations: [
      {
        id: 1,
        model: 'Job',
        model_attributes: [
          { name: 'custom_clothes', type: 'text', label: { nl: 'Kleding' } },
          { name: 'custom_margin', type: 'text', label: { nl: 'Marge' }, policyWorker: 'None' },
        ],
      },
    ],
    tenantSettings: [],
    shiftAlerts: [],
    workers: [{ id: 5, user_id: 5, role_ids: [2] }],
    roles: [{ id: 2, title: { nl: 'Kok' } }],
    clients: [{ id: 1, name: 'Bakkerij Bos' }],
    locations: [{ id: 11, client_id: 1, name: 'Bos Noord' }],
    flowConfigurations: [{ id: 1, settings: { workerCanSeeClientDetails: 'Always' } }],
    jobs: [{ id: 8, title: { nl: 'Bakker' }, client_id: 1, location_id: 11 }],
    shifts: [1, 2].map((id) => ({
      id,
      job_id: 8,
      role_id: 2,
      client_id: 1,
      location_id: 11,
      flow_preset: 'Default',
      flow_configuration_id: 1,
      status: 'Open',
      date: `2099-03-0${id}`,
      starts_at: `2099-03-0${id} 06:00:00`,
      ends_at: `2099-03-0${id} 14:00:00`,
    })),
  },
  { type: 'Staff' },
)

// An empty form shows the untitled job with the sample hours, 08:00 to 17:00, and the store's only
// client and role. With job_id 8 the stored shifts of 1 and 2 March take over, with their own
// hours.
test.each([
  [{}, ['[untitled]', '08:00 - 17:00', 'Bakkerij Bos', 'Kok']],
  [{ job_id: 8, title: { nl: 'Bakker' } }, ['Bakker', '1 - 2 maart 2099', '06:00 - 14:00']],
])('beside the fields of %o stands what workers will see, as far as they may', async (data, expected) => {
  const user = userEvent.setup()
  const custom_attributes = { custom_clothes: 'Witte jas', custom_margin: '12%' }
  const { container } = renderInTheme(
    <StoreWithWorkers>
      <TestForm data={{ ...data, custom_attributes }} onData={() => {}}>
        <Fields />
      </TestForm>
    </StoreWithWorkers>,
  )
  for (const text of [...expected, 'Witte jas']) expect(container.textContent).toContain(text)
  // The margin is in the form's data like the clothes are, but its worker policy is None, so its
  // value must not reach the preview. The check reads text content, which leaves out what inputs
  // hold as their value.
  expect(container.textContent).not.toContain('12%')

  // The pattern also matches the internal title; the first match is the title itself.
  const [title] = screen.getAllByRole('textbox', { name: /title/ })
  await user.clear(title!)
  await user.type(title!, 'Kok gezocht')
  // The preview follows typing with a delay, so the heading has to be awaited.
  expect(await screen.findByRole('heading', { name: 'Kok gezocht' })).toBeTruthy()
  // whoever it was shown as has seen nothing
  expect(localStorage).toHaveLength(0)
})

// The first case repeats the client, location and role of the stored shifts. The others change one
// id each, 11 to 12 or role 2 to 3. Neither new id exists in the store, which doesn't matter: the
// warning compares ids, not records.
test.each([
  ['stays where its open shifts are', {}, false],
  ['moves away from its open shifts', { location_id: 12 }, true],
  ['gets another role than its open shifts', { role_id: 3 }, true],
])('the preview of a job that %s', (_, change, warns) => {
  const data = { job_id: 8, title: { nl: 'Bakker' }, client_id: 1, location_id: 11, role_id: 2, ...change }
  renderInTheme(
    <StoreWithWorkers>
      <TestForm data={data} onData={() => {}}>
        <Fields />
      </TestForm>
    </StoreWithWorkers>,
  )
  expect(screen.queryByText('[other-shifts]') !== null).toBe(warns)
})

// Dutch needs four characters after trimming: Kok has three, and six spaces come down to none.
// Kokshulp has eight, and the empty English title beside it is no objection.
test.each([
  [{ nl: 'Kok' }, false],
  [{ nl: '      ' }, false],
  [{ nl: 'Kokshulp', en: '' }, true],
])('the title %o is enough: %s', (title, isEnough) => {
  // The schema comes from a hook that reads the attribute configuration, so it needs the store
  // around it. This store configures no attributes, and the empty object passes.
  const { result } = renderHook(useJobSchema, { wrapper })
  const data = { title, can_have_shifts: true, client_id: null, custom_attributes: {} }
  expect(result.current.safeParse(data).success).toBe(isEnough)
})

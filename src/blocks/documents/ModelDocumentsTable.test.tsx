// @vitest-environment jsdom

import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, fireEvent, screen } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import type { UserType } from '@/core/auth/user'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import { SilentResizeObserver } from '@/ui/layout/testResizeObserver'
import { ModelDocumentsTable } from './ModelDocumentsTable'
import type { ModelDocumentSearch } from './useModelDocuments'

// jsdom has no `matchMedia` or `ResizeObserver` of its own. With `matches: false` each media query
// is answered with no.
beforeEach(() => {
  vi.stubGlobal('matchMedia', () => ({ matches: false, addEventListener() {}, removeEventListener() {} }))
  vi.stubGlobal('ResizeObserver', SilentResizeObserver)
})

const worker = { id: 5, $model: 'Worker', role_ids: [], labor_relations: [] }
/**
 * All documents are of a worker and of type 1; they differ in id, owner and end date.
 */
const document = (id: number, model_id: number, valid_until: string) => ({
  ...{ id, model_id, valid_until, model_type: 'App\\Models\\Worker', document_type_id: 1, files: [] },
  custom_number: 'NL123',
})

const passport = {
  ...{ id: 1, title: { nl: 'Paspoort' }, model_type: 'Worker', settings: { hasValidUntil: true } },
  model_attributes: [
    {
      type: 'text',
      name: 'custom_number',
      label: { nl: 'Nummer' },
      policyWorker: 'ReadOnlyWithRelationship',
    },
  ],
}

/**
 * Renders the table of worker 5 at an address and gives the open dialog, or null. Documents 1 and
 * 2 are of worker 5, document 3 is of worker 6, and only document 2 ended in the past. `search` is
 * spread last, so a test can also replace the model.
 */
function open(
  path: string,
  type: UserType = 'Staff',
  search: ModelDocumentSearch = {},
  documentTypes: (typeof passport)[] = [passport],
) {
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <Router history={createMemoryHistory(path)}>
        <TenantContext value={{ tenant: { id: 12 } } as SelectedTenant}>
          <ModelDocumentsTable allowCreate model={worker} {...search} />
        </TenantContext>
      </Router>
    </QueryClientProvider>,
    {
      ...{
        workers: [worker, { ...worker, id: 6 }],
        clients: [],
        locations: [],
        roles: [],
        users: [],
        tenantSettings: [],
      },
      documentTypes,
      documents: [document(1, 5, '2999-01-01'), document(2, 5, '2020-01-01'), document(3, 6, '2999-01-01')],
    },
    { type },
  )
  // A query instead of a get, because some tests expect that there is no dialog.
  return screen.queryByRole('dialog')
}

test('the address opens a document of the record, and none of another', () => {
  // Document 3 exists in the store but is of worker 6, so the address of worker 5 must not open
  // it.
  expect(open('/kandidaten/5/documenten?document=3')).toBeNull()
  expect(screen.getByRole('switch', { name: 'Toon verlopen documenten' })).toBeTruthy()
  // Document 2 ended in 2020, so this also covers opening an expired one.
  expect(open('/kandidaten/5/documenten?document=2')?.textContent).toContain('Paspoort')
  expect(screen.getByRole('button', { name: 'Document verwijderen' })).toBeTruthy()
})

test('a document stays open once it is verified and leaves the list', () => {
  expect(
    open('/kandidaten/ongeverifieerde-documenten?document=1', 'Staff', { unverified: true }),
  ).not.toBeNull()
})

test('a document that ends tonight counts as expired tomorrow, also where the list stays open', () => {
  // The clock is set before rendering, so that timers started by the table are fake ones too. On
  // this day only document 2 has ended, which gives the count of 1.
  vi.useFakeTimers({ now: new Date('2998-12-31T12:00:00Z') })
  open('/kandidaten/5/documenten')
  expect(screen.getByText('(1)')).toBeTruthy()
  vi.setSystemTime('2999-01-02T12:00:00Z')
  // Setting the system time fires no timers. Moving on by a minute does, and `act` lets React
  // handle the update before the count is read again: document 1 has now ended too, which makes 2.
  act(() => vi.advanceTimersByTime(60_000))
  expect(screen.getByText('(2)')).toBeTruthy()
  // Fake timers would otherwise stay on for the tests below.
  vi.useRealTimers()
})

test('a document whose type is deleted can still be looked at and deleted', () => {
  // An empty list of types leaves the document with a `document_type_id` that finds nothing, as
  // after deleting its type.
  expect(open('/kandidaten/5/documenten?document=1', 'Staff', {}, [])).not.toBeNull()
  expect(screen.getByRole('button', { name: 'Document verwijderen' })).toBeTruthy()
})

test('those who are not staff can only read, also what is for who knows them', () => {
  // The number has the policy `ReadOnlyWithRelationship` and no relationship is given, yet the
  // worker reads it: `DocumentProperties` turns off hiding such attributes.
  const dialog = open('/mijn-profiel/documenten?document=1', 'Worker')
  expect(dialog?.textContent).toContain('Klopt er iets niet?')
  expect(dialog?.textContent).toContain('NL123')
  expect(screen.queryByRole('button', { name: 'Document verwijderen' })).toBeNull()
})

test.each<[UserType, boolean]>([
  ['Staff', true],
  ['Worker', false],
])('where there is no type of document yet, %s is led to a new one: %s', async (type, isLed) => {
  open('/kandidaten/5/documenten', type, {}, [])
  // The async `act` also waits for updates that follow the click in a promise, before the button
  // is looked for.
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Document toevoegen' })))
  // This button comes with the notice that `CreateDocumentForm` shows to staff when no type is on
  // offer; a worker doesn't get it.
  expect(Boolean(screen.queryByRole('button', { name: '[add]' }))).toBe(isLed)
})

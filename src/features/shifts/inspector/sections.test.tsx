// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { fireEvent, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import type { PageDefinition } from '@/core/routes/definition'
import { RoutesContext } from '@/core/routes/RoutesProvider'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import type { Declaration, Shift } from '@/domain/records/shifts'
import type { TestRecords } from '@/domain/store/testStore'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import LoadedShiftInspectorSections from './LoadedShiftInspectorSections'

/**
 * The keys double as the last part of each path, so "wijzigen" gives
 * /aanvragen/:location/:role/:job/:own/wijzigen. listParts hands this one list over both as routes
 * and as flatRoutes; the cast allows definitions with no more than a key and a path.
 */
const requestPages = ['wijzigen', 'annuleren'].map(
  (deed): PageDefinition =>
    ({ key: deed, path: `/aanvragen/:location/:role/:job/:own/${deed}` }) as PageDefinition,
)

/**
 * listParts splits this on single spaces and gives each name an empty list. The space at the end
 * of the joined pieces matters: without it two names would run together and neither resource would
 * be there.
 */
const emptyResources =
  'clients costComponents flowConfigurations jobs locations marginFormulas placements roles salaryHouses ' +
  'shifts users workerRateAgreements clientRateAgreements invoiceMethods payoutMethods ' +
  'shiftTypes shiftTypeSets tenantSettings'

/**
 * What differs between viewers. locationRoles are the roles a client contact has at location 3,
 * the location of the shift, and hide_rates becomes a flag of that contact; for staff and workers
 * no contact is made, so both are without effect there.
 */
interface Viewer {
  type: UserType
  isAdmin?: boolean
  locationRoles?: string[]
  hide_rates?: boolean
}

/** The buttons and the headings of the sections, in the order of the page. */
function listParts(
  { type, isAdmin = false, locationRoles = [], hide_rates }: Viewer,
  fields: Partial<Shift>,
) {
  // Fields of a case win over the defaults of the fixture, but changes and copies are emptied
  // whatever the case says, and declarations are an empty list unless the case brings some.
  const shift = {
    ...buildShift({ id: 7, location_id: 3, ...fields }),
    declarations: fields.declarations ?? [],
    changes: [],
    copies: [],
  }
  // Id 2 is what ties the viewer to a record: both the worker with id 4 and the contact with id 1
  // carry user_id 2.
  const user = { id: 2, type }
  // The roles are keyed by location id, so the 3 here has to stay equal to the location_id of the
  // shift above, or an editor would have no role at its location.
  const contact = { id: 1, user_id: 2, location_roles: { 3: locationRoles }, flags: { hide_rates } }
  // The empty lists come first and the filled ones after them. locations and invoiceMethods are in
  // both, so spreading the empty ones last would wipe their records.
  const records: TestRecords = {
    ...Object.fromEntries(emptyResources.split(' ').map((name) => [name, []])),
    workers: type === 'Worker' ? [{ id: 4, user_id: 2, labor_relations: [], role_ids: [] }] : [],
    locations: [{ id: 3, name: 'Afdeling Noord', client_id: 1 }],
    clientContacts: type === 'Client' ? [contact] : [],
    invoiceMethods: [{ id: 1, adapter: 'Dovrania' }],
  }
  // The three flags follow from the type, so exactly one of them is true; isAdmin stands apart and
  // is false unless a case asks for it.
  const authentication = {
    ...{ user, isAdmin, isStaff: type === 'Staff', isClient: type === 'Client', isWorker: type === 'Worker' },
  } as Authentication
  // A new QueryClient for each render keeps answers cached by one case out of the next.
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <AuthContext value={authentication}>
        <RoutesContext value={{ routes: requestPages, flatRoutes: requestPages }}>
          <FeedbackProvider>
            <LoadedShiftInspectorSections shift={shift} onUpdated={() => {}} />
          </FeedbackProvider>
        </RoutesContext>
      </AuthContext>
    </QueryClientProvider>,
    records,
    user,
  )
  // The buttons are narrowed to names with "planning" or "dienst" in them, in any case, so other
  // buttons on the page don't disturb the lists. A delete button, "Dienst verwijderen", would
  // match too, which is how the staff rows below also show that it is absent without isAdmin.
  return {
    buttons: screen
      .queryAllByRole('button', { name: /planning|dienst/i })
      .map((button) => button.textContent),
    // the properties of the shift have smaller ones
    sections: Array.from(document.querySelectorAll('[data-size="h3"]'), (heading) => heading.textContent),
  }
}

/**
 * The year 2999 keeps the shift in the future whenever the tests run. The editor row that replaces
 * the date by 2026-03-06 expects no buttons, although the status is still Open.
 */
const open = { status: 'Open', worker_id: null, date: '2999-01-01' } as const
const [plan, edit, cancel] = ['Planning openen', 'Dienst wijzigen', 'Dienst annuleren']

// Opening the planning is for staff; a client with the Edit role gets the other two for an open
// shift, and one with View gets none. Once a shift is Declared or Cancelled, staff lose all three
// as well.
test.each<[string, Viewer, Partial<Shift>, string[]]>([
  ['staff', { type: 'Staff' }, open, [plan, edit, cancel]],
  ['staff', { type: 'Staff' }, { status: 'Declared' }, []],
  ['staff', { type: 'Staff' }, { status: 'Cancelled' }, []],
  ['an editor', { type: 'Client', locationRoles: ['Edit'] }, open, [edit, cancel]],
  ['an editor', { type: 'Client', locationRoles: ['Edit'] }, { ...open, date: '2026-03-06' }, []],
  ['an editor', { type: 'Client', locationRoles: ['Edit'] }, { status: 'Booked' }, []],
  ['a viewer', { type: 'Client', locationRoles: ['View'] }, open, []],
  ['a worker', { type: 'Worker' }, { status: 'Booked' }, []],
])('what %s %j can do with a shift %j', (_, viewer, shift, expected) => {
  // toEqual compares the order too, so moving a button on the page fails these cases.
  expect(listParts(viewer, shift).buttons).toEqual(expected)
})

// The question depends on whether someone works the shift: an open one warns that it can't be
// undone, one booked for worker 4 that it also disappears for the candidate.
test.each<[Partial<Shift>, RegExp]>([
  [open, /wilt verwijderen\? Je kunt dit niet/],
  [{ status: 'Booked', worker_id: 4 }, /verdwijnt ook bij de kandidaat/],
])('who deletes a shift %j reads first what goes with it', async (shift, question) => {
  // isAdmin is needed here, as the delete button isn't among those that other staff get.
  listParts({ type: 'Staff', isAdmin: true }, shift)
  fireEvent.click(screen.getByRole('button', { name: 'Dienst verwijderen' }))
  // The dialog is waited for with findByRole, since it needn't be there right after the click.
  expect((await screen.findByRole('dialog')).textContent).toMatch(question)
})

// Each kind of viewer reads other sections of the same shift. The hide_rates flag takes the
// declarations away from a client, which leaves no section at all.
test.each<[Viewer, string[]]>([
  [{ type: 'Staff' }, ['Financiën', 'Berekende tarieven', 'Declaraties', 'Geschiedenis']],
  [{ type: 'Client' }, ['Declaraties']],
  [{ type: 'Client', hide_rates: true }, []],
  [{ type: 'Worker' }, ['Wat je per uur verdient']],
])('what %j sees of a booked shift', (viewer, expected) => {
  expect(listParts(viewer, { status: 'Booked', worker_id: 4 }).sections).toEqual(expected)
})

// The worker who looks has id 4. With worker_id 4 the shift is their own and the location is
// named; with null it isn't theirs, so the name stays away. A client reads it even when nobody is
// booked.
test.each<[Viewer, number | null, boolean]>([
  [{ type: 'Worker' }, 4, true],
  [{ type: 'Worker' }, null, false],
  [{ type: 'Client' }, null, true],
])('%j of a shift of worker %j sees where it is: %s', (viewer, worker_id, expected) => {
  listParts(viewer, { ...open, worker_id })
  expect(screen.queryAllByText('Afdeling Noord').length > 0).toBe(expected)
})

// For clients it is the FinancialContact role that counts: Edit and DeclarationApproval together
// still don't show the invoices.
test.each<[Viewer, boolean]>([
  [{ type: 'Staff' }, true],
  [{ type: 'Client', locationRoles: ['FinancialContact'] }, true],
  [{ type: 'Client', locationRoles: ['Edit', 'DeclarationApproval'] }, false],
  [{ type: 'Worker' }, false],
])('%j sees that there are no invoices yet: %s', (viewer, expected) => {
  // invoice_method_id 1 points at the one invoice method among the records of listParts.
  const { sections } = listParts(viewer, { status: 'Booked', worker_id: 4, invoice_method_id: 1 })
  expect(sections.includes('Facturen')).toBe(expected)
})

// The reason "Sick" is set in both cases and only is_cancelled differs, so a leftover reason on
// hours that were worked must not be shown.
test.each([true, false])('the shift of who was ill says so, and earns nothing: %s', (is_cancelled) => {
  const shift_attributes = { is_cancelled, cancellation_reason: 'Sick' }
  const declaration = { id: 1, components: [], shift_attributes } as unknown as Declaration
  const { sections } = listParts({ type: 'Worker' }, { status: 'Declared', declarations: [declaration] })
  expect(screen.queryAllByText('Ziek')).toHaveLength(is_cancelled ? 1 : 0)
  expect(sections).toEqual(is_cancelled ? [] : ['Wat je per uur verdient'])
})

// A cancellation by "Auto" names no party; the title of the reason has to tell it instead.
test.each([
  ['Client', 'Klant'],
  ['Worker', 'Kandidaat'],
  ['Auto', undefined],
] as const)('a shift that was cancelled by %s says so', (by_user_type, party) => {
  const cancellation = { id: 1, by_user_type, reason: 'Cancelled' } as Shift['cancellation']
  listParts({ type: 'Worker' }, { status: 'Cancelled', worker_id: 4, cancellation })
  // textContent joins a label and its value without a space, hence "Geannuleerd doorKlant" in the
  // expectation.
  const text = document.body.textContent ?? ''
  expect(text).toContain(party ? `Geannuleerd door${party}` : 'Afgezegd')
  expect(text.includes('Geannuleerd door')).toBe(Boolean(party))
})

/**
 * The user at the client who cancelled. The cases compare id 8 with the writer of the comment.
 */
const karin = {
  id: 8,
  type: 'Client',
  email: 'karin@klant.example',
  first_name: 'Karin',
  last_name: 'Hofman',
} as const

// In the staff row the writer is 4 and the canceller 8, so the comment stands without a name under
// it. In the other two both are 8 and the quote has its author, yet the worker reads just "Klant"
// as the one who cancelled.
test.each([
  ['Staff', 4, 'Karin Hofman (Klant)', false],
  ['Client', 8, 'Karin Hofman (Klant)', true],
  ['Worker', 8, 'Klant', true],
] as const)(
  '%s read who at the client cancelled, and no words of it that %s wrote',
  (type, writer, by, isQuoted) => {
    // Both users have the same name and differ at most in id, so a comparison by name would
    // wrongly pass the staff case.
    const cancellation = {
      ...{ id: 1, by_user_type: 'Client', reason: 'Other', comments: 'Te duur' },
      by_user: karin,
      created_by_user: { ...karin, id: writer },
    } as unknown as Shift['cancellation']
    listParts({ type }, { status: 'Cancelled', cancellation })
    expect(document.body.textContent).toContain(`Geannuleerd door${by}`)
    // The parent of the blockquote holds the quote and, if the writer is known, one more element
    // for the author: two children or one.
    const quote = screen.getByText('Te duur').closest('blockquote')?.parentElement
    expect(quote?.children).toHaveLength(isQuoted ? 2 : 1)
  },
)

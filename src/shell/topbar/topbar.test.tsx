// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useSetAtom } from 'jotai'
import { type ReactNode, useEffect } from 'react'
import { expect, test, vi } from 'vitest'
import { toApiError } from '@/core/api/errors'
import { AuthContext, type Authentication } from '@/core/auth/context'
import type { User, UserType } from '@/core/auth/user'
import { LocaleProvider } from '@/core/i18n/locale'
import { toHref } from '@/core/router/location'
import { RoutesProvider } from '@/core/routes/RoutesProvider'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { createTestStore, type TestRecords } from '@/domain/store/testStore'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { GuardedFeedback } from '../guards/GuardedFeedback'
import { DovraniaNetworkError, getUnreachableMessage } from '../guards/networkError'
import { type PageAction, pageHeaderActionsState } from '../page/headerActions'
import { BreadcrumbProvider } from '../routes/BreadcrumbProvider'
import { AvatarMenu } from './AvatarMenu'
import { HelpButton } from './HelpButton'
import { QuickAddMenu } from './QuickAddMenu'
import { RequestShiftsButton } from './RequestShiftsButton'
import { TopBar } from './TopBar'
import { FrameToolsContext } from './tools'

/**
 * Dutch is the language at the start of these tests, so the menu first offers en and de. The cast
 * spares the fields that aren't needed here.
 */
const tenant = { id: 1, name: 'Vlot', locales: ['nl', 'en', 'de'] } as Tenant
const selected = { domain: null, tenant, refetch: async () => {} }

/**
 * Renders an element as a user of the given type, inside the providers that the bars read from.
 * The records fill the test store on top of an empty list of client contacts, which a test can
 * replace by giving its own. Without a device the default of renderInTheme applies; a width of 390
 * brings up the phone's bar.
 */
function renderFor(
  type: UserType,
  element: ReactNode,
  records: TestRecords = {},
  device?: { width: number },
) {
  const user = { id: 1, type, first_name: 'Anna', last_name: 'Vries' }
  const { wrapper: Store } = createTestStore({ clientContacts: [], ...records }, user)
  return renderInTheme(
    <LocaleProvider>
      <TenantContext value={selected}>
        <Store>
          <FeedbackProvider>{element}</FeedbackProvider>
        </Store>
      </TenantContext>
    </LocaleProvider>,
    device,
  )
}

/**
 * In the order of the document, so the trigger of an open menu comes before its entries.
 */
const listButtons = () => screen.getAllByRole('button').map(({ textContent }) => textContent)

test('the avatar menu offers the other languages, and workers no lock', async () => {
  renderFor('Worker', <AvatarMenu />)
  await userEvent.click(screen.getByRole('button', { name: '[label]' }))
  // The first button is the avatar itself, hence slice(1). The comparison covers the whole list,
  // so a lock entry for a worker would make it fail.
  expect(listButtons().slice(1)).toEqual([
    '[darkmode.enable]',
    '[sync.hard]',
    '[my-profile]',
    '[logout]',
    '[switch-locale.en]',
    '[switch-locale.de]',
  ])
  // Choosing an entry closes the menu, so it takes another click on the avatar to see the new
  // list.
  await userEvent.click(screen.getByRole('button', { name: /switch-locale.de/ }))
  await userEvent.click(screen.getByRole('button', { name: '[label]' }))
  // With German in use, the two places for languages now hold nl and en.
  expect(listButtons().slice(-2)).toEqual(['[switch-locale.nl]', '[switch-locale.en]'])
})

test('without a network, a logout says that it failed, and leaves the cause to the connection guard', async () => {
  const request = { url: '', method: 'POST', headers: new Headers(), responseType: 'json' } as const
  const user = { id: 1, type: 'Worker', first_name: 'Anna' } as User
  // Rejects with the API error that a lost network gives, so that the failure is told apart from a
  // refusal by the platform.
  const logout = vi.fn().mockRejectedValue(toApiError(new DovraniaNetworkError(request)))
  // This inner AuthContext is nearer to the menu than any from the test store, so the menu gets
  // the mocked logout.
  renderFor(
    'Worker',
    <AuthContext value={{ user, logout } as Partial<Authentication> as Authentication}>
      <GuardedFeedback>
        <AvatarMenu />
      </GuardedFeedback>
    </AuthContext>,
  )
  await userEvent.click(screen.getByRole('button', { name: '[label]' }))
  await userEvent.click(screen.getByRole('button', { name: '[logout]' }))
  expect(logout).toHaveBeenCalledOnce()
  // the guard's notice closes by itself
  await screen.findByText('[failed]')
  // The failure is told once, by the logout; a second message about the connection would repeat
  // it.
  expect(screen.queryByText(getUnreachableMessage())).toBeNull()
})

test.each([true, false])('placements can be added when some are made by hand: %s', (isManual) => {
  renderFor('Staff', <QuickAddMenu />, { placementTypes: [{ id: 1, allow_manual_placement: isManual }] })
  // Compares presence with the flag, so one line covers both cases: the entry is there for true
  // and absent for false.
  expect(screen.queryByRole('button', { name: '[placement]' }) !== null).toBe(isManual)
})

/**
 * Stands in for a page that announces its header actions. They are set in an effect, after the
 * first render, so the bar shows them from the next one on. The effect runs again when it gets a
 * new array.
 */
function WithActions({ actions, children }: { actions: PageAction[]; children: ReactNode }) {
  const setActions = useSetAtom(pageHeaderActionsState)
  useEffect(() => setActions({ default: actions }), [setActions, actions])
  return children
}

/**
 * The pages render nothing: only their place in the routes matters to the way back.
 */
const component = () => null
/**
 * The record route also covers what is below it, such as /start/12/part, and the group route has
 * no content of its own but redirects to its list.
 */
const routes = [
  { key: 'start', path: '/start', component },
  { key: 'record', path: '/start/:id', component, rendersSubPages: true },
  { key: 'group', path: '/group', component, redirectTo: '/group/list' },
  { key: 'list', path: '/group/list', component },
]

// The addresses are visited in order, and the last one is where the back button is pressed. With
// /start?filter=x before /start/12, the button returns to the list with its filter; with /else in
// between, the filter is lost and it leads to plain /start. Moving about within the record, to a
// part or another query, doesn't break the link with the list.
test.each([
  { where: 'a page with its own way back', visited: ['/start/12'], hasAction: true, leadsTo: '/own' },
  { where: 'a page below another', visited: ['/else', '/start/12'], hasAction: false, leadsTo: '/start' },
  {
    where: 'a page opened from a filtered list',
    visited: ['/start?filter=x', '/start/12'],
    hasAction: false,
    leadsTo: '/start?filter=x',
  },
  {
    where: 'a part of such a page',
    visited: ['/start?filter=x', '/start/12/', '/start/12/part', '/start/12/part?open=3'],
    hasAction: false,
    leadsTo: '/start?filter=x',
  },
  {
    where: 'the same page, come to from elsewhere',
    visited: ['/start?filter=x', '/else', '/start/12'],
    hasAction: false,
    leadsTo: '/start',
  },
  {
    where: 'a page below one that sends on to a list',
    visited: ['/group/list?filter=x', '/group/plan'],
    hasAction: false,
    leadsTo: '/group/list?filter=x',
  },
  { where: 'a top-level page', visited: ['/start'], hasAction: false, leadsTo: undefined },
])('on a phone $where leads back to $leadsTo', async ({ visited, hasAction, leadsTo }) => {
  // Its own uri differs from each parent in the table, so arriving at /own proves that the page's
  // action went before the breadcrumb.
  const back = { key: 'back', icon: 'arrow-left', title: 'Back', uri: '/own' } as const
  const { history } = renderFor(
    'Worker',
    <RoutesProvider routes={routes}>
      <BreadcrumbProvider>
        <WithActions actions={hasAction ? [back] : []}>
          <TopBar />
        </WithActions>
      </BreadcrumbProvider>
    </RoutesProvider>,
    {},
    { width: 390 },
  )
  // One act for each address lets the components render and run their effects between visits, as
  // they would for a real user.
  for (const address of visited) act(() => history.push(address))
  const button = screen.queryByRole('button', { name: hasAction ? 'Back' : '[go-back]' })
  if (button) await userEvent.click(button)
  // A top-level page has no button, which gives undefined and matches its row.
  expect(button ? toHref(history.location) : undefined).toBe(leadsTo)
})

test("on a phone a question of the page's header is gone with the page", async () => {
  const onAction = vi.fn()
  // A single action fits in the two places of a 390 pixel screen, so Delete is a button in the bar
  // and not an entry of the menu for the rest.
  const actions = [{ key: 'delete', title: 'Delete', confirmMessage: 'Sure?', onAction }]
  const { history } = renderFor(
    'Worker',
    <WithActions actions={actions}>
      <TopBar />
    </WithActions>,
    {},
    { width: 390 },
  )
  await userEvent.click(screen.getByRole('button', { name: 'Delete' }))
  screen.getByText('Sure?')
  // The question belongs to a wrapper keyed by pathname, so the new address mounts a fresh one
  // without it.
  await act(async () => history.push('/next'))
  expect(screen.queryByText('Sure?')).toBeNull()
  // Leaving the page counts as no answer: the action must not run.
  expect(onAction).not.toHaveBeenCalled()
})

// The number of pages is also the number of buttons expected: one with the route, none without it.
test.each([
  {
    roles: 'a role that gives them the page',
    pages: [{ key: 'create', path: '/aanvragen/:page', component }],
  },
  { roles: 'no such role', pages: [] },
])('a contact who awaits approval, with $roles, is offered what is there', ({ pages }) => {
  // The user stays the same in both cases, so only the routes make the difference.
  const user = { id: 1, type: 'Client', signup_state: 'PendingStaffValidation' } as User
  renderFor(
    'Client',
    <AuthContext value={{ user } as Authentication}>
      <RoutesProvider routes={pages}>
        <RequestShiftsButton />
      </RoutesProvider>
    </AuthContext>,
    { clientContacts: [{ id: 1, user_id: 1 }], locations: [] },
  )
  expect(screen.queryAllByRole('button', { name: '[request-shifts]' })).toHaveLength(pages.length)
})

test('help makes way for the page that a notification opens', async () => {
  const { history } = renderFor(
    'Worker',
    <FrameToolsContext value={{ FeedbackModal: () => 'Contact' }}>
      <HelpButton />
    </FrameToolsContext>,
  )
  // The modal is a component that returns the bare text Contact, enough to see whether it is
  // mounted.
  await userEvent.click(screen.getByRole('button', { name: '[feedback]' }))
  screen.getByText('Contact')
  // Only the pathname changes here; nothing calls the modal's onClose.
  act(() => history.push('/agenda'))
  expect(screen.queryByText('Contact')).toBeNull()
})

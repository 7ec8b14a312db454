// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { runCatchUp } from '@/core/actions/runningEdits'
import { setTenantUrlPrefix } from '@/core/api/url'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { ClientContact } from '@/domain/records/people'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { EditLocationRolesDialog } from './EditLocationRolesDialog'

/**
 * Draws contact 1 at location 2 with these roles as the stored ones; drawn again with others, it
 * plays a change from elsewhere.
 */
const draw = (...roles: ClientContactLocationRole[]) => (
  <EditLocationRolesDialog
    contact={{ id: 1, client_id: 7, user_id: 3, flags: {}, location_roles: { 2: roles } } as ClientContact}
    location={{ id: 2, name: 'Noord' }}
    onClose={() => {}}
  />
)

test('a change stands beside what a colleague saves meanwhile', async () => {
  const user = userEvent.setup()
  const { rerender } = renderInTheme(draw('Edit'))
  await user.click(screen.getByRole('switch', { name: /declaration-approval/ }))
  // The change is not saved yet. It is made again upon the new roles, which gives Edit,
  // FinancialContact and DeclarationApproval.
  rerender(draw('Edit', 'FinancialContact'))
  // These lookups throw when nothing matches, so they are the assertions.
  screen.getByRole('switch', { name: /declaration-approval/, checked: true })
  screen.getByRole('switch', { name: /financial-contact/, checked: true })
})

test('roles that are saved right after a dip in the connection undo nothing that a colleague has changed', async () => {
  const fetch = vi.fn(async () => Response.json({ data: [] }))
  vi.stubGlobal('fetch', fetch)
  setTenantUrlPrefix(1)
  const drawPage = (...roles: ClientContactLocationRole[]) => (
    <PageRouteProvider
      route={{ key: 'contacts', path: '/7', component: () => null }}
      match={{ url: '/7', params: {} }}
      resources={{}}
      refetch={async () => ({})}
    >
      {draw(...roles)}
    </PageRouteProvider>
  )
  const { rerender } = renderInTheme(drawPage('Edit', 'DeclarationApproval'))
  await userEvent.click(screen.getByRole('switch', { name: /financial-contact/ }))
  // Will hold the resolve function, so that the test decides when the catching up ends.
  let endSync = () => {}
  void runCatchUp(() => new Promise<void>((resolve) => (endSync = resolve)))
  await userEvent.click(screen.getByRole('button', { name: /save/ }))
  // The save has been clicked but still waits; meanwhile DeclarationApproval is taken away.
  rerender(drawPage('Edit'))
  endSync()
  await vi.waitFor(() => expect(fetch).toHaveBeenCalledOnce())
  const [, request] = fetch.mock.lastCall as unknown as [string, RequestInit]
  // Roles fixed at the moment of the click would still have DeclarationApproval among them, and
  // would give it back.
  expect(JSON.parse(String(request.body)).roles).toEqual(['Edit', 'FinancialContact'])
})

test('who only looks and yet approves hours is seen to, and can lose that', async () => {
  renderInTheme(draw('View', 'DeclarationApproval'))
  // This one is for editors as well, but is not held, so it is not offered.
  expect(screen.queryByRole('switch', { name: /primary-contact/ })).toBeNull()
  await userEvent.click(screen.getByRole('switch', { name: /declaration-approval/, checked: true }))
  // Once it is off there is no Edit and no such role, so the switch goes away.
  expect(screen.queryByRole('switch', { name: /declaration-approval/ })).toBeNull()
  // Only View is left, which differs from what is stored, so it can be saved.
  expect(screen.getByRole('button', { name: /save/ })).toHaveProperty('disabled', false)
})

// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test } from 'vitest'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { ClientContact } from '@/domain/records/people'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { EditLocationRolesDialog } from './EditLocationRolesDialog'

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
  rerender(draw('Edit', 'FinancialContact'))
  screen.getByRole('switch', { name: /declaration-approval/, checked: true })
  screen.getByRole('switch', { name: /financial-contact/, checked: true })
})

test('who only looks and yet approves hours is seen to, and can lose that', async () => {
  renderInTheme(draw('View', 'DeclarationApproval'))
  expect(screen.queryByRole('switch', { name: /primary-contact/ })).toBeNull()
  await userEvent.click(screen.getByRole('switch', { name: /declaration-approval/, checked: true }))
  expect(screen.queryByRole('switch', { name: /declaration-approval/ })).toBeNull()
  expect(screen.getByRole('button', { name: /save/ })).toHaveProperty('disabled', false)
})

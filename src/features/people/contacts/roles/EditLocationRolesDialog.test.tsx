// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { test } from 'vitest'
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

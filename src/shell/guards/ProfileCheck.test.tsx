// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import type { User, UserType } from '@/core/auth/user'
import { TenantContext } from '@/core/tenant/context'
import type { Tenant } from '@/core/tenant/tenant'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { ProfileCheck } from './ProfileCheck'

const tenant = { id: 1, name: 'Vlot' } as Tenant
/**
 * What ties a record to an account is user_id, not id: the user signed in below has id 7, so this
 * record is theirs and the next one belongs to account 8.
 */
const profile = { id: 3, user_id: 7 }
const profileOfOther = { id: 4, user_id: 8 }

// Staff get in even with a record of someone else, as no profile is asked of them; the other types
// need their own.
test.each<[UserType, typeof profile, isOpen: boolean]>([
  ['Worker', profile, true],
  ['Worker', profileOfOther, false],
  ['Client', profile, true],
  ['Client', profileOfOther, false],
  ['Staff', profileOfOther, true],
])('a %s with %j gets in: %s; who does not can log out', async (type, record, isOpen) => {
  // The same record goes into both lists, so the outcome hangs on the type and the user_id, not on
  // which list was filled.
  const { wrapper: Store } = createTestStore({
    workers: [record],
    clientContacts: [record],
    tenantSettings: [],
  })
  const logout = vi.fn(async () => true as const)
  renderInTheme(
    <Store>
      <AuthContext
        value={{ user: { id: 7, type } as User, logout } as Partial<Authentication> as Authentication}
      >
        <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
          <ProfileCheck>The portal</ProfileCheck>
        </TenantContext>
      </AuthContext>
    </Store>,
  )
  // queryByText gives null when nothing matches, where getByText would throw in the closed cases.
  expect(screen.queryByText('The portal') !== null).toBe(isOpen)
  if (!isOpen) await userEvent.click(screen.getByRole('button', { name: '[logout]' }))
  // One press has to be enough in the closed cases: the test answers no further question.
  expect(logout).toHaveBeenCalledTimes(isOpen ? 0 : 1)
})

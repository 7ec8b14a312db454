// @vitest-environment jsdom
import { fireEvent, screen, waitFor } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { getDraftKey, writeDraft } from '@/core/store/formDraft'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import { clickAt } from '@/ui/overlays/testClicks'
import ResetPassword from './ResetPassword'
import VerifyEmailPage from './VerifyEmailPage'

// The fetch stub, the tenant prefix and localStorage outlive a test: without this the draft of the
// first row would still be there for the second.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
  localStorage.clear()
})

// A row holds the page, the action in the auth context that would end the current session, and the
// name of the button that leads to it.
test.each([
  ['a new password', ResetPassword, 'logout', '[success.login]'],
  ['a confirmed address', VerifyEmailPage, 'verifyEmailAndLogin', '[login]'],
] as const)(
  '%s for another account costs nobody their unsent hours unasked',
  async (_, Page, action, name) => {
    vi.stubGlobal('fetch', async () => Response.json({}))
    // The 7 returns in the draft's key and in the tenant context, and the draft's userId 1 in the
    // signed-in user. If one of them differed, the draft would belong to somebody else.
    setTenantUrlPrefix(7)
    writeDraft(getDraftKey({ tenantId: 7, userId: 1, storageKey: 'declare' }), { comments: 'Late bus' })
    const leave = vi.fn(async () => true)
    // The first answer to the question is no; further down it becomes yes.
    const showDialog = vi.fn(async () => false)
    const user = { id: 1, email: 'daan@vlot.example' }
    // The computed key puts the spy under the action of the row, so both pages share the
    // assertions. The cast allows for a context with just these fields.
    const authentication = { user, state: 'Active', [action]: leave } as unknown as Authentication
    renderForUser(
      <Router history={createMemoryHistory('/')}>
        <TenantContext value={{ tenant: { id: 7 } } as SelectedTenant}>
          <FeedbackContext value={{ showDialog } as unknown as Feedback}>
            <AuthContext value={authentication}>
              <ReadCacheProvider>
                <Page email="noor@vlot.example" token="abc" secret="abc" />
              </ReadCacheProvider>
            </AuthContext>
          </FeedbackContext>
        </TenantContext>
      </Router>,
    )
    // The reset page shows its login button after a new password is sent, so the form goes first.
    // Its password fields get the same value, as a repeated password has to match.
    if (action === 'logout') {
      await screen.findByRole('button', { name: '[submit]' })
      for (const input of document.querySelectorAll('input[type=password]')) {
        fireEvent.change(input, { target: { value: 'zonnebloem' } })
      }
      fireEvent.click(screen.getByRole('button', { name: '[submit]' }))
    }
    const login = await screen.findByRole('button', { name })
    // long after the press that brought the button here
    clickAt(performance.now() + 1000, login)
    // Waiting for the question comes first: right after the click, the check that nobody left
    // would pass without proving anything.
    await waitFor(() => expect(showDialog).toHaveBeenCalledOnce())
    expect(leave).not.toHaveBeenCalled()

    // The same button again, now with consent: this shows that the answer held the action back,
    // and not a button that does nothing.
    showDialog.mockResolvedValue(true)
    clickAt(performance.now() + 3000, login)
    await waitFor(() => expect(leave).toHaveBeenCalledOnce())
  },
)

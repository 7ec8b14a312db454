// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { type Feedback, FeedbackContext } from '@/core/feedback/context'
import { useCoreScreens } from '@/core/screens/context'
import { getDraftKey, writeDraft } from '@/core/store/formDraft'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { StartErrorBoundary } from './StartErrorBoundary'
import { StartScreens } from './StartScreens'

function BrokenApp(): ReactNode {
  throw new Error('This record has no name')
}

function AppWithoutRecords() {
  const { FailureScreen } = useCoreScreens()
  return <FailureScreen title="No records" />
}

test.each([
  ['breaks', BrokenApp],
  ['gets no records', AppWithoutRecords],
])('when the app %s, its user can leave the device to somebody else', async (_, App) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const logout = vi.fn(async () => true)
  const showDialog = vi.fn(async () => true).mockResolvedValueOnce(false)
  writeDraft(getDraftKey({ tenantId: 1, userId: 7 }), { breaktime: 45 })
  renderInTheme(
    <AuthContext value={{ user: { id: 7 }, logout } as unknown as Authentication}>
      <TenantContext value={{ tenant: { id: 1 } } as SelectedTenant}>
        <FeedbackContext value={{ showDialog } as unknown as Feedback}>
          <StartScreens>
            <StartErrorBoundary>
              <App />
            </StartErrorBoundary>
          </StartScreens>
        </FeedbackContext>
      </TenantContext>
    </AuthContext>,
  )
  const leave = await screen.findByRole('button', { name: '[not-me]' })
  await userEvent.click(leave)
  // they would lose what they had filled in
  expect(logout).not.toHaveBeenCalled()
  await userEvent.click(leave)
  expect(logout).toHaveBeenCalledOnce()
})

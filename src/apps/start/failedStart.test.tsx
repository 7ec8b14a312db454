// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { useCoreScreens } from '@/core/screens/context'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { StartErrorBoundary } from './StartErrorBoundary'
import { StartScreens } from './StartScreens'

/**
 * Throws while rendering, so the failure reaches the error boundary and not a screen of the app
 * itself. The return type ReactNode lets it pass as a component although it never returns.
 */
function BrokenApp(): ReactNode {
  throw new Error('This record has no name')
}

/**
 * Draws the failure screen from context without throwing, which tests the override in StartScreens
 * apart from the boundary.
 */
function AppWithoutRecords() {
  const { FailureScreen } = useCoreScreens()
  return <FailureScreen title="No records" />
}

test.each([
  ['breaks', BrokenApp],
  ['gets no records', AppWithoutRecords],
])('when the app %s, its user can leave the device to somebody else', async (_, App) => {
  // React logs errors that a boundary catches; silencing the console keeps the expected one out of
  // the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const logout = vi.fn(async () => true)
  renderInTheme(
    <AuthContext value={{ user: { id: 7 }, logout } as unknown as Authentication}>
      <StartScreens>
        <StartErrorBoundary>
          <App />
        </StartErrorBoundary>
      </StartScreens>
    </AuthContext>,
  )
  await userEvent.click(await screen.findByRole('button', { name: '[not-me]' }))
  // what they had filled in waits for them
  expect(logout).toHaveBeenCalledExactlyOnceWith({ isOther: true })
})

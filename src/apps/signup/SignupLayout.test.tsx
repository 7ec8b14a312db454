// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { SignupFlow } from '@/domain/records/settings'
import { dropStrayPresses } from '@/ui/overlays/strayPresses'
import { clickAt } from '@/ui/overlays/testClicks'
import { SignupLayout } from './SignupLayout'
import { SignupFlowContext } from './signupFlowContext'

test('a double click on the submit button that ends on the way out signs nobody out', async () => {
  onTestFinished(dropStrayPresses())
  const logout = vi.fn(async () => true as const)
  const user = { id: 1, type: 'Worker', email: '', first_name: 'Noor', last_name: 'Bos' } as const
  const signupFlow = { user_type: 'Worker', display_options: {}, document_types: {} } as SignupFlow
  renderForUser(
    <AuthContext value={{ user, logout } as Partial<Authentication> as Authentication}>
      <SignupFlowContext value={{ user, signupFlow }}>
        <SignupLayout currentStep="basics">
          <button type="submit">Send</button>
        </SignupLayout>
      </SignupFlowContext>
    </AuthContext>,
  )
  const wayOut = screen.getByRole('button', { name: /logout/ })
  clickAt(5000, screen.getByText('Send'))
  clickAt(5150, wayOut, 2)
  expect(logout).not.toHaveBeenCalled()
  clickAt(9000, wayOut)
  await vi.waitFor(() => expect(logout).toHaveBeenCalledOnce())
})

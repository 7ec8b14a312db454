// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { SignupFlow } from '@/domain/records/settings'
import { SignupLayout } from './SignupLayout'
import { SignupFlowContext } from './signupFlowContext'

test('a double click on the submit button that ends on the way out signs nobody out', () => {
  const logout = vi.fn(async () => true as const)
  const user = { id: 1, type: 'Worker', email: '', first_name: 'Noor', last_name: 'Bos' } as const
  const signupFlow = { user_type: 'Worker', display_options: {}, document_types: {} } as SignupFlow
  renderForUser(
    <AuthContext value={{ user, logout } as Partial<Authentication> as Authentication}>
      <SignupFlowContext value={{ user, signupFlow }}>
        <SignupLayout currentStep="basics">{null}</SignupLayout>
      </SignupFlowContext>
    </AuthContext>,
  )
  const wayOut = screen.getByRole('button', { name: /logout/ })
  fireEvent.click(wayOut, { detail: 2 })
  expect(logout).not.toHaveBeenCalled()
  fireEvent.click(wayOut, { detail: 1 })
  expect(logout).toHaveBeenCalledOnce()
})

/*
 * Shows the form of the selected verification method, or the choice between methods while the auth
 * context has none selected, so a change of that selection is what switches the screen.
 */
import { useAuth } from '@/core/auth/context'
import { AuthLayout } from '../unlock/AuthLayout'
import { SelectVerificationMethod } from './SelectVerificationMethod'
import { VerificationCodeForm } from './VerificationCodeForm'

/** Completes a login that takes a second step. */
export default function VerificationPage() {
  const { selectedVerificationMethod: method } = useAuth()
  return (
    <AuthLayout>
      {method ? <VerificationCodeForm method={method} /> : <SelectVerificationMethod />}
    </AuthLayout>
  )
}

/*
 * Sets the forms of a user's own profile in page frames, one small component for each page, and
 * leaves the saving to the forms. The worker's forms get their record from useAuthenticatedWorker,
 * while the password and PIN pages take the user from useAuth and show an empty frame as long as
 * there is none. Three of the forms also get the profile's index, to go to once they are done.
 */
import { CompanyDetailsForm } from '@/blocks/profile/company/CompanyDetailsForm'
import { BiometricsSetup } from '@/blocks/profile/security/BiometricsSetup'
import { ChangePasswordForm } from '@/blocks/profile/security/ChangePasswordForm'
import { SetPinCodeForm } from '@/blocks/profile/security/SetPinCodeForm'
import { EditWorkerForm } from '@/blocks/worker-edit/EditWorkerForm'
import { WorkerPreferencesForm } from '@/blocks/worker-edit/WorkerPreferencesForm'
import { BiometricsMethod, useBiometrics } from '@/core/auth/biometrics'
import { useAuth } from '@/core/auth/context'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { commonRoutes } from '@/core/routes/commonRoutes'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { Page } from '@/shell/page/Page'
import { NotFoundPage } from '@/shell/routes/NotFoundPage'

const { index } = commonRoutes.myProfile

export function MyProfileEditPage() {
  return (
    <Page type="Content">
      <EditWorkerForm worker={useAuthenticatedWorker()} onSuccess={index} />
    </Page>
  )
}

export function PreferencesPage() {
  return (
    <Page type="Form">
      <WorkerPreferencesForm worker={useAuthenticatedWorker()} />
    </Page>
  )
}

export function ChangePasswordPage() {
  const { user } = useAuth()
  return <Page type="Form">{user && <ChangePasswordForm user={user} redirectTo={index} />}</Page>
}

export function PinCodePage() {
  const { user } = useAuth()
  return <Page type="Form">{user && <SetPinCodeForm user={user} />}</Page>
}

export function BiometricsPage() {
  const { availableMethod } = useBiometrics()
  const nameMethod = useEnumLabel(BiometricsMethod)
  // The hooks have to run before this return, as React needs the same calls at every render. Past
  // it the method is known, which the title and the icon need for their lookup.
  if (!availableMethod) return <NotFoundPage />
  return (
    <Page type="Form" title={nameMethod(availableMethod)} icon={BiometricsMethod.enum[availableMethod].icon}>
      <BiometricsSetup />
    </Page>
  )
}

export function CompanyDetailsPage() {
  return (
    <Page type="Form">
      <CompanyDetailsForm worker={useAuthenticatedWorker()} redirectTo={index} />
    </Page>
  )
}

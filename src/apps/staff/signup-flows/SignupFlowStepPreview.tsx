import { memo, useDeferredValue } from 'react'
import { AuthContext, useAuth } from '@/core/auth/context'
import { useDebouncedValue } from '@/domain/address/useDebouncedValue'
import type { SignupFlow } from '@/domain/records/settings'
import { SignupAccountStep } from '@/shell/sign-in/SignupAccountStep'
import { PublicPageFrame } from '@/shell/tenant/PublicPageFrame'
import { TenantThemeProvider } from '@/shell/tenant/TenantThemeProvider'
import { FormPreview } from '@/ui/forms/FormPreview'
import { useFormData } from '@/ui/forms/useFormData'
import { DocumentsStep } from '../../signup/documents/DocumentsStep'
import { SignupFlowContext } from '../../signup/signupFlowContext'
import { ClientBasicsStep } from '../../signup/steps/ClientBasicsStep'
import { LocationStep } from '../../signup/steps/LocationStep'
import { WorkerBasicsStep } from '../../signup/steps/WorkerBasicsStep'

type PreviewedStep = 'Account' | 'Basics' | 'Client' | 'Location' | 'Documents'

/** A step of the flow in the form, as those who sign up will see it. */
export const SignupFlowStepPreview = ({ step }: { step: PreviewedStep }) => (
  <FormPreview collapsible startCollapsed height="min(50rem, 80vh)">
    <TenantThemeProvider type="public">
      <FollowingStep step={step} />
    </TenantThemeProvider>
  </FormPreview>
)

/** Waits for a pause in the typing, as the step starts anew with every change. */
function FollowingStep({ step }: { step: PreviewedStep }) {
  const flow = useDebouncedValue(useFormData<SignupFlow>())
  return <Step step={step} flow={useDeferredValue(flow)} />
}

const Step = memo(function Step({ step, flow }: { step: PreviewedStep; flow: SignupFlow }) {
  const auth = useAuth()
  if (!auth.user) return null
  // not what only staff are asked
  const user = { ...auth.user, type: flow.user_type }
  // a list or a text that is still to be filled in is missing from the form
  const signupFlow = {
    ...flow,
    display_options: { ...flow.display_options },
    model_attributes: { ...flow.model_attributes },
  }
  return (
    <AuthContext value={{ ...auth, user, isStaff: false }}>
      <SignupFlowContext value={{ user, signupFlow }}>
        {/* the steps keep what they began with */}
        <PublicPageFrame key={JSON.stringify(flow)}>
          <StepScreen step={step} flow={signupFlow} />
        </PublicPageFrame>
      </SignupFlowContext>
    </AuthContext>
  )
})

function StepScreen({ step, flow }: { step: PreviewedStep; flow: SignupFlow }) {
  if (step === 'Account') return <SignupAccountStep flow={flow} preview />
  if (step === 'Basics') return flow.user_type === 'Worker' ? <WorkerBasicsStep /> : <ClientBasicsStep />
  if (step === 'Client') return <ClientBasicsStep />
  return step === 'Location' ? <LocationStep /> : <DocumentsStep />
}

import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { TranslatedDocument } from '@/domain/display/TranslatedDocument'
import type { TranslatedRichText } from '@/domain/records/templates'
import type { FormApi } from '@/ui/forms/engine/form'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { useIsFormPreview } from '@/ui/forms/FormPreview'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'
import { StepFrame } from './StepFrame'
import { listSignupSteps, type SignupStepKey } from './signupFlow'
import { useSignupFlowContext } from './signupFlowContext'

interface StepWindowProps {
  step: SignupStepKey
  intro: TranslatedRichText | null | undefined
  form: FormApi
  submitLabel: string
  children?: ReactNode
}

/** A step that asks for something. */
export function StepWindow({ step, intro, form, submitLabel, children }: StepWindowProps) {
  const title = useStepTitle(step)
  const isPreview = useIsFormPreview()
  const isSending = useAtomValue(form.atoms.isSubmittingAtom)
  return (
    <StepFrame>
      <PlainHeading element="h1" color="primary">
        {title}
      </PlainHeading>
      <BelowHeading>
        <TranslatedDocument text={intro} />
        {/* the next step comes by itself: what is typed meanwhile would be lost */}
        <Form form={form} formProps={{ inert: isSending }}>
          {children}
          <FormActions
            doNotShowErrorModal
            padding={0}
            submit={{ size: 'large', rightIcon: 'arrow-right', label: submitLabel, disabled: isPreview }}
          />
        </Form>
      </BelowHeading>
    </StepFrame>
  )
}

/** As the agency calls it, or else by its usual name. */
function useStepTitle(step: SignupStepKey): string {
  const { t, tt } = useI18n('signup.layout.steps')
  const { signupFlow } = useSignupFlowContext()
  const title = listSignupSteps(signupFlow).find(({ key }) => key === step)?.title
  return tt(title) || t(step)
}

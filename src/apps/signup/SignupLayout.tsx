import styled from '@emotion/styled'
import { type ReactNode, useRef } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { useChange } from '@/core/util/useChange'
import { useConfirmedLogout } from '@/shell/sign-in/useConfirmedLogout'
import { LinkBar } from '@/ui/buttons/LinkBar'
import { mobileMedia } from '@/ui/layout/breakpoints'
import { Box } from '@/ui/primitives/layout/Box'
import { BelowHeading } from '@/ui/primitives/text/headingLevel'
import { space } from '@/ui/theme/styles'
import { StepIndicatorPanel } from '@/ui/wizard/StepIndicatorPanel'
import { listSignupSteps, type SignupStepKey } from './signupFlow'
import { useSignupFlowContext } from './signupFlowContext'

interface SignupLayoutProps {
  currentStep: SignupStepKey
  children: ReactNode
}

/** The frame of the steps: how far the user is, and the way out. */
export function SignupLayout({ currentStep, children }: SignupLayoutProps) {
  const { t, tt } = useI18n('signup.layout')
  const { signupFlow } = useSignupFlowContext()
  const logout = useConfirmedLogout()
  const column = useRef<HTMLDivElement>(null)
  useChange(currentStep, () => {
    column.current?.focus({ preventScroll: true })
    column.current?.scrollIntoView({ block: 'start' })
  })
  const steps = listSignupSteps(signupFlow).map(({ key, title }) => ({
    key,
    label: tt(title) || t(`steps.${key}`),
  }))
  return (
    <Column ref={column} tabIndex={-1}>
      <Progress>
        {/* the title of the page is the step's */}
        <BelowHeading>
          <StepIndicatorPanel title={t('title')} steps={steps} currentStep={currentStep} />
        </BelowHeading>
      </Progress>
      {children}
      <Box padding={[0, 0, 4]}>
        <LinkBar links={[{ label: t('logout'), muted: true, onClick: logout }]} />
      </Box>
    </Column>
  )
}

const Column = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(4)};
  max-width: 100%;
  outline: none;
`

/** On a phone it lies over the lower edge of the band with the logo. */
const Progress = styled.div`
  ${mobileMedia} {
    margin: ${space(-3, 3, 0)};
  }
`

import { css, keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { Children, isValidElement, type ReactElement, type ReactNode, useRef, useState } from 'react'
import { lowMedia } from '../layout/breakpoints'
import { leavesTo } from '../layout/leaveAnimation'
import { useWayBack } from '../overlays/pageLeave'
import { ownProps } from '../theme/styles'
import { StepWizardContext, type WizardStepInfo } from './stepWizardContext'
import { WizardStepBar } from './WizardStepBar'

interface WizardStepProps extends WizardStepInfo {
  /** False for content that scrolls by itself. */
  scroll?: boolean
  children?: ReactNode
}

/** A step of the `StepWizard` right around it. */
export const WizardStep = ({ children }: WizardStepProps) => children

const isStep = (child: unknown): child is ReactElement<WizardStepProps> =>
  isValidElement<Partial<WizardStepProps>>(child) && Boolean(child.props.stepKey && child.props.title)

interface StepWizardProps {
  /** Its key; the first step when there is no such one. */
  currentStep?: string | null
  onSelectStep: (stepKey: string) => void
  /** `WizardStep` elements. */
  children?: ReactNode
}

/** Leads through steps, one at a time, under a bar that shows how far it is. */
export function StepWizard({ currentStep, onSelectStep, children }: StepWizardProps) {
  const steps = Children.toArray(children)
    .filter(isStep)
    .map(({ props }) => props)
  const currentIndex = Math.max(
    0,
    steps.findIndex(({ stepKey }) => stepKey === currentStep),
  )
  const step = steps[currentIndex]
  const { enterFrom, leaveVisibly, setDirection } = useStepMovement()

  function selectStep(index: number) {
    setDirection(index > currentIndex)
    onSelectStep(steps[index]!.stepKey)
  }

  const goTo = (index: number) => (steps[index] ? () => selectStep(index) : undefined)
  // out of the first step only: all that was chosen would be gone
  useWayBack(goTo(currentIndex - 1))
  if (!step) return null

  const context = {
    currentIndex,
    steps,
    gotoPreviousStep: goTo(currentIndex - 1),
    gotoNextStep: goTo(currentIndex + 1),
  }
  return (
    <StepWizardContext value={context}>
      <Column>
        <WizardStepBar steps={steps} currentIndex={currentIndex} onSelectStep={selectStep} />
        <Area>
          <Content
            key={step.stepKey}
            ref={leaveVisibly}
            role="group"
            aria-label={step.title}
            tabIndex={-1}
            enterFrom={enterFrom}
            scroll={step.scroll ?? true}
          >
            {step.children}
          </Content>
        </Area>
      </Column>
    </StepWizardContext>
  )
}

/** In pixels. */
const distance = 30
const milliseconds = 200

const leavesLeft = leavesTo({ opacity: 0, transform: `translateX(-${distance}px)` }, milliseconds)
const leavesRight = leavesTo({ opacity: 0, transform: `translateX(${distance}px)` }, milliseconds)

/** The old step and the new one move the same way, which depends on whether the user goes on or back. */
function useStepMovement() {
  const [isForward, setIsForward] = useState(false)
  // the old step leaves with what it was drawn with, before it was known where to
  const leavesForward = useRef<boolean>(undefined)
  const [leaveVisibly] = useState(() => (element: HTMLElement | null) => {
    // the button that led here went with the old step: the keyboard goes on in the new one
    const isFirst = leavesForward.current === undefined
    if (!isFirst && document.activeElement === document.body) element?.focus({ preventScroll: true })
    const [leaveLeft, leaveRight] = [leavesLeft(element), leavesRight(element)]
    return () => (leavesForward.current ? leaveRight() : leaveLeft())
  })
  function setDirection(forward: boolean) {
    leavesForward.current = forward
    setIsForward(forward)
  }
  return { enterFrom: isForward ? -distance : distance, leaveVisibly, setDirection }
}

const enter = keyframes`
  from {
    opacity: 0;
    transform: translateX(var(--enter-from));
  }
`

const Column = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  min-height: 0;
`

const Area = styled.div`
  position: relative;
  flex: 1 1 auto;
  min-height: 0;
  overflow: hidden;
`

const Content = styled('div', ownProps())<{ enterFrom: number; scroll: boolean }>`
  position: absolute;
  inset: 0;
  display: flex;
  flex-direction: column;
  overflow: hidden ${({ scroll }) => (scroll ? 'auto' : 'hidden')};
  outline: none;
  ${({ enterFrom }) => css`
    --enter-from: ${enterFrom}px;
    animation: ${enter} ${milliseconds}ms ease-out;
  `}

  /* content that scrolls by itself may be higher there */
  ${lowMedia} {
    overflow-y: auto;
  }
`

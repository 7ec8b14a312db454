// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { useState } from 'react'
import { expect, test } from 'vitest'
import { renderInTheme } from '../primitives/renderInTheme'
import { StepWizard, WizardStep } from './StepWizard'
import { useStepWizard } from './stepWizardContext'

const NextButton = () => (
  <button type="button" onClick={useStepWizard().gotoNextStep}>
    Next
  </button>
)

/**
 * No key is chosen at first, so `findIndex` gives -1, which `StepWizard` raises to 0: "Who" opens.
 */
function Wizard() {
  const [step, setStep] = useState<string>()
  return (
    <StepWizard currentStep={step} onSelectStep={setStep}>
      <WizardStep stepKey="who" title="Who">
        <NextButton />
      </WizardStep>
      <WizardStep stepKey="what" title="What">
        <input aria-label="Message" />
      </WizardStep>
    </StepWizard>
  )
}

test('the keyboard goes on in the next step, and only passed steps lead back', () => {
  renderInTheme(<Wizard />)
  // The first step leaves the focus alone, since no direction has been set yet.
  expect(document.activeElement).toBe(document.body)
  const isOpen = (name: string) => !screen.getByRole<HTMLButtonElement>('button', { name }).disabled
  expect([isOpen('1. Who'), isOpen('2. What')]).toEqual([true, false])
  const next = screen.getByRole('button', { name: 'Next' })
  // `fireEvent.click` moves no focus, so the button takes it by hand. It then goes away with its
  // step, the focus falls to the body, and the new step's ref picks it up from there.
  next.focus()
  fireEvent.click(next)
  expect(document.activeElement).toBe(screen.getByRole('group', { name: 'What' }))
  fireEvent.click(screen.getByRole('button', { name: '1. Who' }))
  expect(screen.getByRole('group', { name: 'Who' })).toBeTruthy()
})

test('the way back leads to the step before, and from the first one out of the wizard', () => {
  const { history } = renderInTheme(<Wizard />)
  // Adds an entry above "/start", so that there is a page to go back to once the wizard is left.
  act(() => history.push('/wizard'))
  fireEvent.click(screen.getByRole('button', { name: 'Next' }))
  // From "What" at index 1, going back selects index 0 and the path stays.
  act(() => history.go(-1))
  expect(screen.getByRole('group', { name: 'Who' })).toBeTruthy()
  expect(history.location.pathname).toBe('/wizard')
  act(() => history.go(-1))
  expect(history.location.pathname).toBe('/start')
})

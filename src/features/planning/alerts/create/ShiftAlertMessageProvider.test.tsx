// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { atom, useSetAtom } from 'jotai'
import { beforeEach, expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import { Form } from '@/ui/forms/Form'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TranslatableField } from '@/ui/inputs/translations/TranslatableField'
import { type ShiftAlertCandidates, ShiftAlertCandidatesContext } from './alertCandidates'
import { useShiftAlertMessage } from './alertMessage'
import { ShiftAlertWizardContext } from './alertWizard'
import { ShiftAlertMessageProvider } from './ShiftAlertMessageProvider'

/**
 * The ids double as days: shift 3 falls on 2026-03-03 and shift 4 on 2026-03-04, so the date in
 * the text tells which shift it was written for.
 */
const shifts = [3, 4].map((id) => buildShift({ id, date: `2026-03-0${id}` }))
/**
 * Shift 3 is chosen at the start. Making new atoms for each case keeps a selection from leaking
 * into the next one.
 */
const createAtoms = () => ({ selectedShiftIds: atom([3]), selectedWorkerIds: atom<number[]>([]) })

let atoms: ReturnType<typeof createAtoms>
beforeEach(() => {
  atoms = createAtoms()
})

/**
 * Stands in for the message step. Its buttons are named after the number of ids they select: '0'
 * chooses nothing and '1' chooses shift 4.
 */
function Message() {
  const select = useSetAtom(atoms.selectedShiftIds)
  return (
    <Form form={useShiftAlertMessage().form}>
      <TranslatableField name="message">
        <TextArea />
      </TranslatableField>
      {[[], [4]].map((ids) => (
        <button key={ids.length} type="button" onClick={() => select(ids)}>
          {ids.length}
        </button>
      ))}
    </Form>
  )
}

// In the first case the proposed sentence is still in the text and gets replaced, while the
// addition stays. In the second it is gone, so there is nothing to replace.
test.each([
  ['only added to', (proposal: string) => `${proposal} Bel ons!`, /op woensdag 4 maart 2026.*\? Bel ons!$/],
  ['written anew', () => 'Wie helpt ons?', /^Wie helpt ons\?$/],
])('a call that was %s keeps what was typed when other shifts are chosen, and no old dates', (...given) => {
  // The first element only fills in the test's title.
  const [, write, expected] = given
  renderForUser(
    <ShiftAlertWizardContext
      value={{ shifts, hiddenCount: 0, atoms, currentStep: 'message', setCurrentStep: () => {} }}
    >
      <ShiftAlertCandidatesContext value={{ workers: [] } as unknown as ShiftAlertCandidates}>
        <ShiftAlertMessageProvider>
          <Message />
        </ShiftAlertMessageProvider>
      </ShiftAlertCandidatesContext>
    </ShiftAlertWizardContext>,
    { workers: [], pools: [], locations: [], clients: [] },
  )
  // The clicks below go from shift 3 to none and then to shift 4. The empty choice must not
  // replace the remembered sentence, or the one about 3 March could no longer be found in the
  // text.
  const [input] = screen.getAllByRole<HTMLInputElement>('textbox')
  expect(input?.value).toContain('3 maart')
  fireEvent.change(input!, { target: { value: write(input!.value) } })
  for (const name of ['0', '1']) fireEvent.click(screen.getByRole('button', { name }))
  expect(input?.value).toMatch(expected)
})

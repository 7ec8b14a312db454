// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { atom } from 'jotai'
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { renderForUser } from '@/domain/display/testSurroundings'
import { useForm } from '@/ui/forms/engine/useForm'
import { type ShiftAlertCandidates, ShiftAlertCandidatesContext } from './alertCandidates'
import { ShiftAlertMessageContext } from './alertMessage'
import { ShiftAlertWizardContext } from './alertWizard'
import { MissingRecipients } from './MissingRecipients'
import { ShiftAlertMessageStep } from './ShiftAlertMessageStep'

/**
 * The names carry the id, so a text about Anna2 can only be about worker 2.
 */
const workers = [1, 2, 3].map((id) => ({ id, user: { first_name: `Anna${id}` } }))

/**
 * Renders content with a wizard that holds just the selection, and with candidates that are the
 * listed workers. The filtered and unfiltered lists are the same here, so an empty one means that
 * nobody was found at all.
 */
function show(content: ReactNode, selected: number[], listed: number[], isFindingWorkers = false) {
  const found = workers.filter(({ id }) => listed.includes(id))
  const candidates = { workers: found, unfilteredWorkers: found, isFindingWorkers }
  const wizard = { atoms: { selectedWorkerIds: atom(selected) } }
  return renderForUser(
    <ShiftAlertWizardContext value={wizard as never}>
      <ShiftAlertCandidatesContext value={candidates as unknown as ShiftAlertCandidates}>
        {content}
      </ShiftAlertCandidatesContext>
    </ShiftAlertWizardContext>,
    { workers },
  )
}

// Each row gives the selected ids, the listed ids, whether the search is still going on, and the
// whole text expected. One missing worker is named and two are counted. In the last row both are
// off the list, but nothing is said because the search has found nobody yet.
test.each([
  ['everyone is listed', [1, 2], [1, 2, 3], false, ''],
  [
    'one has left the list',
    [1, 2],
    [1, 3],
    false,
    'Anna2 staat niet meer in de lijst en krijgt geen oproep.',
  ],
  [
    'two have left the list',
    [1, 2],
    [3],
    false,
    '2 gekozen kandidaten staan niet meer in de lijst en krijgen geen oproep.',
  ],
  ['nobody was found yet', [1, 2], [], true, ''],
])('of the selected workers, %s', (_, selected, listed, isFindingWorkers, text) => {
  const { container } = show(<MissingRecipients />, selected, listed, isFindingWorkers)
  expect(container.textContent).toBe(text)
})

/**
 * Stands in for the provider of the message: the real step gets a form whose submit fails with the
 * given error, and a button to submit it.
 */
function FailingCall({ error }: { error: Error }) {
  const form = useForm({ onSubmit: () => Promise.reject(error) })
  return (
    <ShiftAlertMessageContext value={{ form: form as never, shifts: [], workers: [], isCalling: false }}>
      <ShiftAlertMessageStep />
      <button type="button" onClick={() => form.handleSubmit()}>
        Bel
      </button>
    </ShiftAlertMessageContext>
  )
}

test.each([
  [new Error('Geweigerd'), 1],
  // the call may be why she left the list
  [new UnansweredWrite('Geen antwoord', undefined, {}), 0],
])('after the failure "%s" it is said %i times that she gets no call', async (error, count) => {
  // Worker 1 is selected but only 2 is listed, so she is missing from the start in both cases;
  // what differs is the error alone.
  show(<FailingCall error={error} />, [1], [2])
  fireEvent.click(screen.getByText('Bel'))
  // Waits for the failure to be on screen first: a count taken before that would say nothing about
  // what the error changes.
  await screen.findByText(error.message)
  expect(screen.queryAllByText(/Anna1 .* krijgt geen oproep/)).toHaveLength(count)
})

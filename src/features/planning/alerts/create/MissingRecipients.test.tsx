// @vitest-environment jsdom
import { atom } from 'jotai'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import { type ShiftAlertCandidates, ShiftAlertCandidatesContext } from './alertCandidates'
import { ShiftAlertWizardContext } from './alertWizard'
import { MissingRecipients } from './MissingRecipients'

const workers = [1, 2, 3].map((id) => ({ id, user: { first_name: `Anna${id}` } }))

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
  const found = workers.filter(({ id }) => listed.includes(id))
  const candidates = { workers: found, unfilteredWorkers: found, isFindingWorkers }
  const wizard = { atoms: { selectedWorkerIds: atom(selected) } }
  const { container } = renderForUser(
    <ShiftAlertWizardContext value={wizard as never}>
      <ShiftAlertCandidatesContext value={candidates as unknown as ShiftAlertCandidates}>
        <MissingRecipients />
      </ShiftAlertCandidatesContext>
    </ShiftAlertWizardContext>,
    { workers },
  )
  expect(container.textContent).toBe(text)
})

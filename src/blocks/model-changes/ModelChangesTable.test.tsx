// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { ModelChange } from '@/domain/records/messages'
import { ModelChangesTable } from './ModelChangesTable'

// The four changes follow the order in which a name is chosen: the method, then `paid_at`, then
// the class of the action, then the general text. The second also has an action class, which must
// lose to `paid_at`.
test('a change is named by what it did, or else by the action that made it', () => {
  const changes = [
    { method: 'Create', changes: {}, action_log: { action_class: 'App\\Actions\\CreateShiftBatch' } },
    { changes: { paid_at: [null, '2026-03-01'] }, action_log: { action_class: 'App\\Actions\\PayInvoices' } },
    { changes: { location_id: [1, 2] }, action_log: { action_class: 'App\\Actions\\Shifts\\MoveShifts' } },
    { changes: { location_id: [2, 3] }, action_log: null, by_user_id: 8, by_user: null },
  ].map(
    (change, index) =>
      ({
        id: index + 1,
        changed_at: '2026-03-01 09:00:00',
        method: 'Update',
        ...change,
      }) as unknown as ModelChange,
  )
  renderForUser(<ModelChangesTable model={{ id: 1 }} changes={changes} only={[]} />)
  // The second cell of a row holds the action. The header row has no `td`, so it yields undefined
  // and is sliced off below.
  const names = screen.getAllByRole('row').map((row) => row.querySelectorAll('td')[1]?.textContent)
  expect(names.slice(1)).toEqual(['Aangemaakt', 'Betaald', 'MoveShifts', 'Gewijzigd'])
  // only of the last one somebody is known, who has been deleted since
  expect(screen.getAllByText('[deleted-user]')).toHaveLength(1)
})

test('columns have the names of the agency’s own attributes, and never the key of a text that is missing', () => {
  const changes = [
    {
      ...{ id: 1, method: 'Update', changed_at: '2026-06-01 10:00:00' },
      changes: { custom_bring: ['Shoes', 'Coat'], invented_later: [1, 2] },
    },
  ] as unknown as ModelChange[]
  // The configuration is found by `$model`, so the model above and the entry here must both say
  // `Shift`.
  renderForUser(<ModelChangesTable model={{ id: 5, $model: 'Shift' }} changes={changes} />, {
    attributeConfigurations: [
      {
        id: 1,
        model: 'Shift',
        model_attributes: [{ type: 'text', name: 'custom_bring', label: { nl: 'Meenemen' } }],
      },
    ],
  })
  const names = screen.getAllByRole('columnheader').map(({ textContent }) => textContent)
  // The first two headers are the author and the action. The others are sorted by the name that is
  // shown: by key `custom_bring` would come first, but as `Meenemen` it follows `invented_later`.
  expect(names.slice(2)).toEqual(['invented_later', 'Meenemen'])
})

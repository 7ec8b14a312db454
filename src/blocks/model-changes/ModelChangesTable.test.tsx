// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { ModelChange } from '@/domain/records/messages'
import { ModelChangesTable } from './ModelChangesTable'

test('a change is named by what it did, or else by the action that made it', () => {
  const changes = [
    { method: 'Create', changes: {}, action_log: { action_class: 'App\\Actions\\CreateShiftBatch' } },
    { changes: { paid_at: [null, '2026-03-01'] }, action_log: { action_class: 'App\\Actions\\PayInvoices' } },
    { changes: { location_id: [1, 2] }, action_log: { action_class: 'App\\Actions\\Shifts\\MoveShifts' } },
    { changes: { location_id: [2, 3] }, action_log: null },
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
  const names = screen.getAllByRole('row').map((row) => row.querySelectorAll('td')[1]?.textContent)
  expect(names.slice(1)).toEqual(['Aangemaakt', 'Betaald', 'MoveShifts', 'Gewijzigd'])
})

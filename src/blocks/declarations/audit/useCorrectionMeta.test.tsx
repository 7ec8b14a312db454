// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import { compareForWorker } from '@/domain/declarations/corrections'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { Declaration } from '@/domain/records/shifts'
import { AuditAsWorkerRow } from './AuditAsWorkerRow'
import { useCorrectionMeta } from './useCorrectionMeta'

/**
 * Builds one declaration of the same night shift, 21:00 to 08:00, on call from 23:00 until the
 * given time. An id above 1 makes it a correction that waits for the worker. Each pair in `calls`
 * is a start and end on 7 March, so calls before midnight can't be written with it.
 */
const declareNight = (id: number, onCallUntil: string, calls: [string, string][]): Declaration => ({
  ...{
    id,
    shift_id: 1,
    worker_id: 5,
    client_id: 7,
    is_correction: id > 1,
    is_disputed: false,
    components: [],
  },
  approval_required_from_user_type: id > 1 ? 'Worker' : null,
  shift_attributes: {
    ...{ starts_at: '2026-03-06 21:00:00', ends_at: '2026-03-07 08:00:00', hours_breaktime: 0 },
    ...{ on_call_starts_at: '2026-03-06 23:00:00', on_call_ends_at: `2026-03-07 ${onCallUntil}:00` },
    on_call_active_periods: calls.map(([from, until]) => ({
      starts_at: `2026-03-07 ${from}:00`,
      ends_at: `2026-03-07 ${until}:00`,
    })),
    is_cancelled: false,
  },
})

function Changes({ declarations }: { declarations: Declaration[] }) {
  // The `true` says that the shift is one with on-call hours; without it no on-call window or
  // calls would be listed.
  const meta = useCorrectionMeta(compareForWorker(declarations, null), true)
  return meta.map(({ key, color, label }) => (
    <li key={key} data-color={color}>
      {label}
    </li>
  ))
}

test('a worker sees which calls of the night a client has taken away or added', () => {
  const declared = declareNight(1, '07:00', [
    ['02:00', '03:00'],
    ['04:00', '05:00'],
  ])
  const corrected = declareNight(2, '06:30', [
    ['04:00', '05:00'],
    ['06:00', '06:15'],
  ])
  renderForUser(<Changes declarations={[declared, corrected]} />)
  // Items that are the same in both declarations get no colour, such as the shift's own times and
  // the call from 04:00, so the filter leaves only what changed.
  const changed = screen.getAllByRole('listitem').filter(({ dataset }) => dataset.color === 'primary')
  // The order is that of the hook: the on-call window, the calls of the correction, then the calls
  // taken away. That is why 02:00 comes last although it is the earliest.
  expect(changed.map(({ textContent }) => textContent)).toEqual([
    '23:00 - 06:30 (23:00 - 07:00)',
    '06:00 - 06:15',
    '02:00 - 03:00',
  ])
})

test('a worker reads that their hours were taken for not worked, in place of times that no longer count', () => {
  const declared = declareNight(1, '07:00', [['02:00', '03:00']])
  // The attributes are taken apart to cancel the shift while its times, on-call hours and call
  // stay filled in. The list below has to leave those out by itself.
  const { shift_attributes, ...corrected } = declareNight(2, '07:00', [['02:00', '03:00']])
  const missed = { ...shift_attributes, is_cancelled: true, cancellation_reason: 'Other' as const }
  renderForUser(<Changes declarations={[declared, { ...corrected, shift_attributes: missed }]} />)
  expect(screen.getAllByRole('listitem').map(({ textContent }) => textContent)).toEqual([
    '[not-worked] (21:00 - 08:00)',
    'Andere reden',
  ])
})

test('a worker sees that an expense was taken back which can’t be declared any more', () => {
  const travel = {
    id: 3,
    type: 'TravelExpenses',
    title: 'Reiskosten',
    expense_settings: { expense_type: 'Amount' },
  }
  // The second declaration carries -6.44 against the 6.44 of the first, so the change shown is the
  // full amount taken back.
  const declarations = [declareNight(1, '07:00', []), declareNight(2, '07:00', [])].map((one, index) => ({
    ...one,
    components: [{ cost_component_id: 3, vat_rate: 'High', quantity: 1, amount: index ? -6.44 : 6.44 }],
  }))
  // With no declarable expenses on the shift, the expense can be named only from the cost
  // components passed to the render.
  const shift = { id: 1, date: '2026-03-06', declarations, declaration_settings: { declarable_expenses: [] } }
  renderForUser(
    <AuditAsWorkerRow
      shift={shift as unknown as ApprovableShift}
      onSubmitted={() => {}}
      onOutdated={() => {}}
    />,
    { costComponents: [travel] },
  )
  expect(screen.getByText('€ -6,44')).toBeTruthy()
})

// @vitest-environment jsdom
import { act } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { FormApi } from '@/ui/forms/engine/form'
import type { AuditFormData } from './auditForm'
import { type AuditFormOptions, useAuditForm } from './useAuditForm'

/**
 * Mock factories are hoisted above ordinary declarations, so the function they share has to be
 * hoisted with them.
 */
const send = vi.hoisted(() => vi.fn())
vi.mock('@/core/actions/useServerAction', () => ({ useServerAction: () => send }))
// Lies between the two dates below: shift 0 is older than what the store holds, shift 1 isn't.
vi.mock('@/ui/calendar/useShiftSyncCutoffDate', () => ({
  useShiftSyncCutoffDate: () => new Date('2026-03-01'),
}))

/**
 * Each render adds its form; the last one is current.
 */
const forms: FormApi<AuditFormData>[] = []

function Probe(options: Pick<AuditFormOptions, 'shifts' | 'onRefused'>) {
  forms.push(useAuditForm({ ...options, onChanged() {}, onDropped() {}, onComplete() {} }))
  return null
}

test('of older work, which the store doesn’t hold, nobody knows whether a correction was saved once its answer was lost', async () => {
  const shifts = ['2026-02-06', '2026-03-06'].map((date, id) => {
    const shift_attributes = { starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00` }
    return { id, date, declarations: [{ id, shift_attributes, components: [] }] } as unknown
  }) as ApprovableShift[]
  const onRefused = vi.fn()
  renderForUser(<Probe shifts={shifts} onRefused={onRefused} />, { costComponents: [] })
  const form = forms.at(-1)
  act(() => form?.register(['shifts.0.action', 'shifts.1.action'], ['Reject', 'Reject']))
  const refused = new Error('Intussen al goedgekeurd')
  // After the plain refusal both corrections are reported. The unanswered write marks both ids,
  // but shift 1 is recent enough to be reported anyway, so only shift 0 drops out. The mark
  // outlives that attempt: the third error is a plain refusal again, yet shift 0 stays out.
  for (const error of [refused, new UnansweredWrite('Geen antwoord', undefined, {}), refused]) {
    send.mockRejectedValueOnce(error)
    await act(async () => form?.handleSubmit())
  }
  // Of each call only the ids are kept, one list per failed submit.
  const told = onRefused.mock.calls.map(([corrected]) => corrected.map(({ id }: ApprovableShift) => id))
  expect(told).toEqual([[0, 1], [1], [1]])
})

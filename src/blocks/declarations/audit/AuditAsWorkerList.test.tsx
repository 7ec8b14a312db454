// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react'
import { type ComponentProps, Fragment, type ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import { AuditAsWorkerList } from './AuditAsWorkerList'
import type { AuditAsWorkerRow } from './AuditAsWorkerRow'

vi.mock('./AuditRows', () => ({
  AuditRows: ({ rows }: { rows: { key: string | number; render: () => ReactNode }[] }) =>
    rows.map(({ key, render }) => <Fragment key={key}>{render()}</Fragment>),
}))
// Shows the answer that the list hands down, or "asked" without one. A click reports a rejection
// directly, with no server action in between.
vi.mock('./AuditAsWorkerRow', () => ({
  AuditAsWorkerRow: ({ shift, answer, onSubmitted }: ComponentProps<typeof AuditAsWorkerRow>) => (
    <button type="button" onClick={() => onSubmitted(shift, 'Reject')}>
      {answer ?? 'asked'}
    </button>
  ),
}))

test('hours that are corrected once more ask for another answer', () => {
  // Takes the declaration ids; the shift ids follow from the position. `correct(11, 12)` gives
  // shift 1 with declaration 11 and shift 2 with declaration 12.
  const correct = (...declarations: number[]) =>
    declarations.map((id, index) => ({ id: index + 1, declarations: [{ id }] }) as ApprovableShift)
  const readAnswers = () => screen.getAllByRole('button').map(({ textContent }) => textContent)
  const { rerender } = render(<AuditAsWorkerList shifts={correct(11, 12)} onChanged={() => {}} />)
  fireEvent.click(screen.getAllByRole('button')[0]!)
  expect(readAnswers()).toEqual(['Reject', 'asked'])
  // Shift 1 stays the same shift but now has declaration 13, so the answer kept for 11 no longer
  // applies to it.
  rerender(<AuditAsWorkerList shifts={correct(13, 12)} onChanged={() => {}} />)
  expect(readAnswers()).toEqual(['asked', 'asked'])
})

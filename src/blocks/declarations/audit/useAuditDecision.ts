import { useMemo } from 'react'
import type { AuditAction } from '@/domain/actions/declarationAudit'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import { buildCorrectionValues, type CorrectionValues } from '@/domain/declarations/corrections'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { isCorrected } from './auditForm'
import { useResetCorrection } from './useResetCorrection'

/** What is decided about one shift, which stands in the form under `name`. */
export function useAuditDecision(name: string, shift: ApprovableShift) {
  // a shift that has joined the group shows before the form holds its row
  const [heldAction, setAction] = useFieldValue<AuditAction | undefined>(`${name}.action`)
  const action = heldAction ?? 'Approve'
  const [skippedAction, setSkippedAction] = useFieldValue<AuditAction | undefined>(
    `${name}.action_before_skipping`,
  )
  const declared = useMemo(
    () => buildCorrectionValues(shift.declarations, shift.declaration_settings),
    [shift],
  )
  const edited = useFormData<CorrectionValues>(`${name}.correction`)
  const resetCorrection = useResetCorrection(`${name}.correction`)
  const isSkipped = action === 'Ignore'
  const isApplied = (isSkipped ? skippedAction : action) === 'Reject'

  return {
    action,
    isSkipped,
    declared,
    edited,
    // what was edited but not applied isn't sent
    shown: isApplied ? edited : declared,
    holdsUnappliedCorrection: heldAction === 'Approve' && isCorrected(edited, declared),
    toggleSkipped() {
      setSkippedAction(isSkipped ? undefined : action)
      setAction(isSkipped ? (skippedAction ?? 'Approve') : 'Ignore')
    },
    applyCorrection: () => setAction('Reject'),
    resetCorrection() {
      resetCorrection(edited, declared)
      setAction('Approve')
    },
    /** Else the worker would be asked to agree with what they declared. */
    dropEmptyCorrection() {
      if (isApplied && !isCorrected(edited, declared)) setAction('Approve')
    },
  }
}

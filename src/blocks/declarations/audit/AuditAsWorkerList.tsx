/*
 * Shows corrected shifts as rows and remembers the answers given since it was mounted. A row
 * reports its answer upwards, where it is stored under the id of the shift's newest declaration,
 * and the next render hands it back to that row. Once no shift is left without an answer, a
 * thank-you row is added at the end.
 */
import { type ReactNode, useCallback, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { type ApprovableShift, getNewestDeclaration } from '@/domain/declarations/approvableShifts'
import type { RecordId } from '@/domain/records/values'
import { Callout } from '@/ui/primitives/notices/Callout'
import { AuditAsWorkerRow } from './AuditAsWorkerRow'
import { AuditRows } from './AuditRows'
import type { AuditAnswer } from './auditAnswer'

interface AuditAsWorkerListProps {
  shifts: readonly ApprovableShift[]
  /** Something of a shift has changed, or may have. */
  onChanged: () => void
  /** Above the shifts. */
  children?: ReactNode
}

/** A later correction of the same shift asks for an answer of its own. */
const getCorrectionId = (shift: ApprovableShift): RecordId | undefined => getNewestDeclaration(shift)?.id

/** Corrections that a worker agrees with or not, one by one. */
export function AuditAsWorkerList({ shifts, onChanged, children }: AuditAsWorkerListProps) {
  const { t } = useI18n('modules.declarations.audit.as-worker')
  // Keyed by correction, not by shift. If declaration 11 was answered and 13 becomes the newest of
  // that shift, the lookup for 13 finds nothing and the row asks again.
  const [answers, setAnswers] = useState<ReadonlyMap<RecordId | undefined, AuditAnswer>>(new Map())
  // Copying the current map gives React a new object to notice, and starting from `current` keeps
  // both of two answers that arrive shortly after each other.
  const handleSubmitted = useCallback(
    (shift: ApprovableShift, answer: AuditAnswer) =>
      setAnswers((current) => new Map(current).set(getCorrectionId(shift), answer)),
    [],
  )
  // Also true for an empty list, which then shows the thank-you row right below the header.
  const isDone = shifts.every((shift) => answers.has(getCorrectionId(shift)))
  return (
    <AuditRows
      rows={[
        { key: 'header', render: () => children },
        ...shifts.map((shift) => ({
          key: shift.id,
          // The row's key is the shift, so the row stays mounted when a newer correction takes its
          // answer away.
          render: () => (
            <AuditAsWorkerRow
              shift={shift}
              answer={answers.get(getCorrectionId(shift))}
              onSubmitted={handleSubmitted}
              onOutdated={onChanged}
            />
          ),
        })),
        ...(isDone
          ? [
              {
                key: 'thank-you',
                render: () => <Callout variant="success" icon="check-circle" message={t('thank-you')} />,
              },
            ]
          : []),
      ]}
    />
  )
}

import { type ReactNode, useCallback, useState } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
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

/** Corrections that a worker agrees with or not, one by one. */
export function AuditAsWorkerList({ shifts, onChanged, children }: AuditAsWorkerListProps) {
  const { t } = useI18n('modules.declarations.audit.as-worker')
  const [answers, setAnswers] = useState<ReadonlyMap<RecordId, AuditAnswer>>(new Map())
  const handleSubmitted = useCallback(
    ({ id }: ApprovableShift, answer: AuditAnswer) =>
      setAnswers((current) => new Map(current).set(id, answer)),
    [],
  )
  const isDone = shifts.every(({ id }) => answers.has(id))
  return (
    <AuditRows
      rows={[
        { key: 'header', render: () => children },
        ...shifts.map((shift) => ({
          key: shift.id,
          render: () => (
            <AuditAsWorkerRow
              shift={shift}
              answer={answers.get(shift.id)}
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

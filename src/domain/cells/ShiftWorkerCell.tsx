/*
 * Shows one label for a shift: the worker's name if the store has the worker, otherwise the
 * status. Icon and color follow the status in both cases, and the label links to the worker's page
 * where useLabelTarget gives one.
 */
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useSyncModel } from '@/core/store/readers'
import { ShiftStatus } from '@/domain/enums/shifts'
import { LabelLink } from '@/domain/labels/LabelLink'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import { useLabelTarget } from '@/domain/labels/recordPage'
import type { Shift } from '@/domain/records/shifts'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLabel } from '@/ui/primitives/IconLabel'

/** Who is booked on a shift; without anyone how the shift stands. */
export function ShiftWorkerCell({ row: shift }: { row: Pick<Shift, 'worker_id' | 'status'> }) {
  // Also without a result when the id is set but the store lacks that worker; the cell then falls
  // back to the status.
  const worker = useSyncModel('workers', shift.worker_id)
  const nameOfWorker = useNameOfWorker()
  const page = useLabelTarget('workers', worker, { link: true })
  // With a name as label the status moves to the title, so it isn't lost.
  const status = useEnumLabel(ShiftStatus)(shift.status)
  const { icon, color } = ShiftStatus.enum[shift.status]
  return (
    <LabelLink to={page}>
      <IconLabel
        icon={toIconName(icon)}
        color={color}
        title={worker ? status : undefined}
        labelColor={shift.status === 'Cancelled' ? 'muted' : 'body'}
        label={worker ? nameOfWorker(worker) : status}
      />
    </LabelLink>
  )
}

/*
 * Renders a headed list of shifts tied to another by copying, one row per shift. Each row links to
 * the shift's own page for staff, is named after the worker or else the status, and carries the id
 * and the reason for copying. Which shift supplies that reason depends on `copy`, so the same
 * component serves both directions: a shift's copies, and the original it came from.
 */
import { useAuth } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { labelled } from '@/core/text/labelled'
import { EnumValueLabel } from '@/domain/display/values/EnumValueLabel'
import { ShiftStatus } from '@/domain/enums/shifts'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import { ReasonForCopyingShift } from '@/domain/planning/reasonForCopyingShift'
import type { Shift } from '@/domain/records/shifts'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'
import { List } from '@/ui/lists/List'
import { PlainHeading } from '@/ui/primitives/text/PlainHeading'

interface RelatedShiftsProps {
  title: string
  icon: IconName
  shifts: readonly Shift[]
  /** The copy that tells why there are two; by default each listed shift is one. */
  copy?: Shift
}

/** Shifts that this one was copied from or to. */
export function RelatedShifts({ title, icon, shifts, copy }: RelatedShiftsProps) {
  const { attr } = useI18n()
  const { isStaff } = useAuth()
  const titleOf = useTranslateEnum()
  return (
    <section>
      <PlainHeading element="h5" color="secondary" icon={icon} margin={[4, 0, 2]}>
        {title}
      </PlainHeading>
      <List
        rounded
        items={shifts.map((shift) => {
          // The reason is stored on the copy. Listing copies 12 and 13 reads each one's own
          // reason; listing original 8 with `copy` set to shift 12 puts the reason of 12 on the
          // row of 8.
          const reason = (copy ?? shift).reason_for_copy
          const reasonLook = reason && ReasonForCopyingShift.enum[reason]
          const statusLook = ShiftStatus.enum[shift.status]
          // The status shows once per row: as the title while no worker is set, otherwise among
          // the meta, where the worker has taken its place.
          return {
            key: shift.id,
            linkTo: isStaff ? staffRoutes.shifts.inspect(shift.id) : undefined,
            title: shift.worker_id ? (
              <WorkerLabel worker={shift.worker} id={shift.worker_id} />
            ) : (
              <EnumValueLabel enumeration={ShiftStatus} value={shift.status} />
            ),
            meta: [
              { key: 'id', icon: 'hashtag', label: shift.id },
              reasonLook && {
                key: 'reason',
                icon: toIconName(reasonLook.icon),
                color: reasonLook.color,
                label: labelled(attr('reason_for_copy'), titleOf(ReasonForCopyingShift, reason)),
              },
              Boolean(shift.worker_id) && {
                key: 'status',
                icon: toIconName(statusLook.icon),
                color: statusLook.color,
                label: titleOf(ShiftStatus, shift.status),
              },
            ],
          }
        })}
      />
    </section>
  )
}

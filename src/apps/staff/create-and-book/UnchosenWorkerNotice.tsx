/*
 * Compares one worker with the shifts that have nobody chosen yet, and tells per reason why they
 * can't be planned there. The worker, pools and existing shifts come from the surrounding store,
 * the new shifts from the props. Nothing shows when the worker isn't found or nothing blocks them.
 */
import { groupBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import { mark } from '@/core/text/labelled'
import { getWorkerName } from '@/core/titles/personName'
import { findBlockedShifts } from '@/domain/planning/candidates'
import { PlanningCellIsBlockedReason } from '@/domain/planning/planningWorker'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { Callout } from '@/ui/primitives/notices/Callout'

interface UnchosenWorkerNoticeProps {
  workerId?: RecordId | null
  shifts: readonly Shift[]
}

/** Says why the worker whom the shifts are for isn't chosen on all of them: the board may not even show them. */
export function UnchosenWorkerNotice({ workerId, shifts }: UnchosenWorkerNoticeProps) {
  const { t } = useI18n('modules.shifts.create-and-book')
  const { formatDate } = useLocale()
  const describe = useEnumLabel(PlanningCellIsBlockedReason)
  const worker = useSyncModel('workers', workerId)
  const pools = useSyncResource('pools')
  const stored = useSyncResource('shifts')
  const blocks = useMemo(() => {
    // Null, undefined and an empty list all count as nobody chosen; a shift that has someone needs
    // no explanation.
    const others = shifts.filter(({ worker_ids_in_concept }) => !worker_ids_in_concept?.length)
    return worker ? findBlockedShifts(worker, others, { pools, shifts: stored }) : []
  }, [worker, shifts, pools, stored])
  // Comes after the hooks, which must run in the same order on each render.
  if (!worker || !blocks.length) return null

  // Goes through the shifts and not the ids, so the times keep the order of the shifts.
  const listTimes = (ids: readonly RecordId[]) =>
    shifts
      .filter(({ id }) => ids.includes(id))
      .map(({ starts_at }) => formatDate(starts_at, 'EEEEEE d MMM HH:mm'))
      .join(', ')
  // Times are added only to a reason that doesn't hold for all shifts: with two shifts, a reason
  // for one names its time, while a reason for both stands alone.
  return (
    <Callout
      variant="warning"
      icon="exclamation-triangle"
      title={t('not-chosen', { count: blocks.length, worker: getWorkerName(worker) })}
    >
      {Object.values(groupBy(blocks, ({ reason }) => reason)).map((alike) => (
        <div key={alike[0]?.reason}>
          {describe(alike[0]?.reason)}
          {alike.length < shifts.length && `${mark(':')} ${listTimes(alike.map(({ shift_id }) => shift_id))}`}
        </div>
      ))}
    </Callout>
  )
}

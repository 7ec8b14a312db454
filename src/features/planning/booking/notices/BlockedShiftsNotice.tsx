import { maxBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useOptionalSyncResource, useSyncModels } from '@/core/store/readers'
import { findBlockedShifts } from '@/domain/planning/candidates'
import { PlanningCellIsBlockedReason } from '@/domain/planning/planningWorker'
import { findById } from '@/domain/rates/worker/agreements'
import type { Shift } from '@/domain/records/shifts'
import { isOpenShift, isUnconfirmedOptation } from '@/domain/shifts/rules'
import { useStoredShifts } from '@/domain/shifts/useStoredShifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { type PreparedShiftLine, useBookingCards } from '../createBookings'
import { ShiftLinesNotice } from './ShiftLinesNotice'

interface BlockedShiftsNoticeProps {
  /** Of these is told already why they can't be booked. */
  lostLines: readonly PreparedShiftLine[]
}

/** The shifts for which a planner has someone in mind. */
function useConceptShifts(): Shift[] {
  const shifts = useStoredShifts()
  return useMemo(
    () => shifts.filter((shift) => isOpenShift(shift) && shift.worker_ids_in_concept?.length),
    [shifts],
  )
}

interface LapsedResponse {
  line: PreparedShiftLine
  /** The key of its text. */
  reason: 'withdrawn' | 'unconfirmed'
}

/** Those whose worker took back their response, maybe meanwhile, or only knows the shift as it was before. */
function useLapsedResponses(lines: readonly PreparedShiftLine[]): LapsedResponse[] {
  const optations = useSyncFilteredModels('optations', { shift_id: lines.map(({ shift_id }) => shift_id) })
  return lines.flatMap((line): LapsedResponse[] => {
    const own = optations.filter(
      ({ shift_id, worker_id }) => shift_id === line.shift_id && worker_id === line.worker.id,
    )
    // who responded once more may have been booked or turned down since
    const latest = maxBy(own, ({ id }) => id)
    if (!latest) return []
    if (isUnconfirmedOptation(latest)) return [{ line, reason: 'unconfirmed' }]
    const isWithdrawn = latest.status === 'Cancelled' && latest.cancel_reason === 'CancelledByWorker'
    return isWithdrawn ? [{ line, reason: 'withdrawn' }] : []
  })
}

/** Says who would not be planned on a shift, such as those on the client's blacklist. */
export function BlockedShiftsNotice({ lostLines }: BlockedShiftsNoticeProps) {
  const t = useBundleTranslator('modules.bookings.create-bookings.blocked')
  const describe = useEnumLabel(PlanningCellIsBlockedReason)
  const cards = useBookingCards()
  const pools = useOptionalSyncResource('pools')
  const conceptShifts = useConceptShifts()
  // what is needed for a role may have changed since the bookings were prepared
  const workers = useSyncModels(
    'workers',
    cards.map(({ worker }) => worker.id),
  )
  const blocked = useMemo(
    () =>
      cards.flatMap(({ worker: prepared, shifts: lines }) => {
        const worker = findById(workers, prepared.id) ?? prepared
        const shifts = lines.map(({ shift }) => shift)
        // of those who are booked elsewhere is told already
        const blocks = findBlockedShifts(worker, shifts, { pools, shifts: conceptShifts })
        return blocks.flatMap(({ shift_id, reason }) => {
          const line = lines.find((each) => each.shift_id === shift_id)
          return line ? { line, reason: describe(reason) } : []
        })
      }),
    [cards, workers, pools, conceptShifts, describe],
  )
  const lapsed = useLapsedResponses(cards.flatMap(({ shifts }) => shifts))
    .filter(({ line }) => !blocked.some((block) => block.line === line))
    .map(({ line, reason }) => ({ line, reason: t(reason) }))
  const lines = [...blocked, ...lapsed].filter(({ line }) => !lostLines.includes(line))
  return <ShiftLinesNotice title={t('title', { count: lines.length })} lines={lines} />
}

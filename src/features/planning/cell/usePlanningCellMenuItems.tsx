/*
 * Builds the menu of the cell under the cursor: a header with date and worker, the details, and
 * entries that take the worker out of concept bookings elsewhere. Those entries appear only when
 * such a booking blocks this cell. Both run the same server action and differ only in the shifts
 * they send. It reads the live cursor, while the details inside follow the resting one.
 */
import { uniq } from 'es-toolkit'
import { useServerAction } from '@/core/actions/useServerAction'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { getWorkerName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import type { RecordId } from '@/domain/records/values'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { modelIcons } from '@/ui/icons/modelIcons'
import { MenuHeader } from '@/ui/menus/MenuHeader'
import type { MenuEntry } from '@/ui/menus/menuEntries'
import { PlanningCellDetails } from './PlanningCellDetails'
import { usePlanningCursorCell } from './usePlanningCursorCell'

/** The shifts elsewhere for which the worker is in concept, as far as they are known. */
const listConceptShiftIds = ({ blocked_shifts }: PlanningWorker): RecordId[] =>
  uniq(
    blocked_shifts.flatMap(({ reason, other_shift_id = -1 }) =>
      reason === 'InConceptElsewhere' && other_shift_id > 0 ? other_shift_id : [],
    ),
  )

/** The menu of the cell that the user is at. */
export function usePlanningCellMenuItems(): MenuEntry[] {
  const t = useBundleTranslator('modules.planning.context-menu')
  const { formatDate } = useLocale()
  const { worker, shift, blockedInfo, blockedByShift } = usePlanningCursorCell()
  const removeFromConcept = useServerAction({
    action: 'remove_worker_from_concept',
    toastMessage: t('remove-concept-booking-success'),
    redirectTo: null,
  })
  // All hooks have run by now, so returning early is allowed. The menu then holds just the error.
  if (!worker || !shift) return [<ErrorMessage key="no-cursor" error="No cursor!" />]

  const isInConceptElsewhere = blockedInfo?.reason === 'InConceptElsewhere'
  // Gathered from all blocked shifts of the worker, not just this cell. Blocks that point to
  // shifts 7, 7 and 9 give 7 and 9; one without another shift counts as -1 and drops out.
  const conceptShiftIds = listConceptShiftIds(worker)
  const { icon } = modelIcons.conceptBooking
  return compact<MenuEntry>([
    <MenuHeader
      key="header"
      labels={[{ key: 'date', icon: 'calendar', label: formatDate(shift.date, 'cccc d MMMM') }]}
    >
      <WorkerLabel worker={worker} />
    </MenuHeader>,
    <PlanningCellDetails key="details" padding={1} />,
    '-',
    isInConceptElsewhere &&
      blockedByShift && {
        key: 'remove-concept-bookings',
        icon,
        variant: 'danger',
        label: t('remove-concept-booking', {
          location: getLocationTitle(blockedByShift.location),
          date: formatDate(blockedByShift.date),
        }),
        // Needs the other shift itself, for its location and date in the label, so the entry stays
        // away while that shift is null.
        onAction: () => removeFromConcept({ worker_id: worker.id, shift_ids: [blockedByShift.id] }),
      },
    isInConceptElsewhere &&
      conceptShiftIds.length > 1 && {
        key: 'remove-all-concept-bookings',
        icon,
        variant: 'danger',
        label: t('remove-all-concept-bookings', {
          count: conceptShiftIds.length,
          worker: getWorkerName(worker),
        }),
        // Offered from two shifts up, since for a single one it would do the same as the entry
        // above. It needs only ids, so it can appear even when the blocking shift is not there to
        // name.
        onAction: () => removeFromConcept({ worker_id: worker.id, shift_ids: conceptShiftIds }),
      },
  ])
}

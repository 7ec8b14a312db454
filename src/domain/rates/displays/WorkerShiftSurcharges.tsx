/*
 * Offers a button that opens a window with the surcharge schedules of a worker's shifts. The
 * shifts are grouped by their surcharges as soon as the component renders, not on opening, because
 * the groups decide whether there is a button at all. They also determine, together with the
 * shifts, whether the on-call column is shown and how wide the window is.
 */
import { useMemo, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResources } from '@/core/store/readers'
import { hasOnCallValue } from '@/domain/rates/surcharges/periods'
import { groupShiftsBySurcharges, type ShiftWithRate } from '@/domain/rates/surcharges/scheduleGroups'
import { Button } from '@/ui/buttons/Button'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { SurchargesScheduleGroups } from './SurchargesScheduleGroups'

interface WorkerShiftSurchargesProps {
  /** What a worker may know of the client doesn't matter. */
  shifts: readonly Omit<ShiftWithRate, 'client'>[]
}

/** Lets a worker see what the surcharges make of the rate; nothing where there are none. */
export function WorkerShiftSurcharges({ shifts }: WorkerShiftSurchargesProps) {
  const t = useBundleTranslator('worker.shifts.surcharges')
  const [isOpen, setIsOpen] = useState(false)
  const resources = useSyncResources('shiftTypes')
  // Grouping is repeated when the list of shifts is another array, so a caller that builds it anew
  // on each render loses the benefit of the memo.
  const groups = useMemo(() => groupShiftsBySurcharges(shifts, resources), [shifts, resources])
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (!groups.length) return null
  // Takes both an on-call shift and a surcharge with an on-call value; with one of the two, the
  // extra column would have nothing to tell.
  const showOnCall =
    shifts.some(({ on_call_shift_type }) => on_call_shift_type) &&
    groups.some(({ version }) => version?.surcharges?.some(hasOnCallValue))
  const { icon } = modelIcons.surcharge
  return (
    <>
      <Button plain icon={icon} label={t('show-surcharges')} onClick={() => setIsOpen(true)} />
      {isOpen && (
        <Modal onClose={() => setIsOpen(false)}>
          <Window title={t('modal.title')} icon={icon} size={showOnCall ? 'lg' : 'md'}>
            <WindowSection scroll>
              <SurchargesScheduleGroups groups={groups} showOnCall={showOnCall} />
            </WindowSection>
          </Window>
        </Modal>
      )}
    </>
  )
}

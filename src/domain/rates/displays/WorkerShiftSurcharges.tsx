import { useMemo, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResources } from '@/core/store/readers'
import { hasOnCallValue } from '@/domain/rates/surcharges/periods'
import { groupShiftsBySurcharges } from '@/domain/rates/surcharges/scheduleGroups'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { Button } from '@/ui/buttons/Button'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { SurchargesScheduleGroups } from './SurchargesScheduleGroups'

interface WorkerShiftSurchargesProps {
  /** With their flow configuration and calculated rate. What a worker may know of the client doesn't matter. */
  shifts: readonly (Omit<Shift, 'client'> & { rate?: unknown })[]
  worker: Worker
}

/** Lets a worker see what the surcharges make of the rate; nothing where there are none. */
export function WorkerShiftSurcharges({ shifts, worker }: WorkerShiftSurchargesProps) {
  const t = useBundleTranslator('worker.shifts.surcharges')
  const [isOpen, setIsOpen] = useState(false)
  const resources = useSyncResources('salaryHouses', 'shiftTypes', 'shiftTypeSets', 'workerRateAgreements')
  const groups = useMemo(
    () => groupShiftsBySurcharges({ shifts, worker, resources }),
    [shifts, worker, resources],
  )
  if (!groups.length) return null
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

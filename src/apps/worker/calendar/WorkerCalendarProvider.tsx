import { sortBy } from 'es-toolkit'
import { type ReactNode, useMemo, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import { useWorkerAvailability } from '@/domain/availability/useWorkerAvailability'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { Modal } from '@/ui/windows/Modal'
import { useOwnClose } from '@/ui/windows/useOwnClose'
import { Window } from '@/ui/windows/Window'
import { AvailabilityDateForm } from '../availability/AvailabilityDateForm'
import { BookedShiftDetails } from '../shift-details/BookedShiftDetails'
import { type OptatedShift, type WorkerCalendar, WorkerCalendarContext } from './context'

interface WorkerCalendarProviderProps {
  worker: Worker
  children: ReactNode
}

/** Gives the screens below it a worker's calendar, and the windows that open from it. */
export function WorkerCalendarProvider({ worker, children }: WorkerCalendarProviderProps) {
  const t = useBundleTranslator('modules.worker-calendar')
  const [shownShift, setShownShift] = useState<Shift | null>(null)
  const [editedDate, setEditedDate] = useState<ApiDate | null>(null)
  const ownShifts = useSyncFilteredModels('shifts', { worker_id: worker.id, status: ['Booked', 'Declared'] })
  const optatedShifts = useOptatedShifts(worker)
  const availability = useWorkerAvailability(worker.id)
  const calendar = useMemo(
    (): WorkerCalendar => ({
      worker,
      bookedShifts: sortBy(ownShifts, [({ starts_at }) => starts_at]),
      optatedShifts,
      availability,
      showBookedShiftDetailsModal: setShownShift,
      showEditAvailabilityModal: setEditedDate,
    }),
    [worker, ownShifts, optatedShifts, availability],
  )
  const closeForm = useOwnClose(editedDate, () => setEditedDate(null))
  // as it is now: its times may have changed meanwhile
  const currentShift = ownShifts.find(({ id }) => id === shownShift?.id) ?? shownShift
  return (
    <WorkerCalendarContext value={calendar}>
      {children}
      {currentShift && (
        <Modal showCloseButton onClose={() => setShownShift(null)}>
          <Window size="xl">
            <BookedShiftDetails shift={currentShift} worker={worker} />
          </Window>
        </Modal>
      )}
      {editedDate && (
        <Modal onClose={closeForm}>
          <Window size="md" title={t('edit-availability')} icon="pencil">
            <AvailabilityDateForm worker={worker} date={editedDate} onComplete={closeForm} />
          </Window>
        </Modal>
      )}
    </WorkerCalendarContext>
  )
}

/** What the worker has responded to, as long as it is open. */
function useOptatedShifts({ id }: Worker): OptatedShift[] {
  const optations = useSyncFilteredModels('optations', { worker_id: id, status: 'Active' })
  const shifts = useSyncModels(
    'shifts',
    optations.map(({ shift_id }) => shift_id),
  )
  return useMemo(() => {
    const byShift = new Map(optations.map((optation) => [optation.shift_id, optation]))
    const open = shifts.flatMap((shift) => {
      const optation = byShift.get(shift.id)
      return optation && shift.status === 'Open' ? { ...shift, optation } : []
    })
    return sortBy(open, [({ starts_at }) => starts_at])
  }, [optations, shifts])
}

import { useStore } from 'jotai'
import { type ReactNode, useCallback, useMemo } from 'react'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { RecordId } from '@/domain/records/values'
import { useHasLocationRole } from '@/domain/shifts/permissions'
import { shiftEditorRoles } from '@/domain/shifts/rules'
import type { ClientRequest } from './clientRequest'
import { ClientRequestContext } from './context'
import { countPlaces, createSelection, createWorkerChoice } from './workerChoice'

/** Keeps whom the contact chooses for each shift of a request, as long as its shifts stay the same. */
export function ClientRequestProvider({
  request,
  children,
}: {
  request: ClientRequest
  children: ReactNode
}) {
  const store = useStore()
  const { shifts, activeOptatedWorkers, location, flowPreset } = request
  const userCanEdit = useHasLocationRole(shiftEditorRoles, location.id)
  // a new reaction must not undo what was chosen already
  const places = useSteadyValue(shifts.map((shift): [RecordId, number] => [shift.id, countPlaces(shift)]))
  const workerIdsByShift = useMemo(() => createWorkerChoice(new Map(places)), [places])
  const planningSelection = useMemo(
    () => createSelection(shifts, workerIdsByShift),
    [shifts, workerIdsByShift],
  )
  const selectAllShiftsForWorker = useCallback(
    (workerId: RecordId) => {
      const worker = activeOptatedWorkers.find(({ id }) => id === workerId)
      for (const { shift_id } of worker?.activeOptations ?? []) {
        store.set(workerIdsByShift(shift_id), (chosen) => [
          workerId,
          ...chosen.filter((id) => id !== workerId),
        ])
      }
    },
    [store, activeOptatedWorkers, workerIdsByShift],
  )
  const value = useMemo(
    () => ({
      request,
      atoms: { workerIdsByShift, planningSelection },
      selectAllShiftsForWorker,
      userCanBook: userCanEdit && Boolean(flowPreset.clientCanBook),
      userCanEdit,
    }),
    [request, workerIdsByShift, planningSelection, selectAllShiftsForWorker, userCanEdit, flowPreset],
  )
  return <ClientRequestContext value={value}>{children}</ClientRequestContext>
}

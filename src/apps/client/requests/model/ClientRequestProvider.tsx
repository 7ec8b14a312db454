/*
 * Builds the context value for a request's page: the choice atoms for its shifts, the rights of
 * the contact, and the function that puts a worker on all their shifts. The choice atom is looked
 * up by the request's address, so another address means another choice.
 */
import { useStore } from 'jotai'
import { type ReactNode, useCallback, useMemo } from 'react'
import type { RecordId } from '@/domain/records/values'
import { useHasLocationRole } from '@/domain/shifts/permissions'
import { shiftEditorRoles } from '@/domain/shifts/rules'
import type { ClientRequest } from './clientRequest'
import { ClientRequestContext } from './context'
import { createChoiceAtoms, useChoiceAtom } from './workerChoice'

/** Gives the parts of a request's page what they share: the request, and whom the contact chooses. */
export function ClientRequestProvider({
  request,
  children,
}: {
  request: ClientRequest
  children: ReactNode
}) {
  // The store is needed to write to a varying number of atoms in a loop, where a hook per atom is
  // not possible.
  const store = useStore()
  const { shifts, activeOptatedWorkers, location, flowPreset, clientUri } = request
  const userCanEdit = useHasLocationRole(shiftEditorRoles, location.id)
  const choiceAtom = useChoiceAtom(clientUri.show)
  const atoms = useMemo(() => createChoiceAtoms(choiceAtom, shifts), [choiceAtom, shifts])
  const selectAllShiftsForWorker = useCallback(
    (workerId: RecordId) => {
      const worker = activeOptatedWorkers.find(({ id }) => id === workerId)
      for (const { shift_id } of worker?.activeOptations ?? []) {
        // Takes the worker out before putting them in front, so nobody is listed twice: choosing
        // 11 turns [12, 11] into [11, 12]. An unknown worker has no responses, and nothing is
        // written.
        store.set(atoms.workerIdsByShift(shift_id), (chosen) => [
          workerId,
          ...chosen.filter((id) => id !== workerId),
        ])
      }
    },
    [store, activeOptatedWorkers, atoms],
  )
  const value = useMemo(
    () => ({
      request,
      atoms,
      selectAllShiftsForWorker,
      userCanBook: userCanEdit && Boolean(flowPreset.clientCanBook),
      userCanEdit,
    }),
    [request, atoms, selectAllShiftsForWorker, userCanEdit, flowPreset],
  )
  return <ClientRequestContext value={value}>{children}</ClientRequestContext>
}

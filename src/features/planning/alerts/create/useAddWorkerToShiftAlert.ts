/*
 * Lets staff add a worker to the alert by hand. The rules for recipients come first, then the
 * planning gets its say through `addWorker`, and only when that returns true is the worker
 * selected too. Each outcome replaces the feedback before it.
 */
import { uniq } from 'es-toolkit'
import { useSetAtom } from 'jotai'
import { useEffect, useState } from 'react'
import { useSyncResources } from '@/core/store/readers'
import { getShiftAlertSettings } from '@/domain/messages/channels'
import type { RecordId } from '@/domain/records/values'
import { useBookedOrDeclaredShifts } from '@/domain/shifts/useShifts'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { useShiftAlertCandidates } from './alertCandidates'
import { useCreateShiftAlert } from './alertWizard'
import { findRecipientRefusal, type ShiftAlertAddWorkerResult } from './manualRecipient'
import { useSelectedAlertShifts } from './useSelectedAlertShifts'

interface Feedback {
  result: ShiftAlertAddWorkerResult
  workerId: RecordId
  /** In milliseconds; without it the feedback stays until someone else is added. */
  duration?: number
}

/** Adds a recipient by name, and tells how that went. */
export function useAddWorkerToShiftAlert() {
  const resources = useSyncResources('workers', 'messageConfigurations', 'pools')
  const settings = useTenantSettings('Matching')
  const bookedShifts = useBookedOrDeclaredShifts()
  const { shifts, location } = useSelectedAlertShifts()
  const { addWorker } = useShiftAlertCandidates()
  const setSelectedWorkerIds = useSetAtom(useCreateShiftAlert().atoms.selectedWorkerIds)
  const [feedback, setFeedback] = useState<Feedback>()

  // New feedback clears the timer of the old one, so a message that is about to expire can't take
  // its successor away with it.
  useEffect(() => {
    if (!feedback?.duration) return
    const timer = setTimeout(() => setFeedback(undefined), feedback.duration)
    return () => clearTimeout(timer)
  }, [feedback])

  function addWorkerToShiftAlert(workerId: RecordId) {
    const worker = resources.workers.find(({ id }) => id === workerId)
    // An id that isn't among the loaded workers changes nothing, not even the feedback.
    if (!worker) return
    const refusal = findRecipientRefusal(worker, {
      receivesAlerts: getShiftAlertSettings({ worker, settings, resources }).isEnabled,
      shifts,
      bookedShifts,
      pools: resources.pools,
      location,
    })
    // Has no duration, so the reason stays in view.
    if (refusal) return setFeedback({ result: refusal, workerId })
    const result = addWorker(worker)
    // Success shows for one second, any other answer of the planning for three.
    setFeedback({ result, workerId, duration: result === true ? 1000 : 3000 })
    // A worker who was selected already stays in the list once.
    if (result === true) setSelectedWorkerIds((ids) => uniq([...ids, workerId]))
  }

  return { feedback, addWorkerToShiftAlert }
}

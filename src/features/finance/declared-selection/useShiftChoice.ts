import { useMemo, useState } from 'react'
import type { Shift } from '@/domain/records/shifts'
import { chooseShifts, everyShift } from './shiftChoice'

/** The shifts that the user has left of a proposal, with the state of the fields that narrow it. */
export function useShiftChoice(shifts: readonly Shift[], { hideWorkers = false } = {}) {
  const [choice, setChoice] = useState(everyShift)
  const { chosen, byWorker, byLocation } = useMemo(
    () => chooseShifts(shifts, hideWorkers ? { ...choice, worker_ids: [] } : choice),
    [shifts, choice, hideWorkers],
  )
  return { choice, chosen, fields: { choice, onChange: setChoice, byWorker, byLocation, hideWorkers } }
}

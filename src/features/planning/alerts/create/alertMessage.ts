import { createContext, useContext } from 'react'
import type { CreateShiftAlertRequest } from '@/domain/actions/shiftAlerts'
import type { Shift } from '@/domain/records/shifts'
import type { FormApi } from '@/ui/forms/engine/form'
import type { useSelectedAlertWorkers } from './useSelectedAlertWorkers'

export type ShiftAlertMessage = Pick<CreateShiftAlertRequest, 'message'>

interface ShiftAlertMessageValue {
  form: FormApi<ShiftAlertMessage>
  shifts: readonly Shift[]
  workers: ReturnType<typeof useSelectedAlertWorkers>
  /** The alert is on its way. */
  isCalling: boolean
}

export const ShiftAlertMessageContext = createContext<ShiftAlertMessageValue | null>(null)

/** The message to the recipients, and whom and what it is about. */
export function useShiftAlertMessage(): ShiftAlertMessageValue {
  const context = useContext(ShiftAlertMessageContext)
  if (!context) throw new Error('Use `useShiftAlertMessage` within a ShiftAlertMessageProvider')
  return context
}

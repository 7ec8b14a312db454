import { createContext, useContext } from 'react'
import type { RecordId } from '@/domain/records/values'

interface ShiftInspector {
  /** Shows the shifts over the page; resolves when it closes, with whether any was changed. */
  showInspector: (shiftIds: RecordId | readonly RecordId[]) => Promise<boolean>
}

export const ShiftInspectorContext = createContext<ShiftInspector | null>(null)

export function useShiftInspectorDialog(): ShiftInspector {
  const inspector = useContext(ShiftInspectorContext)
  if (!inspector) throw new Error('useShiftInspectorDialog needs a ShiftInspectorProvider')
  return inspector
}

import type { ThemeColorName } from '@/core/theme/themeInput'
import type { ModelChange } from '@/domain/records/messages'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'

interface ShiftChange {
  key: 'split' | 'booked' | 'edited' | 'cancelled' | 'declared' | 'corrected-declaration'
  icon: IconName
  color?: ThemeColorName
}

const correction: ShiftChange = { key: 'corrected-declaration', icon: 'marker', color: 'tertiary' }

/** One place of a shift for several workers was taken. */
function isSplit([before, after]: [unknown, unknown]): boolean {
  return before === Number(after || 1) + 1
}

/** What a planner calls a change of a shift; nothing for those with a general name. */
export function recogniseShiftChange({ method, changes, action_log }: ModelChange): ShiftChange | undefined {
  const action = action_log?.action_class ?? ''
  const { status, number_of_workers: workers } = changes ?? {}
  if ((status?.[0] === 'Open' && status[1] === 'Booked') || action.endsWith('\\BookShifts')) {
    if (workers && isSplit(workers)) return { key: 'split', icon: 'copy', color: 'info' }
    return { key: 'booked', ...modelIcons.booking }
  }
  if (action.includes('EditShifts') || action.endsWith('EditShiftAttributes')) {
    return { key: 'edited', icon: 'pencil', color: 'secondary' }
  }
  // cancelling also makes the shift that opens instead
  if (method !== 'Create' && (action.endsWith('CancelShifts') || status?.[1] === 'Cancelled')) {
    return { key: 'cancelled', icon: 'trash', color: 'danger' }
  }
  if (action.includes('DeclareShifts') || status?.[1] === 'Declared') {
    return status ? { key: 'declared', ...modelIcons.declaration } : correction
  }
  if (action.endsWith('AuditDeclarations')) return correction
}

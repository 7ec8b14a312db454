import { ModelChangesTable } from '@/blocks/model-changes/ModelChangesTable'
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import { useI18n } from '@/core/i18n/useI18n'
import type { ModelChange } from '@/domain/records/messages'
import { recogniseShiftChange } from './shiftChange'

const timesFirst = [
  'starts_at',
  'ends_at',
  'hours_breaktime',
  'on_call_starts_at',
  'on_call_ends_at',
  'on_call_active_periods',
]

/** What happened to a shift, in the planner's terms. */
export function ShiftHistoryTable({ shift }: { shift: InspectedShift }) {
  const { t } = useI18n('modules.shift-inspector.history')
  function getActionInfo(change: ModelChange) {
    const { key, ...look } = recogniseShiftChange(change) ?? {}
    return key && { title: t(key), ...look }
  }
  return (
    <ModelChangesTable
      model={shift}
      changes={shift.changes}
      getActionInfo={getActionInfo}
      except={['status']}
      order={timesFirst}
    />
  )
}

/*
 * Shows the changes of a shift as a table, leaving out the raw status and coordinates.
 * `recogniseShiftChange` supplies a text key and a look for changes it knows; the key becomes a
 * translated title.
 */
import { ModelChangesTable } from '@/blocks/model-changes/ModelChangesTable'
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import { useI18n } from '@/core/i18n/useI18n'
import { workedTimes } from '@/domain/declarations/declaredShifts'
import type { ModelChange } from '@/domain/records/messages'
import { recogniseShiftChange } from './shiftChange'

/** What happened to a shift, in the planner's terms. */
export function ShiftHistoryTable({ shift }: { shift: InspectedShift }) {
  const { t } = useI18n('modules.shift-inspector.history')
  function getActionInfo(change: ModelChange) {
    // An unrecognised change falls back to `{}`, so `key` is undefined and no action info is
    // returned for it.
    const { key, ...look } = recogniseShiftChange(change) ?? {}
    return key && { title: t(key), ...look }
  }
  return (
    <ModelChangesTable
      model={shift}
      changes={shift.changes}
      getActionInfo={getActionInfo}
      except={['status', 'location_geo_location']}
      order={workedTimes}
    />
  )
}

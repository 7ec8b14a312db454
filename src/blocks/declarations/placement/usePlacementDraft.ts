import { isEqual } from 'es-toolkit'
import { useState } from 'react'
import { toApiDate } from '@/core/dates/parse'
import type { PlacementDay } from '@/domain/actions/declarations'
import { buildPlacementDay, getDeclarablePeriod } from '@/domain/declarations/placementDays'
import type { Placement, Shift } from '@/domain/records/shifts'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { useFormDraft } from '@/ui/forms/useFormDraft'

const listExpenseIds = ({ expenses }: Partial<PlacementDay>) =>
  (expenses ?? []).map(({ cost_component_id }) => cost_component_id)

/** What can still be declared, with an answer that got lost in mind. */
function selectDraftDays(
  days: readonly PlacementDay[],
  placement: Placement,
  declared: readonly Pick<Shift, 'date'>[],
): PlacementDay[] {
  const [first, last] = getDeclarablePeriod(placement, toApiDate('Today'))
  return days.filter(
    (day) =>
      day.date >= first &&
      day.date <= last &&
      !declared.some(({ date }) => date === day.date) &&
      isEqual(listExpenseIds(day), listExpenseIds(buildPlacementDay(day.date, placement))),
  )
}

/** The days that were filled in on an earlier visit but not sent. */
export function usePlacementDraft(placement: Placement) {
  const { restored, save } = useFormDraft<{ shifts: PlacementDay[] }>(`placement-${placement.id}`)
  const declared = useSyncFilteredModels('shifts', { placement_id: placement.id })
  const [days] = useState(() => selectDraftDays(restored?.shifts ?? [], placement, declared))
  return {
    days,
    save: (shifts: PlacementDay[]) => save(shifts.length ? { shifts } : undefined),
  }
}

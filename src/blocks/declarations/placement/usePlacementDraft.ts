import { isEqual } from 'es-toolkit'
import { useState } from 'react'
import { toApiDate } from '@/core/dates/parse'
import type { PlacementDay } from '@/domain/actions/declarations'
import { isExpenseValidOn, orderDeclarableExpenses } from '@/domain/declarations/expenses'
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
  const declarable = orderDeclarableExpenses(placement.settings.declaration_settings)
  return days
    .filter(
      (day) =>
        day.date >= first &&
        day.date <= last &&
        !declared.some(({ date }) => date === day.date) &&
        isEqual(listExpenseIds(day), listExpenseIds(buildPlacementDay(day.date, placement))),
    )
    .map((day) => ({
      ...day,
      // one that has ended meanwhile has no field to take it back in
      expenses: day.expenses?.map((expense, place) =>
        isExpenseValidOn(declarable[place]!, day.date) ? expense : { ...expense, value: null },
      ),
    }))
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

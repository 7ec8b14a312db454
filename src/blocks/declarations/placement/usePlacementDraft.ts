import { useState } from 'react'
import { toApiDate } from '@/core/dates/parse'
import type { PlacementDay } from '@/domain/actions/declarations'
import { hasFixedValue, isExpenseValidOn, orderDeclarableExpenses } from '@/domain/declarations/expenses'
import { buildPlacementDay, getDeclarablePeriod } from '@/domain/declarations/placementDays'
import type { Placement, Shift } from '@/domain/records/shifts'
import { shiftsOverlap } from '@/domain/shifts/times'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { useFormDraft } from '@/ui/forms/useFormDraft'

/** What can still be declared, with an answer that got lost in mind. */
function selectDraftDays(
  days: readonly PlacementDay[],
  placement: Placement,
  declared: readonly Pick<Shift, 'date' | 'starts_at' | 'ends_at'>[],
): PlacementDay[] {
  const [first, last] = getDeclarablePeriod(placement, toApiDate('Today'))
  const declarable = orderDeclarableExpenses(placement.settings.declaration_settings)
  // of a day whose morning was declared, the evening may be left
  const isDeclared = (day: PlacementDay) =>
    declared.some((shift) => shift.date === day.date && shiftsOverlap(shift, day))
  return days
    .filter((day) => day.date >= first && day.date <= last && !isDeclared(day))
    .map((day) => ({
      ...day,
      // others may be declarable by now, and one that has ended or is fixed has no field to change it in
      expenses: buildPlacementDay(day.date, placement).expenses?.map((usual, place) => {
        const expense = declarable[place]!
        const typed = day.expenses?.find((each) => each.cost_component_id === usual.cost_component_id)
        return typed && isExpenseValidOn(expense, day.date) && !hasFixedValue(expense) ? typed : usual
      }),
    }))
}

/** The days that were filled in on an earlier visit but not sent. */
export function usePlacementDraft(placement: Placement) {
  const { restored, save } = useFormDraft<{ shifts: PlacementDay[] }>(`placement-${placement.id}`)
  const stored = useSyncFilteredModels('shifts', { placement_id: placement.id })
  const declared = [...stored, ...(placement.shifts ?? [])]
  const [days] = useState(() => selectDraftDays(restored?.shifts ?? [], placement, declared))
  return {
    days,
    save: (shifts: PlacementDay[]) => save(shifts.length ? { shifts } : undefined),
  }
}

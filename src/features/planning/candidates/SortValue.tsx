/*
 * Draws the small value in a worker's row that explains the current sort order. The sort key picks
 * a function from a table, and that function turns the worker into an icon, a text or nothing.
 * Keys without an entry, such as Name, give null.
 */
import type { ReactNode } from 'react'
import { LaborRelation } from '@/domain/enums/people'
import type { PlanningWorker } from '@/domain/planning/planningWorker'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EnumValueIcon } from '@/ui/primitives/EnumValueIcon'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { CompactDate } from './CompactDate'
import type { PlanningSortWorkersBy } from './sortWorkersBy'

const displays: Partial<Record<PlanningSortWorkersBy, (worker: PlanningWorker) => ReactNode>> = {
  // A score of 0 gives false, which React renders as nothing. A score of -3.4 shows a thumb down
  // with 3, as the icon already tells the sign.
  Availability: ({ availability_score: score }) =>
    score !== 0 && (
      <IconLabel
        icon={score > 0 ? 'thumbs-up' : 'thumbs-down'}
        color={score > 0 ? 'success' : 'danger'}
        label={Math.round(Math.abs(score))}
      />
    ),
  OptationDate: ({ last_optation_at }) =>
    last_optation_at && (
      <IconLabel {...modelIcons.optation} label={<CompactDate value={last_optation_at} short />} />
    ),
  // Compares with undefined rather than testing for truth, so a worker at the location itself
  // still shows 0 km; 12.4 becomes 12 km.
  Distance: ({ distance_to_location }) =>
    distance_to_location !== undefined && `${Math.round(distance_to_location)}\u00a0km`,
  NumberOfShiftsWorkedForTenant: ({ number_of_worked_shifts_for_tenant }) => (
    <IconLabel icon="history" label={number_of_worked_shifts_for_tenant} />
  ),
  LaborRelation: ({ labor_relations }) =>
    labor_relations?.map((relation) => (
      <EnumValueIcon key={relation} enumeration={LaborRelation} value={relation} />
    )),
}

interface SortValueProps {
  sortKey: PlanningSortWorkersBy
  worker: PlanningWorker
}

/** What a worker's row shows of the order that the workers are in. */
export const SortValue = ({ sortKey, worker }: SortValueProps) => displays[sortKey]?.(worker) ?? null

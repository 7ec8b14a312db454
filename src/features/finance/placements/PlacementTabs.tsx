// What the page of a placement shows of it.
import { unionBy } from 'es-toolkit'
import { useMemo } from 'react'
import { DeclareShiftsInPlacementForm } from '@/blocks/declarations/placement/DeclareShiftsInPlacementForm'
import { PlacementOverview } from '@/blocks/placements/PlacementOverview'
import { ShiftTable } from '@/blocks/shifts/table/ShiftTable'
import { filterFromObject } from '@/core/filter/query'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import { useSteadyValue } from '@/core/util/useSteadyValue'
import type { Placement, Shift } from '@/domain/records/shifts'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'
import { DeletePlacementForm } from './DeletePlacementForm'
import { EditPlacementForm } from './EditPlacementForm'

const { placements } = staffRoutes.administration

interface PlacementTabProps {
  placement: Placement
}

/** As the store has it, with its people and places; one that a colleague deletes stays as it was. */
function useStoredPlacement({ placement }: PlacementTabProps): Placement {
  const stored = useSyncModel('placements', placement.id)
  // The last value is held only when the record has gone and the id is still the same, so another
  // placement never shows the former one's data. If the store never had the placement, the given
  // one is used.
  return useSteadyValue(stored, (last) => !stored && last?.id === placement.id) ?? placement
}

/**
 * Only declared shifts are fetched, in one page that is large enough to hold them all, so the
 * other shifts have to come from the placement itself.
 */
export function PlacementOverviewTab({ placement }: PlacementTabProps) {
  // neither the store nor the placement has the declarations of long ago, which tell who didn't work
  const { records: declared = [] } = useUpToDateApiQuery<Shift>(
    '/resources/shifts',
    {
      filter: filterFromObject({ placement_id: placement.id, status: 'Declared' }),
      include: ['declarations.components'],
      pageSize: 10_000_000,
    },
    ['shifts', 'declarations'],
    { isSilent: true },
  )
  // For an id that is in both lists the first one wins, so a fetched shift replaces the
  // placement's own. Fetched 1 and own 1 and 2 give the fetched 1 and the own 2. Until there is an
  // answer, the placement's own shifts are shown.
  const shifts = unionBy(declared, placement.shifts ?? [], ({ id }) => id)
  return (
    <PlacementOverview
      placement={{ ...placement, shifts }}
      allShiftsUri={placements.show(placement.id).shifts}
    />
  )
}

/**
 * The shifts are all of one worker, so that column says nothing here. The location is left out
 * only when there is exactly one: with several, or null for the whole client, it tells the shifts
 * apart.
 */
export const PlacementShiftsTab = ({ placement }: PlacementTabProps) => (
  <FilterProvider type="Shift">
    <ShiftTable
      contextModel={placement}
      hideColumns={placement.location_ids?.length === 1 ? ['worker', 'location'] : ['worker']}
    />
  </FilterProvider>
)

export function PlacementDeclareTab(props: PlacementTabProps) {
  const stored = useStoredPlacement(props)
  // The shifts come from the given placement and replace those of the stored one, while the other
  // fields are the store's.
  const { id, shifts } = props.placement
  // the store lacks the days of over a month ago
  const placement = useMemo(() => ({ ...stored, shifts }), [stored, shifts])
  return <DeclareShiftsInPlacementForm placement={placement} redirectTo={placements.show(id).$} />
}

/**
 * Uses the stored placement because it has the people that the form shows, and because it is held
 * when a colleague deletes it, so what was typed stays on screen. It calls a hook, so it has to be
 * rendered as a component.
 */
export const PlacementEditTab = (props: PlacementTabProps) => (
  <EditPlacementForm
    placement={useStoredPlacement(props)}
    redirectTo={placements.show(props.placement.id).$}
    refetch
  />
)

/**
 * The path that is returned leads to the list, as the page of a deleted placement can't be gone
 * back to.
 */
export const PlacementDeleteTab = (props: PlacementTabProps) => (
  <DeletePlacementForm placement={useStoredPlacement(props)} onDeleted={() => placements.index} />
)

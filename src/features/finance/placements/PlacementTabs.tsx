// What the page of a placement shows of it.
import { DeclareShiftsInPlacementForm } from '@/blocks/declarations/placement/DeclareShiftsInPlacementForm'
import { PlacementOverview } from '@/blocks/placements/PlacementOverview'
import { ShiftTable } from '@/blocks/shifts/table/ShiftTable'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import type { Placement } from '@/domain/records/shifts'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import { DeletePlacementForm } from './DeletePlacementForm'
import { EditPlacementForm } from './EditPlacementForm'

const { placements } = staffRoutes.administration

interface PlacementTabProps {
  placement: Placement
}

/** As the store has it, with its people and places. */
const useStoredPlacement = ({ placement }: PlacementTabProps): Placement =>
  useSyncModel('placements', placement.id) ?? placement

export const PlacementOverviewTab = ({ placement }: PlacementTabProps) => (
  <PlacementOverview placement={placement} allShiftsUri={placements.show(placement.id).shifts} />
)

export const PlacementShiftsTab = ({ placement }: PlacementTabProps) => (
  <FilterProvider type="Shift">
    <ShiftTable
      contextModel={placement}
      hideColumns={placement.location_ids?.length === 1 ? ['worker', 'location'] : ['worker']}
    />
  </FilterProvider>
)

export const PlacementDeclareTab = (props: PlacementTabProps) => (
  <DeclareShiftsInPlacementForm
    placement={useStoredPlacement(props)}
    redirectTo={placements.show(props.placement.id).$}
  />
)

export const PlacementEditTab = (props: PlacementTabProps) => (
  <EditPlacementForm
    placement={useStoredPlacement(props)}
    redirectTo={placements.show(props.placement.id).$}
    refetch
  />
)

export const PlacementDeleteTab = (props: PlacementTabProps) => (
  <DeletePlacementForm placement={useStoredPlacement(props)} onDeleted={() => placements.index} />
)

import { sortBy } from 'es-toolkit'
import { usePlacementSettingsProperties } from '@/blocks/placements/usePlacementSettingsProperties'
import { type PlacementSearch, usePlacements } from '@/blocks/placements/usePlacements'
import { ValidityPeriod } from '@/blocks/placements/ValidityPeriod'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import type { Placement } from '@/domain/records/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'
import { List } from '@/ui/lists/List'

interface PlacementsListProps extends PlacementSearch {
  linkTo?: (placement: Placement) => string
}

/** Placements with what is agreed in them, the oldest first. */
export const PlacementsList = ({ linkTo, ...search }: PlacementsListProps) => (
  <List
    items={sortBy(usePlacements(search), ['valid_from']).map((placement) => ({
      key: placement.id,
      ...modelIcons.placement,
      title: compact([getWorkerName(placement.worker), placement.client?.name]).join(' → '),
      meta: [
        <ValidityPeriod
          key="validity"
          validFrom={placement.valid_from}
          validThrough={placement.valid_through}
          showNotYetValidWarning
        />,
      ],
      body: <PlacementSettings placement={placement} />,
      linkTo: linkTo?.(placement),
    }))}
  />
)

const PlacementSettings = ({ placement }: { placement: Placement }) => (
  <PropertyGrid properties={usePlacementSettingsProperties(placement)} />
)

/*
 * Turns the placements that match a search into list rows, sorted by the date they start. Each row
 * has the names of worker and client as its title, the period of validity below it and the agreed
 * settings as its body. When nothing matches, a notice takes the place of the list.
 */
import { sortBy } from 'es-toolkit'
import { usePlacementSettingsProperties } from '@/blocks/placements/usePlacementSettingsProperties'
import { type PlacementSearch, usePlacements } from '@/blocks/placements/usePlacements'
import { ValidityPeriod } from '@/blocks/placements/ValidityPeriod'
import { useI18n } from '@/core/i18n/useI18n'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import type { Placement } from '@/domain/records/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'
import { List } from '@/ui/lists/List'
import { NoContent } from '@/ui/primitives/notices/NoContent'

interface PlacementsListProps extends PlacementSearch {
  /**
   * Without this the rows get no link.
   */
  linkTo?: (placement: Placement) => string
}

/** Placements with what is agreed in them, the oldest first. */
export function PlacementsList({ linkTo, ...search }: PlacementsListProps) {
  const { t } = useI18n('modules.workers.grid-items.placements')
  // The search is every prop except linkTo, so a new prop that isn't a search term must be taken
  // out above as well.
  const placements = usePlacements(search)
  if (!placements.length) return <NoContent message={t('none')} />
  return (
    <List
      items={sortBy(placements, ['valid_from']).map((placement) => ({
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
}

/**
 * The settings come from a hook, which may not be called in the loop over placements, as their
 * number can change between renders. A component per row gives each call its own place.
 */
const PlacementSettings = ({ placement }: { placement: Placement }) => (
  <PropertyGrid properties={usePlacementSettingsProperties(placement)} />
)

/*
 * Shows a few locations as separate labels and a larger number as a count that lists them on
 * hover. An empty list shows the count in a muted colour, without a tooltip.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { getLocationTitle } from '@/core/titles/recordTitle'
import type { Location } from '@/domain/records/people'
import { modelIcons } from '@/ui/icons/modelIcons'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { ListTooltipLabel } from './ListTooltipLabel'
import { LocationLabel } from './LocationLabel'

interface LocationsLabelProps {
  locations: readonly Location[]
  /** More than so many are only counted. */
  maxToDisplay?: number
}

export function LocationsLabel({ locations, maxToDisplay = 2 }: LocationsLabelProps) {
  const word = useBundleTranslator('words')
  const { icon, color } = modelIcons.location
  const count = word('x-locations', { count: locations.length })
  if (!locations.length) return <IconLabel icon={icon} color="muted" label={count} />
  // The limit itself still fits: with the default of 2, two locations are drawn and three are
  // counted.
  if (locations.length > maxToDisplay) {
    // The tooltip names them with getLocationTitle, where the separate labels leave the choice to
    // LocationLabel.
    const items = locations.map((location) => ({ key: location.id, label: getLocationTitle(location), icon }))
    return <ListTooltipLabel icon="info-circle" color={color} label={count} items={items} />
  }
  return (
    <Flex wrap gap={[1, 3]}>
      {locations.map((location) => (
        <LocationLabel key={location.id} location={location} />
      ))}
    </Flex>
  )
}

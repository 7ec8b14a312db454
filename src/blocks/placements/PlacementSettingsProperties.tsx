/*
 * Puts the properties that the hook derives from the settings in a grid.
 */
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import type { Placement } from '@/domain/records/shifts'
import { usePlacementSettingsProperties } from './usePlacementSettingsProperties'

/** The rules of a placement that are set. */
export function PlacementSettingsProperties({ placement }: { placement: Pick<Placement, 'settings'> }) {
  const properties = usePlacementSettingsProperties(placement)
  // Comparing gives a boolean, which React leaves out when false; a bare 0 would be printed.
  return properties.length > 0 && <PropertyGrid properties={properties} />
}

/*
 * Shows one location on a card, by giving `LocationsMap` a list of one. On a touch or small screen
 * that shows a row instead of a map, so it is drawn without coordinates too; elsewhere it needs
 * `geo_location`. The name and address below it are for larger screens, and only when asked for
 * and when there is an address.
 */
import styled from '@emotion/styled'
import { getLocationName } from '@/domain/labels/locationName'
import type { Location } from '@/domain/records/people'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { Text } from '@/ui/primitives/text/Text'
import { fontSize, radius, space, surfaceBackground } from '@/ui/theme/styles'
import { AddressDisplay } from './AddressDisplay'
import { LocationsMap } from './LocationsMap'

interface LocationMapCardProps {
  location: Location
  showAddress?: boolean
}

/** Where a location is. On a phone its row has the address already. */
export function LocationMapCard({ location, showAddress = false }: LocationMapCardProps) {
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  return (
    <Card>
      {(isTouchOrSmall || location.geo_location) && <LocationsMap locations={[location]} inline />}
      {showAddress && !isTouchOrSmall && location.address && (
        <Texts>
          <Text bold>{getLocationName(location)}</Text>
          <AddressDisplay address={location.address} />
        </Texts>
      )}
    </Card>
  )
}

const Card = styled.div`
  overflow: hidden;
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  font-size: ${fontSize(2)};
`

const Texts = styled.div`
  padding: ${space(3)};
`

/*
 * Shows a location's name with an optional icon and address. The record comes from the props or,
 * by id, from the store; showClient then decides which function names it. Only the name is a link,
 * while the icon and address stay outside it.
 */
import { useSyncModel } from '@/core/store/readers'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { formatAddress } from '@/domain/address/format'
import type { Location } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { IconBox } from '@/ui/primitives/IconBox'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { LabelLink } from './LabelLink'
import { LabelLine, LabelTexts } from './labelParts'
import { getLocationName } from './locationName'
import { useNameOfLocation } from './namesakes'
import { type LabelTarget, useLabelTarget } from './recordPage'

interface LocationLabelProps extends LabelTarget {
  location?: Location | null
  /** Of a location in the store, when there is no record at hand. */
  id?: RecordId | null
  hideIcon?: boolean
  showAddress?: boolean
  /** By default where another location has the same name. */
  showClient?: boolean
}

export function LocationLabel(props: LocationLabelProps) {
  const { location, id, hideIcon, showAddress, showClient, ...target } = props
  // Looks nothing up by name of resource when the record was passed in, though the hook still
  // runs.
  const stored = useSyncModel(location ? null : 'locations', id)
  const shown = location ?? stored
  const nameOfLocation = useNameOfLocation()
  const page = useLabelTarget('locations', shown, target)
  if (!shown) return <EmptyValue />
  // Three cases: true uses getLocationTitle, false uses getLocationName, and leaving it out lets
  // nameOfLocation decide. That is why false is compared strictly; a plain falsy test would take
  // the default for a refusal.
  const nameOf = showClient ? getLocationTitle : showClient === false ? getLocationName : nameOfLocation
  const name = nameOf(shown)
  return (
    <LabelLine title={name}>
      {!hideIcon && <IconBox {...modelIcons.location} />}
      <LabelTexts>
        <LabelLink to={page}>{name}</LabelLink>
        {showAddress && shown.address && <SmallText muted>{formatAddress(shown.address)}</SmallText>}
      </LabelTexts>
    </LabelLine>
  )
}

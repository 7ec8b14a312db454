/*
 * Shows a placement as a translated word with its number, since only its id is needed. The record
 * may be passed in or found in the store by id, and the label links when useLabelTarget gives a
 * page.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import type { Placement } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { LabelLink } from './LabelLink'
import { type LabelTarget, useLabelTarget } from './recordPage'

interface PlacementLabelProps extends LabelTarget {
  placement?: Pick<Placement, 'id'> | null
  /** Of a placement in the store, when there is no record at hand. */
  id?: RecordId | null
  hideIcon?: boolean
}

export function PlacementLabel({ placement, id, hideIcon, ...target }: PlacementLabelProps) {
  const word = useBundleTranslator('words')
  // An id that the store doesn't know leads to the empty value below, even though the number
  // itself is known.
  const stored = useSyncModel(placement ? null : 'placements', id)
  const shown = placement ?? stored
  const page = useLabelTarget('placements', shown, target)
  if (!shown) return <EmptyValue />
  // Placement 12 becomes the word followed by '#12', with or without the icon.
  const label = `${word('placement')} #${shown.id}`
  return (
    <LabelLink to={page}>
      {hideIcon ? label : <IconLabel icon={modelIcons.placement.icon} label={label} />}
    </LabelLink>
  )
}

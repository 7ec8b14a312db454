/*
 * Puts what findSharedProperties found into one short block above the list, and shows nothing when
 * nothing is shared.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { getLocationTitle } from '@/core/titles/recordTitle'
import type { FindWorkShiftGroup } from '@/domain/find-work/context'
import { modelIcons } from '@/ui/icons/modelIcons'
import { MetaList } from '@/ui/lists/MetaList'
import { Flex } from '@/ui/primitives/layout/Flex'
import { SmallText } from '@/ui/primitives/text/SmallText'
import type { SharedProperties } from './sharedProperties'

/** "Bakkerij Bos (Utrecht)", or where workers may not know the name yet "Utrecht". */
function describePlace({ canSeeClientAndLocationName, location, shifts }: FindWorkShiftGroup) {
  const city = shifts[0]?.location_city
  // Returns before the title is made, so the name cannot end up in the text; without a city there
  // is no place at all.
  if (!canSeeClientAndLocationName) return city
  const title = getLocationTitle(location)
  return city ? `${title} (${city})` : title
}

/** What all groups of the list have in common. */
export function FindWorkSharedProperties({ placeOf, flowPreset, role }: SharedProperties) {
  const { t, tt, attr } = useI18n('components.find-work.list-item')
  const place = placeOf && describePlace(placeOf)
  // Tests the text and not placeOf, which can be there while its text is missing. The label of the
  // preset can be fixed, because findSharedProperties passes a preset on only when its key is
  // WorkerCanBook.
  if (!place && !flowPreset && !role) return null
  return (
    <Flex vertical gap={1} padding={[2, 3]}>
      <SmallText muted>{t('shared-properties')}</SmallText>
      <MetaList
        color="primary"
        items={[
          place && { key: 'location', icon: modelIcons.location.icon, label: place },
          flowPreset && { key: 'preset', icon: 'check-double', label: t('flow-preset.WorkerCanBook') },
          role && {
            key: 'role',
            icon: modelIcons.role.icon,
            label: `${attr('role_id')} = ${tt(role.title)}`,
          },
        ]}
      />
    </Flex>
  )
}

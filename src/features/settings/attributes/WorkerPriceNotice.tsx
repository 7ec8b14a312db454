import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { isAttributeListed } from '@/domain/attributes/policies'
import type { AttributeDefinition } from '@/domain/records/attributes'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { asksFor } from './attributeDeletion'

/** Workers see in their own app what they earn: it can't go by a field that is kept from them. */
export function WorkerPriceNotice({ definition }: { definition: AttributeDefinition }) {
  const { t } = useI18n('settings.attributes')
  const isKnown = isAttributeListed(definition, {
    userType: 'Worker',
    hideAttributesOnlyWithRelationship: false,
  })
  const houses = useOptionalSyncResource(isKnown ? null : 'salaryHouses').filter(
    ({ target, shift_filter }) => target === 'WorkerRate' && asksFor(shift_filter, definition.name),
  )
  if (!houses.length) return null
  const titles = houses.map(({ title }) => title).join(', ')
  return <InfoMessage iconColor="warning" message={t('decides-on-pay', { titles })} />
}

/*
 * Draws two toggles, for rates and for contracts, where on means hidden; it keeps no state of its
 * own.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { Toggle } from '@/ui/inputs/choices/Toggle'

/** What the client portal hides from a contact. */
export function ClientContactFlagsFields() {
  const { t } = useI18n('components.client-contact-fields')
  return (
    <>
      <Toggle name="hide_rates" label={t('hide-rates')} labelIcon="circle-euro" />
      <Toggle name="hide_contracts" label={t('hide-contracts')} labelIcon="file-contract" />
    </>
  )
}

import { uniqBy } from 'es-toolkit'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import type { PostalAddress } from '@/domain/records/people'
import { FormField, type FormFieldProps } from '@/ui/forms/FormField'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import { formatAddress } from './format'

interface LocationNameFieldProps extends FormFieldProps {
  clientName?: string | null
  address?: PostalAddress | null
}

const suggest = (name: string, icon: IconName, reason: string): SelectOption => ({
  value: name,
  label: name,
  icon,
  meta: [{ key: 'reason', icon: 'info-circle', label: reason }],
})

/** What a location is called: any name, or one that follows from its address or client. */
export function LocationNameField({ clientName, address, ...field }: LocationNameFieldProps) {
  const t = useBundleTranslator('components.location-fields')
  // an address that is still being typed has no street yet
  const street = address?.street
  const suggestions = compact([
    street && suggest(street, 'map-marker', t('name.same-as-address')),
    address?.city &&
      street &&
      suggest(formatAddress(address), 'map-marker-alt', t('name.same-as-full-address')),
    clientName && suggest(clientName, modelIcons.client.icon, t('name.same-as-client')),
  ])
  return (
    <FormField info={t('name.help')} {...field}>
      <Select combo options={uniqBy(suggestions, ({ value }) => value)} />
    </FormField>
  )
}

import { uniqBy } from 'es-toolkit'
import { useRef } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { useChange } from '@/core/util/useChange'
import type { PostalAddress } from '@/domain/records/people'
import { FormField, type FormFieldProps } from '@/ui/forms/FormField'
import { useFieldValue } from '@/ui/forms/useFieldValue'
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

const nameSources = ['street', 'address', 'client'] as const

type PlaceNames = Partial<Record<(typeof nameSources)[number], string | null>>

/** Another address or client takes the name along that a location has from the one before. */
function useFollowingName(fieldName: string, names: PlaceNames): void {
  const [name, setName] = useFieldValue<string | null | undefined>(fieldName)
  const findSource = () => nameSources.find((each) => name && names[each] === name)
  const given = useRef({ name, source: findSource() })
  useChange(JSON.stringify([name, names]), () => {
    // for a moment a street that is being typed may read like a name that someone gave
    const source = name === given.current.name ? given.current.source : findSource()
    const next = (source && names[source]) || name
    if (next !== name) setName(next)
    given.current = { name: next, source }
  })
}

/** What a location is called: any name, or one that follows from its address or client. */
export function LocationNameField({ clientName, address, ...field }: LocationNameFieldProps) {
  const t = useBundleTranslator('components.location-fields')
  // an address that is still being typed has no street yet
  const street = address?.street
  const fullAddress = address?.city && street ? formatAddress(address) : undefined
  useFollowingName(field.name, { street, address: fullAddress, client: clientName })
  const suggestions = compact([
    street && suggest(street, 'map-marker', t('name.same-as-address')),
    fullAddress && suggest(fullAddress, 'map-marker-alt', t('name.same-as-full-address')),
    clientName && suggest(clientName, modelIcons.client.icon, t('name.same-as-client')),
  ])
  return (
    <FormField info={t('name.help')} {...field}>
      <Select combo options={uniqBy(suggestions, ({ value }) => value)} />
    </FormField>
  )
}

import { useI18n } from '@/core/i18n/useI18n'
import { AutomaticProcessingPreference } from '@/domain/finance/enums'
import { FormField } from '@/ui/forms/FormField'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { groupingSwitches } from './invoiceGrouping'

interface InvoicePreferenceFieldsProps {
  /** Only some adapters group what they invoice. */
  enableGroupingPreferences?: boolean
  /** Shows that invoices are made by location, which can't be changed here. */
  alwaysGroupByLocation?: boolean
}

/** The fields of invoice preferences, for the form section around them. */
export function InvoicePreferenceFields({
  enableGroupingPreferences,
  alwaysGroupByLocation,
}: InvoicePreferenceFieldsProps) {
  const { t } = useI18n('modules.invoice.preferences')
  return (
    <>
      <FormField name="automatic_processing">
        <EnumSelect enumeration={AutomaticProcessingPreference} />
      </FormField>
      {enableGroupingPreferences &&
        groupingSwitches.map(({ name, icon, color }) => (
          <Toggle
            key={name}
            name={name}
            label={t(name.replaceAll('_', '-'))}
            labelIcon={icon}
            labelIconColor={color}
            isDisabled={name === 'group_by_location' && alwaysGroupByLocation}
          />
        ))}
    </>
  )
}

/*
 * Draws a select for automatic processing and, when the caller turns them on, a toggle for each
 * entry of groupingSwitches. It keeps no values of its own: the controls are tied to the
 * preferences by field name alone, so a name must match its key in the record.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { AutomaticProcessingPreference } from '@/domain/finance/enums'
import type { TransformValue } from '@/ui/forms/engine/useFormControl'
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

/**
 * A missing preference (null or undefined) is shown as 'Disabled', so the select has a choice
 * picked; what the user chooses goes back unchanged.
 */
const orDisabled: TransformValue<AutomaticProcessingPreference> = {
  cast: (stored: AutomaticProcessingPreference | null | undefined) => stored ?? 'Disabled',
  uncast: (chosen) => chosen,
}

/** The fields of invoice preferences, for the form section around them. */
export function InvoicePreferenceFields({
  enableGroupingPreferences,
  alwaysGroupByLocation,
}: InvoicePreferenceFieldsProps) {
  // Label keys follow from the field names: 'group_by_location' is looked up as
  // 'group-by-location', so a new switch needs a text under its dashed name.
  const { t } = useI18n('modules.invoice.preferences')
  return (
    <>
      <FormField name="automatic_processing">
        <EnumSelect enumeration={AutomaticProcessingPreference} transformValue={orDisabled} />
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

/*
 * Asks for the start and end date of a contract, both stored in the form around it.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { ContractType } from '@/domain/records/contracts'
import { DateInput } from '@/ui/dates/DateInput'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'

/** From when until when the contract holds. */
export function ContractValiditySection({ type }: { type: ContractType }) {
  const t = useBundleTranslator('components.contracts.contract-form')
  // The type's requires_valid_through_date decides whether the end date is marked optional. The
  // input can be emptied in either case, so requiring a date is left to the form's validation.
  return (
    <FormSection title={t('sections.validity')} icon="calendar">
      <FieldRow>
        <FormField name="valid_from">
          <DateInput />
        </FormField>
        <FormField name="valid_through" optional={!type.settings.requires_valid_through_date}>
          <DateInput nullable />
        </FormField>
      </FieldRow>
    </FormSection>
  )
}

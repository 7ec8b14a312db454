/*
 * Asks for the period in both the new and the edit form. It also reads the number of extra days
 * from the settings in the same form, so the info at the last day follows what is filled in there.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { DateInput } from '@/ui/dates/DateInput'
import { FormField } from '@/ui/forms/FormField'
import { useFormData } from '@/ui/forms/useFormData'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'

/** The first and the last day of a placement, which isn't the last when the placement extends itself. */
export function PlacementPeriodFields() {
  const { t, attr } = useI18n('modules.placements.settings.info')
  const lastDay = useFormData<string | null>('valid_through')
  const extraDays = useFormData<number | null>('settings.auto_extend_with_x_days')
  // Both are needed: without a last day there is nothing to extend, and null or 0 extra days
  // extend nothing. A last day of 2026-03-31 with 30 extra days shows the info.
  const goesOn = lastDay && extraDays
  return (
    <FieldRow>
      <FormField name="valid_from">
        <DateInput />
      </FormField>
      <FormField
        name="valid_through"
        info={goesOn ? t('goes-on-after-last-day', { field: attr('auto_extend_with_x_days') }) : undefined}
        optional
      >
        <DateInput nullable />
      </FormField>
    </FieldRow>
  )
}

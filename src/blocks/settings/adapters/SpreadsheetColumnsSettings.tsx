/*
 * Combines the ordered choice of columns for a spreadsheet of shifts with switches and lists for
 * extra columns. The chooser gets the base model and the relationships to offer attributes from,
 * and keeps its result in the columns field. The options for additional rates come from the
 * tenant's salary settings rather than from this form.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { percentageListTransform } from '@/domain/reports/percentageList'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { FormSection } from '@/ui/forms/FormSection'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { ListInput } from '@/ui/inputs/lists/ListInput'
import { OptionalField } from '@/ui/inputs/OptionalField'
import { Select } from '@/ui/select/Select'
import { SpreadsheetColumnChooser } from './SpreadsheetColumnChooser'

/**
 * Stands outside the component so that each render passes the same array: the chooser's memo
 * depends on it and would otherwise work out all columns again. A dotted path takes more than one
 * step, as in worker.user.first_name, an attribute of the worker's user.
 */
const relationships = [
  'shiftType',
  'worker',
  'worker.user',
  'worker.address',
  'location',
  'location.address',
  'client',
  'role',
]

/** What a spreadsheet of declared shifts holds. */
export function SpreadsheetColumnsSettings() {
  const { t } = useI18n('modules.declaration-component-export.settings')
  // Without such types in the settings the select gets no options instead of failing; the form
  // stores their keys and shows their labels.
  const { additional_rate_agreement_types: rateTypes = [] } = useTenantSettings('Salary')
  return (
    <>
      <SpreadsheetColumnChooser name="columns" model="Shift" relationships={relationships} />
      <FormSection sub title={t('settings')} icon="cog">
        <Toggle name="add_amount_columns" label={t('add-amount-columns')} labelIcon="circle-euro" />
        <Toggle name="add_expense_columns" label={t('add-expense-columns')} labelIcon="receipt" />
        <OptionalField
          name="fixed_percentage_columns"
          label={t('fixed-percentage-columns.toggle')}
          toggleIcon="badge-percent"
        >
          <ListInput
            transformValue={percentageListTransform}
            placeholder={t('fixed-percentage-columns.placeholder')}
          />
        </OptionalField>
        <OptionalField
          name="additional_rate_keys"
          label={t('additional-rate-keys.toggle')}
          toggleIcon="coins"
          info={t('additional-rate-keys.info')}
        >
          <Select multiple options={rateTypes.map(({ key, label }) => ({ value: key, label }))} />
        </OptionalField>
      </FormSection>
    </>
  )
}

/*
 * Renders the fields for the expense settings of a cost component, led by the expense type chosen
 * in the surrounding form. That type is read live from the form data, so a new choice swaps the
 * fields at once. Units add a label and a price, minutes a percentage, and an amount only the
 * limits, which each chosen type gets. The mediation fields do not depend on the type.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { getExpenseInput } from '@/domain/costs/expenseTypes'
import { CostComponentExpenseType } from '@/domain/enums/costs'
import type { ExpenseSettings } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { EnumSelect } from '@/ui/select/EnumSelect'

/**
 * Without a kept type all expense types are offered; with one, the select holds that single
 * option.
 */
interface CostComponentExpenseSettingsSectionProps {
  /** Of an expense that is declared already: an amount would be read as a number of units. */
  keptType?: CostComponentExpenseType
}

/** How workers declare an expense, and what the agency adds to it. */
export function CostComponentExpenseSettingsSection({ keptType }: CostComponentExpenseSettingsSectionProps) {
  const { t, word } = useI18n('settings.cost-component.form.settings')
  // The path is written in full here, while the fields inside the section use short names. Until a
  // type is chosen the value is empty and no limits are shown.
  const type = useFormData<CostComponentExpenseType | null | undefined>('expense_settings.expense_type')
  return (
    <FormSection name="expense_settings" title={t('title')} icon="cogs">
      <InfoMessage unimportant message={t('where-allowed')} />
      <FormField name="expense_type">
        <EnumSelect enumeration={CostComponentExpenseType} only={keptType && [keptType]} />
      </FormField>
      {type === 'Units' && (
        <FieldRow>
          <FormField name="unit_label" info={t('unit-label.info')}>
            <TextInput />
          </FormField>
          <FormField name="amount_per_unit">
            <CurrencyInput />
          </FormField>
        </FieldRow>
      )}
      {type === 'Minutes' && (
        <FormField name="percentage_of_hourly_base_rate">
          <NumberInput placeholder="100" min={-500} max={500} endLabel="%" />
        </FormField>
      )}
      {type && <LimitFields type={type} />}
      <FormSection sub title={t('mediation.title')} icon="badge-percent">
        <FieldRow>
          <FormField name="mediation_amount" info={word('declaration-mediation.amount')} optional>
            <CurrencyInput icon="plus-square" nullable />
          </FormField>
          <FormField name="mediation_percentage" info={word('declaration-mediation.percentage')} optional>
            <NumberInput endLabel="%" nullable />
          </FormField>
        </FieldRow>
      </FormSection>
    </FormSection>
  )
}

function LimitFields({ type }: { type: CostComponentExpenseType }) {
  const { t } = useI18n('settings.cost-component.form.settings')
  // The label is read from the form, not from the stored record, so the limits follow what is
  // being typed, such as "km".
  const unitLabel = useFormData<ExpenseSettings['unit_label']>('expense_settings.unit_label')
  // Minimum and maximum are entered in the input that belongs to the type, so this needs a type
  // that has been chosen. The capital letter lets JSX treat the variable as a component.
  const ValueInput = getExpenseInput(type)
  const expenseSettings = { unit_label: unitLabel }
  return (
    <FieldRow>
      <FormField name="min_value" info={t('min-value.info')} optional>
        <ValueInput expenseSettings={expenseSettings} />
      </FormField>
      <FormField name="max_value" info={t('max-value.info')} optional>
        <ValueInput expenseSettings={expenseSettings} />
      </FormField>
      {type === 'Units' && (
        <FormField name="unit_step" info={t('unit-step.info')} optional>
          <NumberInput />
        </FormField>
      )}
    </FieldRow>
  )
}

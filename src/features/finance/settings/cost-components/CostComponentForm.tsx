/*
 * Builds the form that creates or changes a cost component and cleans its data before it is sent.
 * The initial data comes from the record or from defaults, and the chosen type then decides which
 * further fields appear. Where the component is in use, the list of alike types limits the type
 * and also fixes how an expense is entered. On submit, unit settings that no longer fit the input
 * are cleared.
 */
import { omit } from 'es-toolkit'
import { type ComponentProps, useMemo } from 'react'
import { IconSelect } from '@/blocks/settings/IconSelect'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useI18n } from '@/core/i18n/useI18n'
import { CostComponentType, isExpenseComponent, isMarginComponentType } from '@/domain/enums/costs'
import { PayableBy, VatRate } from '@/domain/finance/enums'
import { costComponentSchema } from '@/domain/finance/schemas'
import type { CostComponent } from '@/domain/records/rates'
import { ValidityFields } from '@/ui/dates/ValidityFields'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { CostComponentExpenseSettingsSection } from './CostComponentExpenseSettingsSection'
import { useAlikeTypes } from './useAlikeTypes'

/** Without a cost component it makes a new one. */
export function CostComponentForm({ costComponent }: { costComponent?: CostComponent }) {
  // The memo keeps the same initial data between renders until another record comes in.
  const form = useSettingsRecordForm<CostComponent>('costComponents', {
    model: costComponent,
    initialData: useMemo(() => buildInitialData(costComponent), [costComponent]),
    validation: costComponentSchema,
    prepareData: (data) => withoutOtherUnits(data, costComponent),
  })
  const { t } = useI18n('settings.cost-components.form')
  // Empty when nothing restricts the type. Otherwise it is the list of types still offered, and
  // its mere presence also locks the expense type and turns on the notices.
  const alikeTypes = useAlikeTypes(costComponent)
  // nobody makes one of these, but those that there are stay so
  const isOther = costComponent?.type === 'Other'
  return (
    <Form form={form}>
      <FormSection>
        <FormField name="title">
          <TextInput />
        </FormField>
        <FormField name="short_title" optional>
          <TextInput />
        </FormField>
        <FormField name="icon" optional>
          <IconSelect nullable />
        </FormField>
        <FormField name="type" info={alikeTypes && t('in-use')}>
          <EnumSelect
            enumeration={CostComponentType}
            only={alikeTypes}
            except={isOther ? undefined : ['Other']}
          />
        </FormField>
        <FormField name="payable_by">
          <EnumSelect enumeration={PayableBy} />
        </FormField>
        <FieldsOfType isInUse={Boolean(alikeTypes)} />
      </FormSection>
      <ExpenseSection keptType={alikeTypes && costComponent?.expense_settings.expense_type} />
      <FormActions />
    </Form>
  )
}

/**
 * The order of the spreads matters: a stored payer replaces the default, and the settings come
 * last to replace the stored ones. Spreading an empty list or undefined gives an empty object. The
 * timestamps are left out and so are not sent back.
 */
const buildInitialData = (component?: CostComponent): Partial<CostComponent> => ({
  payable_by: 'Client',
  ...(component && omit(component, ['created_at', 'updated_at', 'deleted_at'])),
  // without settings the platform sends an empty list
  expense_settings: { ...component?.expense_settings },
})

/** Typed before another input was chosen, "km" would stand beside amounts, and its step would bound minutes. */
function withoutOtherUnits(component: CostComponent, stored: CostComponent | undefined): CostComponent {
  const { expense_type, unit_label, unit_step } = component.expense_settings
  if (isExpenseComponent(component) && expense_type === 'Units') return component
  // From Units with "km" and step 5 to Minutes, both become null. Minutes that stay Minutes lose
  // the label but keep the step of 5. For a new component any chosen type counts as another input.
  const isOtherInput = expense_type !== stored?.expense_settings.expense_type
  // An empty label or step adds no key, so settings that were an empty object stay one.
  return {
    ...component,
    expense_settings: {
      ...component.expense_settings,
      ...(unit_label && { unit_label: null }),
      ...(unit_step && isOtherInput && { unit_step: null }),
    },
  }
}

/**
 * Read from the form data, so the fields below follow the select before anything is saved.
 */
const useComponentType = () => useFormData<CostComponentType | null | undefined>('type')

function FieldsOfType({ isInUse }: { isInUse: boolean }) {
  const { t } = useI18n('settings.cost-components.form')
  const type = useComponentType()
  if (!type) return null
  if (isMarginComponentType(type)) {
    return (
      // booked shifts are priced with the rate of this one
      <FormField
        name="default_vat_rate"
        infoIcon="exclamation-triangle"
        info={isInUse && type === 'MediationAmount' ? t('vat-in-use') : undefined}
      >
        <EnumSelect enumeration={VatRate} />
      </FormField>
    )
  }
  // The validity dates are kept within the expense settings. Types that are neither margin nor
  // expense, such as SalaryBase, get no further field here.
  return isExpenseComponent(type) && <ValidityFields name="expense_settings" />
}

function ExpenseSection(props: ComponentProps<typeof CostComponentExpenseSettingsSection>) {
  const type = useComponentType()
  return type && isExpenseComponent(type) && <CostComponentExpenseSettingsSection {...props} />
}

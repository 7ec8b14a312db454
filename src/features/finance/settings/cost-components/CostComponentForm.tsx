import { omit } from 'es-toolkit'
import { type ComponentProps, useMemo } from 'react'
import { IconSelect } from '@/blocks/settings/IconSelect'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { CostComponentType, isExpenseComponent, isMarginComponentType } from '@/domain/enums/costs'
import { PayableBy, VatRate } from '@/domain/finance/enums'
import { costComponentSchema } from '@/domain/finance/schemas'
import { isSalaryComponentType } from '@/domain/rates/client/components'
import type { CostComponent } from '@/domain/records/rates'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { ValidityFields } from '@/ui/dates/ValidityFields'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { CostComponentExpenseSettingsSection } from './CostComponentExpenseSettingsSection'

/** Without a cost component it makes a new one. */
export function CostComponentForm({ costComponent }: { costComponent?: CostComponent }) {
  const form = useSettingsRecordForm<CostComponent>('costComponents', {
    model: costComponent,
    initialData: useMemo(() => buildInitialData(costComponent), [costComponent]),
    validation: costComponentSchema,
    prepareData: (data) => withoutOtherUnits(data, costComponent),
  })
  const { t } = useI18n('settings.cost-components.form')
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
        <FormField name="type">
          <EnumSelect
            enumeration={CostComponentType}
            only={alikeTypes}
            except={isOther ? undefined : ['Other']}
          />
        </FormField>
        {alikeTypes && <InfoMessage unimportant message={t('in-use')} />}
        <FormField name="payable_by">
          <EnumSelect enumeration={PayableBy} />
        </FormField>
        <FieldsOfType />
      </FormSection>
      <ExpenseSection keptType={alikeTypes && costComponent?.expense_settings.expense_type} />
      <FormActions />
    </Form>
  )
}

const typesByValue: readonly (readonly CostComponentType[])[] = [
  ['MediationPercentage', 'CostsPercentage'],
  ['MediationAmount', 'CostsAmount'],
  ['TravelExpenses', 'Expenses'],
]

/**
 * The types that read an agreed value in the same way, for a component that prices are made of: 28 % would become
 * € 28 an hour, for booked shifts too.
 */
function useAlikeTypes(component: CostComponent | undefined): readonly CostComponentType[] | undefined {
  const components = useOptionalSyncResource('costComponents')
  const marginFormulas = useOptionalSyncResource('marginFormulas')
  const clientRateAgreements = useOptionalSyncResource('clientRateAgreements')
  const placements = useOptionalSyncResource('placements')
  return useMemo(() => {
    if (!component) return undefined
    // every formula works with these, named or not
    const isNeeded =
      marginFormulas.length > 0 &&
      (isSalaryComponentType(component) ||
        (component.type === 'MediationAmount' &&
          !components.some(({ id, type }) => id !== component.id && type === component.type)))
    if (isNeeded) return [component.type]
    const isNamed = (entries: readonly { cost_component_id: number }[] | null | undefined) =>
      entries?.some(({ cost_component_id }) => cost_component_id === component.id)
    const isUsed =
      marginFormulas.some(({ configuration }) => isNamed(configuration.client_rate_components)) ||
      [
        ...marginFormulas.map(({ configuration }) => configuration),
        ...clientRateAgreements,
        ...placements.map(({ settings }) => settings),
      ].some(({ declaration_settings }) => isNamed(declaration_settings?.declarable_expenses))
    if (!isUsed) return undefined
    return typesByValue.find((types) => types.includes(component.type)) ?? [component.type]
  }, [component, components, marginFormulas, clientRateAgreements, placements])
}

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
  const isOtherInput = expense_type !== stored?.expense_settings.expense_type
  return {
    ...component,
    expense_settings: {
      ...component.expense_settings,
      ...(unit_label && { unit_label: null }),
      ...(unit_step && isOtherInput && { unit_step: null }),
    },
  }
}

const useComponentType = () => useFormData<CostComponentType | null | undefined>('type')

function FieldsOfType() {
  const type = useComponentType()
  if (!type) return null
  if (isMarginComponentType(type)) {
    return (
      <FormField name="default_vat_rate">
        <EnumSelect enumeration={VatRate} />
      </FormField>
    )
  }
  return isExpenseComponent(type) && <ValidityFields name="expense_settings" />
}

function ExpenseSection(props: ComponentProps<typeof CostComponentExpenseSettingsSection>) {
  const type = useComponentType()
  return type && isExpenseComponent(type) && <CostComponentExpenseSettingsSection {...props} />
}

import { omit } from 'es-toolkit'
import { useMemo } from 'react'
import { IconSelect } from '@/blocks/settings/IconSelect'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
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

/** Without a cost component it makes a new one. */
export function CostComponentForm({ costComponent }: { costComponent?: CostComponent }) {
  const form = useSettingsRecordForm<CostComponent>('costComponents', {
    model: costComponent,
    initialData: useMemo(() => buildInitialData(costComponent), [costComponent]),
    validation: costComponentSchema,
  })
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
          <EnumSelect enumeration={CostComponentType} except={isOther ? undefined : ['Other']} />
        </FormField>
        <FormField name="payable_by">
          <EnumSelect enumeration={PayableBy} />
        </FormField>
        <FieldsOfType />
      </FormSection>
      <ExpenseSection />
      <FormActions />
    </Form>
  )
}

const buildInitialData = (component?: CostComponent): Partial<CostComponent> => ({
  payable_by: 'Client',
  ...(component && omit(component, ['created_at', 'updated_at', 'deleted_at'])),
  // without settings the platform sends an empty list
  expense_settings: { ...component?.expense_settings },
})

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

function ExpenseSection() {
  const type = useComponentType()
  return type && isExpenseComponent(type) && <CostComponentExpenseSettingsSection />
}

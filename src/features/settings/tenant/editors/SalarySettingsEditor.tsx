import { z } from 'zod/v3'
import { SchemaTableEditor, type TableAttribute } from '@/blocks/settings/SchemaTableEditor'
import { ibanSchema } from '@/blocks/worker-edit/ibanSchema'
import { useI18n } from '@/core/i18n/useI18n'
import { randomKey } from '@/core/util/randomKey'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { IbanInput } from '@/ui/inputs/text/IbanInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { type SettingEditorProps, useSettingsForm } from '../settingEditor'

const additionalRateAgreementTypeColumns: TableAttribute[] = [
  {
    ...{ type: 'text', name: 'key', columnWidth: '25%' },
    label: { nl: 'Key', en: 'Key', de: 'Schlüssel', fr: 'Clé' },
  },
  { type: 'text', name: 'label', label: { nl: 'Titel', en: 'Title', de: 'Titel', fr: 'Titre' } },
]

const filledIn = z.string().min(1)

/** Agreements name their rates by key: two types with the same one would share a rate. */
function refuseRepeatedKeys(types: { key: string }[], context: z.RefinementCtx) {
  types.forEach(({ key }, index) => {
    if (types.findIndex((type) => type.key === key) < index)
      context.addIssue({
        code: 'custom',
        path: [index, 'key'],
        message: '@already_used' satisfies ValidationMessageKey,
      })
  })
}

const validation = z.object({
  additional_rate_agreement_types: z
    .array(z.object({ key: filledIn, label: filledIn }))
    .superRefine(refuseRepeatedKeys)
    .nullish(),
  // payment files are drawn up on this account
  debtor_iban: ibanSchema(true).nullish(),
})

const createRateType = () => ({ key: randomKey(5), label: '' })

/** The rates that agreements may hold beside the usual one, and the account that pays. */
export function SalarySettingsEditor(props: SettingEditorProps<'Salary'>) {
  const { t, attr } = useI18n('settings.tenant-settings.salary')
  return (
    <Form form={useSettingsForm({ ...props, validation })}>
      <FormSection>
        <Markdown source={t('intro')} />
        <SchemaTableEditor
          name="additional_rate_agreement_types"
          attributes={additionalRateAgreementTypeColumns}
          newRowData={createRateType}
          newRowButtonLabel={t('add')}
        />
      </FormSection>
      <FormSection title={t('bank.title')} icon="bank">
        <FieldRow>
          <FormField name="debtor_iban" label={t('bank.debtor-iban')}>
            <IbanInput />
          </FormField>
          <FormField name="debtor_iban_account_holder" label={attr('iban_account_holder')} optional>
            <TextInput />
          </FormField>
        </FieldRow>
      </FormSection>
      <FormActions />
    </Form>
  )
}

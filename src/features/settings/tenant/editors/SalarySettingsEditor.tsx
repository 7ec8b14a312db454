/*
 * Edits the extra rate types and the paying account of the Salary settings. The form starts from
 * the stored settings, and its validation refuses blank or repeated keys, blank titles and
 * mistyped accounts. LostRateTypes compares the saved types with those now in the form and counts
 * who still uses the ones that are gone, so it has to be rendered inside the Form. Its notices
 * warn without stopping a save.
 */
import { z } from 'zod/v3'
import { SchemaTableEditor, type TableAttribute } from '@/blocks/settings/SchemaTableEditor'
import { useI18n } from '@/core/i18n/useI18n'
import { randomKey } from '@/core/util/randomKey'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'
import { IbanInput } from '@/ui/inputs/text/IbanInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { ibanSchema } from '@/ui/validators/ibanSchema'
import { readSettings, type SettingEditorProps, type SettingsOf, useSettingsForm } from '../settingEditor'
import { useRateTypeUses } from '../useRateTypeUses'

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
  // The first of two equal keys is left alone and the later one is flagged: with a, b, a the third
  // row finds its key at index 0, below its own 2, and gets the issue at [2, 'key']. Two blank
  // keys count as equal too, since zod still runs this after a failed min.
  types.forEach(({ key }, index) => {
    if (types.findIndex((type) => type.key === key) < index)
      context.addIssue({
        code: 'custom',
        path: [index, 'key'],
        message: '@already_used' satisfies ValidationMessageKey,
      })
  })
}

/**
 * The check on repeated keys sits inside nullish, so a null or missing list passes without
 * reaching it.
 */
const validation = z.object({
  additional_rate_agreement_types: z
    .array(z.object({ key: filledIn, label: filledIn }))
    .superRefine(refuseRepeatedKeys)
    .nullish(),
  // payment files are drawn up on this account
  debtor_iban: ibanSchema(true).nullish(),
})

/**
 * A new row has a key from the start but a blank title, which filledIn refuses: the form can't be
 * saved until the row is named.
 */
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
        <LostRateTypes stored={readSettings(props.setting).additional_rate_agreement_types ?? []} />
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

type RateTypes = NonNullable<SettingsOf<'Salary'>['additional_rate_agreement_types']>

/** Prices go on with the amounts of a type that is gone, or has another key, while no screen shows them. */
function LostRateTypes({ stored }: { stored: RateTypes }) {
  const { t } = useI18n('settings.tenant-settings.salary')
  // This follows what is being edited, while stored holds what was last saved. With null here,
  // each stored type counts as lost.
  const types = useFormData<RateTypes | null>('additional_rate_agreement_types')
  // Only the key matters: sunday and night stored, against zondag and night in the form, leaves
  // sunday as lost. A new title loses nothing.
  const lost = stored.filter(({ key }) => !types?.some((type) => type.key === key))
  // Hooks can't be called conditionally, so the condition goes in as an argument: the records to
  // count in aren't asked for until a type is lost.
  const countUses = useRateTypeUses(lost.length > 0)
  return lost.map(({ key, label }) => {
    const count = countUses(key)
    return (
      count > 0 && <InfoMessage key={key} iconColor="warning" message={t('in-use', { count, key, label })} />
    )
  })
}

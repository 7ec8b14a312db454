/*
 * Asks for the company of a worker who works for themselves, and for what the agency needs to draw
 * up its invoices. The starting details are built from the worker, the agency's labor relations
 * and its self-billing settings. The parts of the form share state through the form data: the
 * choices for self-employment and self-billing decide which fields are drawn. Where someone has no
 * say in such a choice, a FieldValueSetter puts the stored value in its place. Before sending,
 * withoutUnseenCompany swaps the typed company for the stored one if the worker turns out to be
 * employed.
 */
import { useMemo } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import type { WriteFollowUp } from '@/core/actions/useWrite'
import { useAuth } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import type { CompanyDetails } from '@/domain/actions/account'
import { useSelfBillingSettings } from '@/domain/finance/useSelfBillingSettings'
import type { Worker } from '@/domain/records/people'
import { useLaborRelations } from '@/domain/store/tenantSettings'
import { SingleFileInput } from '@/ui/files/SingleFileInput'
import { useForm } from '@/ui/forms/engine/useForm'
import { FieldValueSetter } from '@/ui/forms/FieldValueSetter'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { modelIcons } from '@/ui/icons/modelIcons'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { IbanInput } from '@/ui/inputs/text/IbanInput'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { VatNumberInput } from '@/ui/inputs/text/VatNumberInput'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Select } from '@/ui/select/Select'
import { buildCompanyDetails, companyDetailsSchema, withoutUnseenCompany } from './companyDetails'
import { PayoutFeesList } from './PayoutFeesList'
import { listSelfEmployedOptions } from './selfEmployedOptions'

interface CompanyDetailsFormProps extends Pick<WriteFollowUp<CompanyDetails>, 'redirectTo' | 'onSuccess'> {
  worker: Worker
}

const namespace = 'components.workers.company-details'

/** The texts speak to the worker; staff who fill this in for one read of whom they are. */
function useCompanyTexts(): (key: string) => string {
  const { t } = useI18n(namespace)
  const { isStaff } = useAuth()
  // A text without a variant for staff falls back on the one for the worker, so only texts that
  // differ need an entry under for-staff.
  return (key) => (isStaff ? t(`for-staff.${key}`, { defaultValue: t(key) }) : t(key))
}

/** The company of someone who works for themselves, and who draws up its invoices. */
export function CompanyDetailsForm({ worker, ...followUp }: CompanyDetailsFormProps) {
  const { t, word } = useI18n(namespace)
  const relations = useLaborRelations()
  const selfBilling = useSelfBillingSettings()
  const { isStaff } = useAuth()
  // Serves as the start of the form, as the value for choices that can't be made, and as the
  // company to keep for an employee. A new one is built only when the worker or the agency's
  // settings change.
  const stored = useMemo(
    () => buildCompanyDetails(worker, { relations, selfBilling }),
    [worker, relations, selfBilling],
  )
  const updateCompany = useServerAction({
    action: 'update_worker_company_details',
    // Fields that were filled in before switching to employee are hidden but still in the form
    // data; here they make way for the stored ones.
    prepareData: (details: CompanyDetails) => withoutUnseenCompany(details, stored),
    toastMessage: t('updated'),
    ...followUp,
  })
  const form = useForm<CompanyDetails>({
    initialData: stored,
    validation: companyDetailsSchema({ required: word('required') }),
    onSubmit: updateCompany,
  })
  // who works for themselves may stay so, also where the agency has stopped with it
  const options = listSelfEmployedOptions(
    stored.is_self_employed ? [...relations, 'SelfEmployed'] : relations,
    t,
  )
  const { isOptIn, workerCanOptInOrOut } = selfBilling
  // Staff may choose for a worker who can't, but without isOptIn nobody can. With isOptIn true and
  // workerCanOptInOrOut false, this is true for staff and false for the worker.
  const canChooseSelfBilling = isOptIn && (workerCanOptInOrOut || isStaff)
  // A worker sees the select for self-employment when there are two options, or when the agency
  // has salaried people. Where SelfEmployed is the only relation there is nothing to decide, so
  // the stored value is set without a field.
  return (
    <Form form={form}>
      {/* what was chosen goes when the agency takes the choice away */}
      {!canChooseSelfBilling && (
        <FieldValueSetter name="self_billing_is_enabled" value={stored.self_billing_is_enabled} />
      )}
      <FormSection>
        {isStaff || options.length > 1 || relations.includes('Salaried') ? (
          <FormField name="is_self_employed">
            <Select options={options} />
          </FormField>
        ) : (
          <FieldValueSetter name="is_self_employed" value={stored.is_self_employed} />
        )}
        <CompanyFields hasVatNumber={!selfBilling.isEnabled} />
      </FormSection>
      {selfBilling.isEnabled && <InvoicingSection worker={worker} />}
      <FormActions />
    </Form>
  )
}

/**
 * Where the agency has self-billing, SelfBillingFields asks for the VAT number, so hasVatNumber is
 * false there to keep the same field from appearing twice.
 */
function CompanyFields({ hasVatNumber }: { hasVatNumber: boolean }) {
  const t = useCompanyTexts()
  // the agency can't draw up invoices without the number
  const needsNumber = useFormData<boolean>('self_billing_is_enabled')
  // Follows the form and not the stored worker, so the fields come and go with the select. The
  // hook above runs before this return, which keeps the order of hooks the same in each render.
  if (!useFormData<boolean>('is_self_employed')) return null
  return (
    <>
      <FormField name="company_name" optional>
        <TextInput autoComplete="organization" />
      </FormField>
      <FormField
        name="chamber_of_commerce_number"
        optional={!needsNumber}
        info={t(`chamber-of-commerce.${needsNumber ? 'needed' : 'info'}`)}
      >
        <TextInput inputMode="numeric" />
      </FormField>
      <FormField name="iban">
        <IbanInput />
      </FormField>
      <FormField name="iban_account_holder" optional>
        <TextInput autoComplete="name" />
      </FormField>
      {hasVatNumber && (
        <FormField name="vat_registration_number" optional>
          <VatNumberInput />
        </FormField>
      )}
    </>
  )
}

function InvoicingSection({ worker }: Pick<CompanyDetailsFormProps, 'worker'>) {
  const { word } = useI18n()
  const { fees } = useSelfBillingSettings()
  // The whole section goes for an employee, fees included, even if self-billing is still on in the
  // form data.
  if (!useFormData<boolean>('is_self_employed')) return null
  return (
    <FormSection title={word('invoicing')} icon={modelIcons.selfBilling.icon}>
      {fees && fees.length > 0 && <PayoutFeesList fees={fees} />}
      <SelfBillingChoice worker={worker} />
      <SelfBillingFields />
    </FormSection>
  )
}

/** Whether the agency draws up the invoices: not everybody may choose. */
function SelfBillingChoice({ worker }: Pick<CompanyDetailsFormProps, 'worker'>) {
  const t = useCompanyTexts()
  const { isOptIn, workerCanOptInOrOut } = useSelfBillingSettings()
  const { isStaff } = useAuth()
  // Here buildCompanyDetails has already set self-billing to true, so SelfBillingFields shows its
  // fields without anyone having chosen.
  if (!isOptIn) return <Callout icon="info-circle" message={t('self-billing.explanation.mandatory')} />
  if (!workerCanOptInOrOut && !isStaff) {
    // Someone who can't choose has the value that is stored with the worker, so the text is picked
    // by that and not by the form.
    const state = worker.self_billing_is_enabled ? 'enabled' : 'not-enabled'
    return <Callout icon="info-circle" message={t(`self-billing.explanation.ask-staff.${state}`)} />
  }
  // Left are workers who may choose, and staff. Staff who decide for a worker who may not do so
  // get a note with a lock; for the others info is false.
  return (
    <>
      <Callout icon="info-circle" message={t('self-billing.explanation.optional')} />
      <FormField
        name="self_billing_is_enabled"
        info={!workerCanOptInOrOut && t('self-billing.explanation.ask-staff.for-staff')}
        infoIcon="lock"
      >
        <YesNoSelect yesLabel={t('self-billing.yes')} noLabel={t('self-billing.no')} noIcon="ban" />
      </FormField>
    </>
  )
}

function SelfBillingFields() {
  const t = useCompanyTexts()
  // With self-billing off the invoice prefix disappears, and the schema then doesn't require it
  // either.
  if (!useFormData<boolean>('self_billing_is_enabled')) return null
  // The maxLength of 12 for the prefix equals the maximum in companyDetailsSchema; change them
  // together, or the input lets through what the schema refuses.
  return (
    <>
      <FormField name="vat_registration_number" info={t('vat-registration-number.info')}>
        <VatNumberInput />
      </FormField>
      <FormField name="invoice_number_prefix" info={t('invoice-number-prefix.info')}>
        <TextInput maxLength={12} placeholder={t('invoice-number-prefix.placeholder')} />
      </FormField>
      <FormField name="invoice_sender_address" optional info={t('invoice-sender-address.info')}>
        <TextArea rows={4} />
      </FormField>
      <FormField name="logo_file_id" optional info={t('logo.info')}>
        <SingleFileInput allowedFileTypes={['Image']} />
      </FormField>
    </>
  )
}

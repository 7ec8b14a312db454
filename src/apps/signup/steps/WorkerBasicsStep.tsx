/*
 * Draws the worker's first form: their details and, where self-employment is possible, the
 * company. What the flow fixes and what the agency offers are combined into one offer, from which
 * follow the starting value, whether there is a choice and whether the company part shows. The
 * value of is_self_employed in the form then decides which company fields appear, which are
 * checked and which are sent.
 */
import { listSelfEmployedOptions } from '@/blocks/profile/company/selfEmployedOptions'
import { useWorkerDetailsSchema } from '@/blocks/worker-edit/useWorkerDetailsSchema'
import { WorkerDetailsFields } from '@/blocks/worker-edit/WorkerDetailsFields'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { useLaborRelations } from '@/domain/store/tenantSettings'
import { FieldValueSetter } from '@/ui/forms/FieldValueSetter'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFormData } from '@/ui/forms/useFormData'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { IbanInput } from '@/ui/inputs/text/IbanInput'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { VatNumberInput } from '@/ui/inputs/text/VatNumberInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Select } from '@/ui/select/Select'
import { StepWindow } from '../StepWindow'
import { useSignupFlowContext } from '../signupFlowContext'
import { useStepForm } from '../useStepForm'
import {
  hasRelationChoice,
  showsCompany,
  startsSelfEmployed,
  withoutTypedCompany,
  workerBasicsSchema,
} from './workerBasics'

/**
 * Names only the fields that this step itself reads or sets; the details and company fields add
 * more to the same worker.
 */
interface WorkerBasics {
  worker: { is_self_employed: boolean; user: { phone_number?: string | null } }
}

/** Asks a worker who they are and, where that can be, about their company. */
export function WorkerBasicsStep() {
  const { t } = useI18n('signup.steps.worker-basics')
  const { user, signupFlow } = useSignupFlowContext()
  const { display_options: displayOptions, model_attributes } = signupFlow
  const attributeSelection = model_attributes.Worker ?? []
  const details = useWorkerDetailsSchema({ attributeSelection })
  // The helpers all get this same object, so that the choice, the company part and the starting
  // value can't contradict each other.
  const offer = { relation: displayOptions.worker_labor_relation, relations: useLaborRelations() }
  const hasChoice = hasRelationChoice(offer)
  // Starts with the phone number that the user already has. The relation starts as self-employed
  // only if that is fixed or the only one offered: with null and both relations it is false, with
  // null and just SelfEmployed it is true.
  const form = useStepForm<WorkerBasics>({
    request: 'create_worker',
    initialData: {
      worker: { user: { phone_number: user.phone_number }, is_self_employed: startsSelfEmployed(offer) },
    },
    // Reads the relation from the data being checked and not from the offer, as the worker may
    // have changed it. An employee then passes without a company, even where the agency requires
    // its information.
    validate: (data) =>
      validateSchema(
        data,
        workerBasicsSchema({
          displayOptions,
          details,
          isSelfEmployed: data.worker.is_self_employed,
          messages: {
            phoneNumber: t('validation.phone-number'),
            chamberOfCommerceNumber: t('validation.chamber-of-commerce-number'),
          },
        }),
      ),
    // Someone who filled in a company and then chose to be an employee still has those values in
    // the form; they are taken out here.
    prepareData: ({ worker }) => ({ worker: withoutTypedCompany(worker) }),
  })
  // Without a choice there are two outcomes. A fixed Salaried sets the value to false and shows no
  // company part; a fixed SelfEmployed sets it to true and shows that part without the select.
  return (
    <StepWindow step="basics" intro={displayOptions.fields_intro_text} form={form} submitLabel={t('submit')}>
      <WorkerDetailsFields
        name="worker"
        showName={compact([user.first_name, user.last_name_prefix, user.last_name]).join(' ')}
        showPhoneNumber
        phoneNumberRequired={Boolean(displayOptions.worker_phone_number_required)}
        attributeSelection={attributeSelection}
      />
      {/* it may have been chosen while the agency still left the choice */}
      {!hasChoice && <FieldValueSetter name="worker.is_self_employed" value={startsSelfEmployed(offer)} />}
      {showsCompany(offer) && <CompanySection hasChoice={hasChoice} />}
    </StepWindow>
  )
}

function CompanySection({ hasChoice }: { hasChoice: boolean }) {
  const { t } = useI18n('signup.steps.worker-basics')
  // Only marks the fields as optional. Whether an empty one is refused is up to the schema, which
  // gets the same display options.
  const isOptional = !useSignupFlowContext().signupFlow.display_options.worker_company_information_required
  // Needs the full path, as it is read outside the section below, within which the field names are
  // relative to the worker.
  const isSelfEmployed = useFormData<boolean>('worker.is_self_employed')
  const relations = useLaborRelations()
  const options = listSelfEmployedOptions(relations, t)
  // The select stays when the worker chooses to be an employee and only the fields under it go, so
  // they can change their mind. The account holder is optional even where company information is
  // required.
  return (
    <FormSection title={t('company')} icon="suitcase" name="worker">
      {hasChoice && (
        <FormField name="is_self_employed">
          <Select options={options} />
        </FormField>
      )}
      {isSelfEmployed && (
        <>
          <FormField name="company_name" optional={isOptional}>
            <TextInput autoComplete="organization" />
          </FormField>
          <FormField name="chamber_of_commerce_number" optional={isOptional}>
            <TextInput inputMode="numeric" />
          </FormField>
          <FieldRow>
            <FormField name="iban" optional={isOptional}>
              <IbanInput />
            </FormField>
            <FormField name="iban_account_holder" optional>
              <TextInput autoComplete="name" />
            </FormField>
          </FieldRow>
          <FormField
            name="vat_registration_number"
            optional={isOptional}
            info={t('vat-registration-number.info')}
          >
            <VatNumberInput />
          </FormField>
        </>
      )}
    </FormSection>
  )
}

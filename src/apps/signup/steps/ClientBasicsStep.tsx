/*
 * Draws the first form of a client's signup: the contact's phone number and attributes, then the
 * company with its office address and the optional fields that the flow's display options turn on.
 * The same options steer the fields, the schema and the data that is sent, so the three agree on
 * what is asked. The form from useStepForm is handed to StepWindow, which wraps all fields.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { AddressLookupField } from '@/domain/address/AddressLookupField'
import { useAddressSchema } from '@/domain/address/schema'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { PhoneInput } from '@/ui/inputs/text/PhoneInput'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { StepWindow } from '../StepWindow'
import { useSignupFlowContext } from '../signupFlowContext'
import { useAskedAttributes } from '../useAskedAttributes'
import { useStepForm } from '../useStepForm'
import { clientBasicsSchema, withoutDroppedFields } from './clientBasics'

/** Asks a client contact how to reach them, and about the company. */
export function ClientBasicsStep() {
  const { t, word } = useI18n('signup.steps.client')
  const { display_options: displayOptions } = useSignupFlowContext().signupFlow
  // Each of these gives a selection to draw and a schema to check it with. Contact and client must
  // not be mixed up: each pair goes with its own model attributes below.
  const contact = useAskedAttributes('ClientContact')
  const client = useAskedAttributes('Client')
  const address = useAddressSchema()
  // The attribute sections write under these two keys, which start as empty objects.
  const form = useStepForm({
    request: 'create_client',
    initialData: { client_contact_model_attributes: {}, client_model_attributes: {} },
    // A value whose field the agency has since turned off is removed before the check. Otherwise a
    // half-typed email could block the step with an error at a field that nobody sees.
    validate: (data) =>
      validateSchema(
        withoutDroppedFields(data, displayOptions),
        clientBasicsSchema({
          displayOptions,
          address,
          contactAttributes: contact.schema,
          clientAttributes: client.schema,
          phoneMessage: t('validation.phone-number'),
        }),
      ),
    // The check only filtered its own copy, so the form's data may still hold dropped values and
    // has to be filtered again here.
    prepareData: (data) => withoutDroppedFields(data, displayOptions),
  })
  return (
    <StepWindow step="basics" intro={displayOptions.client_intro_text} form={form} submitLabel={t('submit')}>
      <FormSection>
        <FormField
          name="client_contact_phone_number"
          labelName="phone_number"
          optional={!displayOptions.client_contact_phone_number_required}
        >
          <PhoneInput />
        </FormField>
      </FormSection>
      <AttributeSection
        name="client_contact_model_attributes"
        model="ClientContact"
        selection={contact.selection}
      />
      <FormSection>
        <FormField name="name" label={word('company-name')}>
          <TextInput autoComplete="organization" />
        </FormField>
        <FormSection sub title={t('office-address')}>
          <AddressLookupField name="office_address" />
        </FormSection>
        {displayOptions.display_client_chamber_of_commerce_number && (
          <FormField
            name="chamber_of_commerce_number"
            optional={!displayOptions.require_client_chamber_of_commerce_number}
          >
            <TextInput inputMode="numeric" />
          </FormField>
        )}
        {displayOptions.display_client_billing_address && (
          <FormField name="billing_address" optional info={t('billing-address.info')}>
            <TextArea />
          </FormField>
        )}
        {displayOptions.display_client_billing_email && (
          <FormField name="billing_email" optional info={t('billing-email.info')}>
            <TextInput type="email" icon="at" autoComplete="email" />
          </FormField>
        )}
        <AttributeSection sub name="client_model_attributes" model="Client" selection={client.selection} />
      </FormSection>
    </StepWindow>
  )
}

/*
 * Builds the editor in which staff create or change a signup flow. The chosen user type steers it:
 * it decides which sections appear, which models have lists of attributes and documents, and which
 * contract types fit. LoadedForm owns the form and passes it on to DetailsEditor; the smaller
 * components below read and write their fields by name. Saving goes through one server action,
 * which creates or edits depending on whether a stored flow was given, and then leads back to the
 * list.
 */
import styled from '@emotion/styled'
import { type ReactNode, useEffect, useMemo, useRef } from 'react'
import { LaborRelationSelect } from '@/blocks/rates/LaborRelationSelect'
import { useServerAction } from '@/core/actions/useServerAction'
import { I18nBundleGate } from '@/core/i18n/I18nBundleGate'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useOptionalSyncResource, useSyncModel } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import { ClientContactLocationRole, UserType } from '@/domain/enums/people'
import type { SignupFlow } from '@/domain/records/settings'
import type { RecordId } from '@/domain/records/values'
import { ClientContactFlagsFields } from '@/features/people/contacts/form/ClientContactFlagsFields'
import { DetailsEditor } from '@/shell/detailsEditor/DetailsEditor'
import { DeleteModelDetailsSection, DetailsEditorSection } from '@/shell/detailsEditor/sections'
import { InfoMessage } from '@/shell/page/InfoMessage'
import type { FormApi } from '@/ui/forms/engine/form'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EnumRadioCardSelect } from '@/ui/inputs/choices/EnumRadioCardSelect'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { TranslatableField } from '@/ui/inputs/translations/TranslatableField'
import { RichTextInput } from '@/ui/richText/RichTextInput'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { Select } from '@/ui/select/Select'
import { DocumentTypeSelectionList, ModelAttributeSelectionList } from './AskedLists'
import { SignupFlowStepPreview } from './SignupFlowStepPreview'
import {
  buildSignupFlow,
  type FlowModel,
  keepPrimaryContactEditing,
  listAttributeModels,
  listDocumentModels,
  signupFlowSchema,
  suitsSignup,
  withoutOthersDocuments,
} from './signupFlowForm'
import { useTenantPublicUrl } from './useTenantPublicUrl'

const namespace = 'components.signup.flow.form'
/**
 * Where staff end up both after saving and after deleting a flow.
 */
const { index } = staffRoutes.settings('signupFlows')

/** What someone meets who signs up, step by step. */
export const SignupFlowForm = (props: { signupFlow?: SignupFlow }) => (
  // of the previews
  <I18nBundleGate bundles={['signup']}>
    <LoadedForm {...props} />
  </I18nBundleGate>
)

function LoadedForm({ signupFlow }: { signupFlow?: SignupFlow }) {
  const { t } = useI18n(namespace)
  // The toast text stands in another bundle than the texts of this form, hence a second
  // translator.
  const main = useBundleTranslator('main')
  // Without a stored flow this creates one. The data passes through `withoutOthersDocuments` on
  // its way out, since the document lists on screen depend on a user type that can be switched
  // while editing.
  const saveFlow = useServerAction({
    action: signupFlow ? 'edit_signup_flow' : 'create_signup_flow',
    prepareData: withoutOthersDocuments,
    toastMessage: main('action.saved'),
    redirectTo: index,
  })
  // The memo keeps the initial data the same object for as long as `signupFlow` is the same.
  // Without it, `buildSignupFlow` would run and hand over its result anew on each render.
  const form = useForm<SignupFlow>({
    initialData: useMemo(() => buildSignupFlow(signupFlow), [signupFlow]),
    validation: signupFlowSchema,
    onSubmit: saveFlow,
  })
  // The form is passed explicitly because this component stands above the editor that receives it.
  // The field components further down are rendered inside that editor and leave the argument out.
  const userType = useFormData<SignupFlow['user_type'] | undefined>('user_type', form)
  useSuitingContractType(form, userType)
  const configurations = useOptionalSyncResource('attributeConfigurations')
  const attributeModels = listAttributeModels(userType, configurations)
  const documentModels = listDocumentModels(userType, useOptionalSyncResource('documentTypes'))
  const isForClients = userType === 'Client'
  // Gives false for a model that isn't in the list, and React renders nothing for that.
  // ClientContact doesn't use this helper: its attributes share a section with the phone number
  // option, which has to show even without any attributes.
  const attributesOf = (model: FlowModel) =>
    attributeModels.includes(model) && <AttributesSection model={model} />
  // The step number in the documents title follows the previews. For clients these are Account,
  // Client, Location and Documents, so 4; for workers Account, Basics and Documents, so 3. Adding
  // or removing a step means changing that number too. The general and welcome sections have no
  // preview and don't count. Seen sections are tracked just for a new flow, and deleting is
  // offered just for a stored one.
  return (
    <DetailsEditor form={form} trackSeenFormSectionIds={!signupFlow}>
      <DetailsEditorSection id="instellingen" icon="edit" title={t('section.general')} form>
        <GeneralFields storedSlug={signupFlow?.slug} />
      </DetailsEditorSection>
      <DetailsEditorSection id="account" icon="user" title={t('section.account')} form>
        <StepTexts title="title" intro="intro_text" />
        {isForClients && <SecurityFields />}
        <SignupFlowStepPreview step="Account" />
      </DetailsEditorSection>
      {userType === 'Worker' && (
        <DetailsEditorSection id="velden" icon="cabinet-filing" title={t('section.attributes.title')} form>
          <StepTexts title="fields_title" intro="fields_intro_text" />
          <WorkerFields />
          {attributesOf('Worker')}
          <SignupFlowStepPreview step="Basics" />
        </DetailsEditorSection>
      )}
      {isForClients && (
        <DetailsEditorSection id="klant" icon={modelIcons.client.icon} title={t('section.client.title')} form>
          <StepTexts title="client_title" intro="client_intro_text" />
          <ClientFields />
          <FormSection sub title={t('section.attributes.ClientContact')}>
            <Option
              name="client_contact_phone_number_required"
              label={t('phone-number-required')}
              icon="phone"
            />
            {attributeModels.includes('ClientContact') && (
              <ModelAttributeSelectionList name="model_attributes.ClientContact" model="ClientContact" />
            )}
          </FormSection>
          {attributesOf('Client')}
          <SignupFlowStepPreview step="Client" />
        </DetailsEditorSection>
      )}
      {isForClients && (
        <DetailsEditorSection
          id="locatie"
          icon={modelIcons.location.icon}
          title={t('section.location.title')}
          form
        >
          <StepTexts title="location_title" intro="location_intro_text" />
          {attributesOf('Location')}
          <SignupFlowStepPreview step="Location" />
        </DetailsEditorSection>
      )}
      {documentModels.length > 0 && (
        <DetailsEditorSection
          id="documenten"
          icon="folder-user"
          title={t('section.documents.title', { step: isForClients ? 4 : 3 })}
          form
        >
          <StepTexts title="documents_title" intro="documents_intro_text" />
          {documentModels.map((model) => (
            <FormSection key={model} sub icon="folder-user" title={t(`section.documents.${model}`)}>
              <DocumentTypeSelectionList name={`document_types.${model}`} model={model} />
            </FormSection>
          ))}
          <SignupFlowStepPreview step="Documents" />
        </DetailsEditorSection>
      )}
      <DetailsEditorSection id="welkom" icon="door-open" title={t('section.welcome')} form>
        <WelcomeFields />
      </DetailsEditorSection>
      {signupFlow && (
        <DeleteModelDetailsSection model={signupFlow} resource="signup_flows" onDeleted={() => index} />
      )}
    </DetailsEditor>
  )
}

/** Lets go of a contract that isn't for those who sign up here; it is back once they are the same people again. */
function useSuitingContractType(form: FormApi<SignupFlow>, userType: SignupFlow['user_type'] | undefined) {
  const typeId = useFormData<RecordId | null | undefined>('contract_type_id', form)
  const type = useSyncModel('contractTypes', typeId)
  // Falsy as long as the contract type or the user type is unknown, so a contract that can't be
  // looked up yet isn't dropped. With parties `['Worker']` and user type `Client` it is true.
  const isWrong = type && userType && !type.parties.includes(userType)
  // A ref, as remembering the contract needn't cause a render. It holds just the last one that was
  // dropped.
  const dropped = useRef<typeof type>(null)
  const { setValue } = form
  // Say contract 5 is for workers and the user type goes from Worker to Client. The field still
  // holds 5 here, so nothing is put back, and the effect below empties it. On the way back to
  // Worker the field is empty and the remembered contract fits, so 5 returns. Had another contract
  // been chosen in between, the field would be filled and that choice would not be overwritten
  // here.
  useChange(userType, (next) => {
    if (!typeId && next && dropped.current?.parties.includes(next)) {
      setValue('contract_type_id', dropped.current.id)
    }
  })
  // Remembers the contract in the same step that empties the field, because later renders look the
  // type up by null and can't tell which one it was. It is an effect since setting a form value
  // doesn't belong in rendering.
  useEffect(() => {
    if (!isWrong) return
    dropped.current = type
    setValue('contract_type_id', null)
  }, [isWrong, type, setValue])
}

/**
 * Without a stored slug, as for a new flow, there is no earlier address to warn about. With stored
 * slug `north`, typing `south` or emptying the field shows the message with the old address, and
 * typing `north` again takes it away.
 */
function GeneralFields({ storedSlug }: { storedSlug?: string }) {
  const { t, attr } = useI18n(namespace)
  const slug = useFormData<string | null | undefined>('slug')
  const writeUrl = useTenantPublicUrl()
  return (
    <>
      <FormField name="title" info={t('title.info')}>
        <TextInput />
      </FormField>
      <FormField name="user_type">
        <EnumRadioCardSelect enumeration={UserType} only={['Worker', 'Client']} />
      </FormField>
      <FormField name="slug" info={t('slug.info')}>
        <TextInput
          icon="globe"
          iconColor="secondary"
          beginLabel={<AddressStart>{writeUrl('/inschrijven/')}</AddressStart>}
        />
      </FormField>
      {storedSlug && slug !== storedSlug && (
        <InfoMessage
          iconColor="warning"
          message={t('slug.changed', { address: writeUrl(`/inschrijven/${storedSlug}`) })}
        />
      )}
      <Toggle name="is_enabled" label={attr('is_enabled')} labelIcon="lock-open" />
    </>
  )
}

/** On a phone it leaves room to type. */
const AddressStart = styled.span`
  display: block;
  max-width: 40vw;
  overflow: hidden;
  white-space: nowrap;
  text-overflow: ellipsis;
`

/** The title and the text above a step, in all languages. */
function StepTexts({ title, intro }: Record<'title' | 'intro', string>) {
  // Both keys are looked up under `display_options`: title `fields_title` edits
  // `display_options.fields_title`. They are typed as plain strings, so unlike with Option the
  // compiler doesn't compare them with the keys of a flow; check the spelling when adding a step.
  const { attr } = useI18n()
  return (
    <>
      <TranslatableField name={`display_options.${title}`} label={attr('title')}>
        <TextInput />
      </TranslatableField>
      <TranslatableField name={`display_options.${intro}`} label={attr('intro_text')}>
        <RichTextInput />
      </TranslatableField>
    </>
  )
}

interface OptionProps {
  /**
   * Limited to the keys of `display_options`, without that prefix, so a misspelt option fails to
   * compile. Option adds the prefix itself.
   */
  name: keyof SignupFlow['display_options']
  label: ReactNode
  icon?: IconName
}

const Option = ({ name, label, icon }: OptionProps) => (
  <Toggle name={`display_options.${name}`} label={label} labelIcon={icon} />
)

/**
 * The model is used three ways: for the heading, for the place in the form and for the choice of
 * attributes. `Location` thus edits `model_attributes.Location`.
 */
function AttributesSection({ model }: { model: FlowModel }) {
  const { t } = useI18n(namespace)
  return (
    <FormSection sub title={t(`section.attributes.${model}`)}>
      <ModelAttributeSelectionList name={`model_attributes.${model}`} model={model} />
    </FormSection>
  )
}

/**
 * Shown for clients alone. These settings live under `security_settings` and not under
 * `display_options`, so they use plain toggles instead of Option.
 */
function SecurityFields() {
  const { t } = useI18n(namespace)
  return (
    <FormSection sub name="security_settings" icon="shield-check" title={t('section.security')}>
      <NewContactRolesField />
      <Toggle
        name="new_client_contact_is_contract_signer"
        label={t('new-client-contact-is-contract-signer')}
        labelIcon="signature"
      />
      <Toggle
        name="new_client_contact_can_create_shifts"
        label={t('new-client-contact-can-create-shifts')}
        labelIcon="calendar-plus"
      />
      <FormSection sub name="new_client_contact_flags">
        <ClientContactFlagsFields />
      </FormSection>
    </FormSection>
  )
}

function NewContactRolesField() {
  const name = 'new_client_location_roles'
  // Used for both the field around the select and the value itself, which must point to the same
  // place.
  const [roles, setRoles] = useFieldValue<ClientContactLocationRole[] | null | undefined>(name)
  // The value is bound by hand because a choice isn't stored as it comes:
  // `keepPrimaryContactEditing` gets the new roles and the former ones and decides what is kept.
  // Either may be missing, and an empty list then takes its place.
  return (
    <FormField name={name}>
      <EnumSelect<ClientContactLocationRole[], ClientContactLocationRole>
        multiple
        enumeration={ClientContactLocationRole}
        value={roles}
        onChange={(chosen) => setRoles([...keepPrimaryContactEditing(chosen ?? [], roles ?? [])])}
      />
    </FormField>
  )
}

function WorkerFields() {
  const { t } = useI18n(namespace)
  // The labor relation may be left open, hence both `optional` on the field and `nullable` on the
  // select. It has a full `display_options` path, as it holds a choice and not a yes or no like
  // the options below it.
  return (
    <>
      <FormField
        name="display_options.worker_labor_relation"
        labelName="labor_relation"
        info={t('labor-relation.info')}
        optional
      >
        <LaborRelationSelect nullable />
      </FormField>
      <Option
        name="worker_company_information_required"
        label={t('worker-company-information-required')}
        icon="suitcase"
      />
      <Option name="worker_phone_number_required" label={t('phone-number-required')} icon="phone" />
    </>
  )
}

function ClientFields() {
  const { t } = useI18n(namespace)
  // Whether the number is required is a question just when it is asked for at all, so the second
  // option appears once the first is on.
  const asksNumber = useFormData<boolean>('display_options.display_client_chamber_of_commerce_number')
  return (
    <>
      <Option
        name="display_client_chamber_of_commerce_number"
        label={t('display-chamber-of-commerce-number')}
      />
      {asksNumber && (
        <Option
          name="require_client_chamber_of_commerce_number"
          label={t('require-chamber-of-commerce-number')}
        />
      )}
      <Option name="display_client_billing_address" label={t('display-billing-address')} />
      <Option name="display_client_billing_email" label={t('display-billing-email')} />
    </>
  )
}

function WelcomeFields() {
  const { t } = useI18n(namespace)
  const types = useOptionalSyncResource('contractTypes')
  // Read again here, so the contract types on offer change along with the user type. A contract
  // that was already chosen is dealt with by `useSuitingContractType`; this filter merely limits
  // what can be picked.
  const userType = useFormData<SignupFlow['user_type'] | undefined>('user_type')
  return (
    <>
      <FormField
        name="contract_type_id"
        label={t('contract-type.label')}
        info={t('contract-type.info')}
        optional
      >
        <Select
          nullable
          placeholder={t('contract-type.placeholder')}
          options={types
            .filter((type) => suitsSignup(type, userType))
            .map(({ id, title }) => ({ value: id, label: title }))}
        />
      </FormField>
      <TranslatableField
        name="display_options.welcome_text"
        label={t('welcome_text.label')}
        info={t('welcome_text.info')}
        optional
      >
        <RichTextInput />
      </TranslatableField>
      <TranslatableField
        name="display_options.welcome_text_email"
        label={t('welcome_text_email.label')}
        info={t('welcome_text_email.info')}
        optional
      >
        <TextArea />
      </TranslatableField>
    </>
  )
}

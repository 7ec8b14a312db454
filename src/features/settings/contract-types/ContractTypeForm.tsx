/*
 * Builds the settings form for a contract type, new or existing, in sections that follow what is
 * filled in. The chosen signing method leads to an adapter, and that decides whether there is a
 * template section. The sections share one form: parties, template file and template fields are
 * edited in different places but depend on each other, so a change to the parties or the file also
 * adjusts the fields. Usage and deletion are shown only for a type that exists.
 */
import { partition } from 'es-toolkit'
import { useMemo, useRef } from 'react'
import { ContractTemplateEditor } from '@/blocks/contract-templates/editor/ContractTemplateEditor'
import { ContractTypeSettingsFields } from '@/blocks/contract-templates/settings/ContractTypeSettingsFields'
import { NothingYetNotice } from '@/blocks/settings/NothingYetNotice'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import { SigningAdapter } from '@/domain/enums/adapters'
import type { ContractType } from '@/domain/records/contracts'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { DeleteModelForm } from '@/shell/deleteModel/DeleteModelForm'
import { DetailsEditor } from '@/shell/detailsEditor/DetailsEditor'
import { DetailsEditorSection } from '@/shell/detailsEditor/sections'
import { InfoMessage } from '@/shell/page/InfoMessage'
import { SingleFileInput } from '@/ui/files/SingleFileInput'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelToFormData } from '@/ui/forms/modelToFormData'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { useFormData } from '@/ui/forms/useFormData'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { ContractParty } from '@/ui/pdf/signing/signingEnums'
import { Callout } from '@/ui/primitives/notices/Callout'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { AttributesEditorField } from '../attributes/AttributesEditorField'
import { ContractTypeUsage } from './ContractTypeUsage'
import { contractTypeSchema } from './contractTypeSchema'
import { MergeFieldsPanel } from './MergeFieldsPanel'
import { MissingSignatureNotice } from './MissingSignatureNotice'

const namespace = 'modules.contracts.types.form'

/** Without a contract type it makes a new one. */
export function ContractTypeForm({ contractType }: { contractType?: ContractType }) {
  const { t, word } = useI18n(namespace)
  const { index } = staffRoutes.settings('contractTypes')
  const form = useSettingsRecordForm<ContractType>('contractTypes', {
    model: contractType,
    initialData: useInitialData(contractType),
    validation: contractTypeSchema,
  })
  // Read from the form rather than from the stored type, so the section with attributes comes and
  // goes as soon as the setting changes.
  const makesItself = useFormData<boolean>('settings.auto_create_at_booking_or_placement', form)
  // The form holds only the id. As long as no method is found for it there is no adapter either,
  // and both the signature notice and the template section stay away.
  const method = useSyncModel('signingMethods', useFormData<RecordId | null>('signing_method_id', form))
  const adapter = method && SigningAdapter.enum[method.adapter]
  const hasTemplate = Boolean(useFormData<RecordId | null | undefined>('template_file_id', form))
  // a new type isn't saved before its fields were in sight
  const signatureNotice = contractType && adapter?.requiresTemplateFile && <MissingSignatureNotice />
  return (
    <DetailsEditor form={form} trackSeenFormSectionIds={!contractType}>
      <DetailsEditorSection id="algemeen" title={word('basics')} icon="edit" form>
        {contractType && <ContractTypeUsage id={contractType.id} />}
        <FormField name="title">
          <TextInput />
        </FormField>
        <PartiesField />
        {signatureNotice}
        <FormSection sub name="settings" title={t('sections.settings')} icon="cogs">
          <ContractTypeSettingsFields />
        </FormSection>
      </DetailsEditorSection>
      {!makesItself && (
        <DetailsEditorSection id="velden" title={t('attributes')} icon="cabinet-filing" form>
          <InfoMessage message={t('attributes-explainer')} />
          <AttributesEditorField name="model_attributes" hideLabel stored={contractType?.model_attributes} />
        </DetailsEditorSection>
      )}
      <DetailsEditorSection id="signeren" title={t('sections.signing-method')} icon="signature" form>
        <SigningMethodField />
        {signatureNotice}
        <TemplateFileFields />
      </DetailsEditorSection>
      {adapter?.requiresTemplateFile && (
        <DetailsEditorSection
          id="template"
          title={t('sections.template')}
          icon="file-pdf"
          form
          transparent={hasTemplate}
        >
          <TemplateSection adapter={adapter} />
        </DetailsEditorSection>
      )}
      {contractType && (
        <DetailsEditorSection id="verwijderen" title={word('delete')} icon="trash" color="danger">
          <ContractTypeUsage id={contractType.id}>
            <DeleteModelForm model={contractType} resource="contract_types" onDeleted={() => index} />
          </ContractTypeUsage>
        </DetailsEditorSection>
      )}
    </DetailsEditor>
  )
}

/**
 * Fills in what a new or older type may lack. Stored settings are spread last and so win over the
 * defaults, and this completed object replaces the settings that come with the model's own data.
 */
function useInitialData(type: ContractType | undefined): Partial<ContractType> {
  const [method, ...otherMethods] = useSyncResource('signingMethods')
  // A sole signing method is chosen beforehand for a new type. With one method that has id 7 the
  // form starts with 7; with none, or with two or more, it starts with null. An existing type
  // keeps its own.
  const onlyMethodId = otherMethods.length ? null : (method?.id ?? null)
  // Gives the same object until the type or the sole method changes, not a new one on each render.
  return useMemo(
    () => ({
      ...(type ? modelToFormData(type) : { signing_method_id: onlyMethodId }),
      settings: {
        auto_create_at_booking_or_placement: false,
        requires_valid_through_date: false,
        default_valid_from_date_type: null,
        default_valid_through_date_type: null,
        ...type?.settings,
      },
      model_attributes: type?.model_attributes ?? [],
    }),
    [type, onlyMethodId],
  )
}

function SigningMethodField() {
  const t = useBundleTranslator('settings.signing-methods')
  const hasMethods = useSyncResource('signingMethods').length > 0
  // Without any method the select would have nothing to offer, so a notice with a way to add one
  // takes its place.
  if (!hasMethods) return <NothingYetNotice resource="signingMethods" message={t('none')} label={t('add')} />
  return (
    <FormField name="signing_method_id" optional>
      <ResourceSelect nullable resource="signingMethods" />
    </FormField>
  )
}

type TemplateFields = NonNullable<ContractType['template_fields']>

/**
 * Keeps the template fields in step with the parties: a field belongs to one party and can't stay
 * when that party is no longer chosen.
 */
function PartiesField() {
  const [parties, setParties] = useFieldValue<ContractParty[] | null | undefined>('parties')
  const [fields, setFields] = useFieldValue<TemplateFields | null | undefined>('template_fields')
  const [fileId] = useFieldValue<RecordId | null | undefined>('template_file_id')
  // The fields taken away along with their party, and the file they stood on. It is a ref because
  // nothing shown depends on it, and it lasts only as long as this component is mounted.
  const removed = useRef<{ fileId?: RecordId | null; fields: TemplateFields }>({ fields: [] })

  function handleChange(next: ContractParty[]) {
    setParties(next)
    // who is chosen again has them where they stood on the same template
    const known = removed.current.fileId === fileId ? removed.current.fields : []
    // Current and remembered fields are divided anew. Say party A has two fields and B has one:
    // without A, B's field is kept and A's two are remembered, so 3 becomes 1. When A returns, the
    // list is B's one plus A's two, all are kept, and nothing is left to remember.
    const [kept, others] = partition([...(fields ?? []), ...known], ({ party }) => next.includes(party))
    // Replaces the memory as a whole. Fields of parties that are still not chosen are among the
    // others, so they survive several changes in a row, but those from a different file are
    // dropped here.
    removed.current = { fileId, fields: others }
    // With an unchanged number the form isn't written to, so template fields that are null don't
    // turn into an empty list just because a party is chosen.
    if (kept.length !== (fields?.length ?? 0)) setFields(kept)
  }

  return (
    <FormField name="parties">
      <EnumSelect multiple enumeration={ContractParty} value={parties ?? []} onChange={handleChange} />
    </FormField>
  )
}

function TemplateFileFields() {
  const { t } = useI18n(namespace)
  const [fileId, setFileId] = useFieldValue<RecordId | null | undefined>('template_file_id')
  const [, setFields] = useFieldValue<ContractType['template_fields']>('template_fields')

  // Choosing another file leaves the fields in place; only taking the file away empties them.
  function handleChange(id: RecordId | null) {
    setFileId(id)
    // they stood on its pages
    if (!id) setFields([])
  }

  return (
    <>
      <FormField name="template_file_id" info={t('template-file.info')} markdown optional>
        <SingleFileInput allowedFileTypes={['WordDocument']} value={fileId} onChange={handleChange} />
      </FormField>
      <MergeFieldsPanel fileId={fileId} />
    </>
  )
}

/**
 * One shared list, so the editor gets the same reference on every render as long as no parties are
 * filled in.
 */
const noParties: readonly ContractParty[] = []

/** Where the parties sign on the template. */
function TemplateSection({ adapter }: { adapter: (typeof SigningAdapter.enum)[SigningAdapter] }) {
  const { t } = useI18n(`${namespace}.upload-template-warning`)
  const fileId = useFormData<RecordId | null | undefined>('template_file_id')
  const parties = useFormData<ContractParty[] | null | undefined>('parties') ?? noParties
  // Fields can only be placed on a file, so until there is one the user is pointed to the section
  // with id 'signeren', where it is uploaded.
  if (!fileId) {
    return (
      <div>
        <Callout icon="file-upload" title={t('title')} message={t('message')} linkTo="?sectie=signeren" />
      </div>
    )
  }
  return (
    <ContractTemplateEditor
      name="template_fields"
      file={fileId}
      parties={parties}
      allowedFieldTypes={adapter.template?.allowedFieldTypes}
    />
  )
}

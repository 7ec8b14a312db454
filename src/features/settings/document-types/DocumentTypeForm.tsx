/*
 * Renders the form that makes or changes a document type and validates it before anything is sent.
 * Its starting data comes from the given type or from a few defaults, and the schema checks the
 * title, the two choices and the numbers of files. Documents and signup flows from the store
 * decide whether the model type is locked, and the documents also give the counts with which the
 * settings section warns.
 */
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { KindField } from '@/blocks/settings/KindField'
import { useSettingsRecordForm } from '@/blocks/settings/useSettingsRecordForm'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { DocumentCategory, DocumentModelType } from '@/domain/enums/documents'
import type { DocumentType } from '@/domain/records/documents'
import { buildTranslationSchema } from '@/domain/store/translationValue'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { modelToFormData } from '@/ui/forms/modelToFormData'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { TranslatableField } from '@/ui/inputs/translations/TranslatableField'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { AttributesEditorField } from '../attributes/AttributesEditorField'
import { DocumentTypeSettingsSection } from './DocumentTypeSettingsSection'

const validation = z
  .object({
    title: buildTranslationSchema().extend({ nl: z.string().trim().min(1) }),
    model_type: DocumentModelType.schema,
    category: DocumentCategory.schema,
    settings: z.object({
      noFiles: z.boolean().nullish(),
      minNumberOfFiles: z.number().nullish(),
      maxNumberOfFiles: z.number().nullish(),
    }),
  })
  .superRefine(({ settings: { noFiles, minNumberOfFiles, maxNumberOfFiles } }, context) => {
    // An unset minimum or maximum counts as 1. Both unset gives 1 >= 1 and passes; a minimum of 2
    // with an unset maximum gives 1 >= 2 and adds the issue.
    const minimum = minNumberOfFiles ?? 1
    // no maximum is said with 0
    if (noFiles || maxNumberOfFiles === 0 || (maxNumberOfFiles ?? 1) >= minimum) return
    // nobody could save such a document
    const path = ['settings', 'maxNumberOfFiles']
    // The path puts the issue on the maximum, so that is the field marked as invalid and not the
    // minimum.
    context.addIssue({ code: 'too_small', type: 'number', minimum, inclusive: true, path })
  })

/** What a form starts from; a new type has no answer yet to what must be chosen. */
type NewDocumentType = Omit<Partial<DocumentType>, 'settings'> & {
  settings: Partial<DocumentType['settings']>
}

/**
 * There is no title here, while the schema wants an nl title that isn't blank, so an untouched new
 * form doesn't validate.
 */
const newDocumentType: NewDocumentType = {
  settings: { maxNumberOfFiles: 1, maxFileSize: 10, dateValidationType: 'ShiftDate' },
  visible_to_relations: false,
}

/** Without a document type it makes a new one. */
export function DocumentTypeForm({ documentType }: { documentType?: DocumentType }) {
  const { t } = useI18n('components.documents.types.form')
  // The memo hands over the same initial object until documentType changes. Spreading an empty
  // list gives an empty object, which z.object accepts where it would refuse an array.
  const form = useSettingsRecordForm<NewDocumentType>('documentTypes', {
    model: documentType,
    toastMessage: t(documentType ? 'updated' : 'created'),
    initialData: useMemo(
      () =>
        documentType
          ? // without settings the platform sends an empty list
            { ...modelToFormData(documentType), settings: { ...documentType.settings } }
          : newDocumentType,
      [documentType],
    ),
    validation,
  })
  const documents = useOptionalSyncResource(documentType && 'documents').filter(
    ({ document_type_id }) => document_type_id === documentType?.id,
  )
  // newcomers couldn't hand in what is about somebody else
  const isAskedAtSignup = useOptionalSyncResource(documentType && 'signupFlows').some(({ document_types }) =>
    Object.values(document_types ?? {})
      .flat()
      .some((asked) => asked?.document_type_id === documentType?.id),
  )
  // This looks at the stored type, not at the toggle in the form. If verification was already
  // asked for, switching it on is no change and there is nothing to warn about.
  const unseen = documentType?.settings.requiresStaffVerification
    ? []
    : documents.filter(({ verified_at }) => !verified_at)
  // One document of this type, or one signup flow that asks for it, is enough to lock the model
  // type. The count of ending documents is passed on whatever the toggle says; the section decides
  // when it shows.
  return (
    <Form form={form}>
      <FormSection>
        <TranslatableField name="title">
          <TextInput />
        </TranslatableField>
        <KindField
          name="model_type"
          label={t('model_type')}
          isInUse={documents.length > 0 || isAskedAtSignup}
        >
          {(lock) => <EnumSelect enumeration={DocumentModelType} {...lock} />}
        </KindField>
        <FormField name="category">
          <EnumSelect enumeration={DocumentCategory} />
        </FormField>
        <FormField name="visible_to_relations" info={t('visible-to-relations.info')}>
          <YesNoSelect />
        </FormField>
      </FormSection>
      <FormSection title={t('attributes')} icon="cabinet-filing">
        <AttributesEditorField name="model_attributes" hideLabel stored={documentType?.model_attributes} />
      </FormSection>
      <DocumentTypeSettingsSection
        unseenDocuments={unseen.length}
        endingDocuments={documents.filter(({ valid_until }) => valid_until).length}
      />
      <FormActions />
    </Form>
  )
}

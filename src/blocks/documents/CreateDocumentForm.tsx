/*
 * Creates a document for one record in two steps: first its type is chosen, then the fields of
 * that type appear with the submit button. The types on offer are those for the record's `$model`,
 * narrowed by `allowedTypes` when it is given. `findType` looks up the chosen id among them, and
 * validation, the data to send and the fields all go through it, so they agree on the type.
 */
import { useState } from 'react'
import { z } from 'zod/v3'
import { useServerAction } from '@/core/actions/useServerAction'
import { useAuthContext } from '@/core/auth/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import type { NewDocument } from '@/domain/actions/documents'
import type { DocumentType } from '@/domain/records/documents'
import { documentModelTypeKeys } from '@/domain/records/enumKeys'
import type { RecordId } from '@/domain/records/values'
import { ResourceSelect } from '@/domain/select/ResourceSelect'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { useFieldValue } from '@/ui/forms/useFieldValue'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { NothingYetNotice } from '../settings/NothingYetNotice'
import { DocumentFields } from './DocumentFields'
import { getDocumentSchema, pickDocumentValues } from './documentSchema'

interface CreateDocumentFormProps {
  model: Pick<PlatformRecord, 'id' | '$model'>
  /** By default all types for records like the model. */
  allowedTypes?: readonly DocumentType[]
  onCreated?: () => void
}

/**
 * Used until a type is found, so that the choice of a type is the one thing asked for.
 */
const typeSchema = z.object({ document_type_id: z.number().min(1) })

/** A new document of a worker, client or location. */
export function CreateDocumentForm({ model, allowedTypes, onCreated }: CreateDocumentFormProps) {
  const ofTypes = useBundleTranslator('settings.document-types')
  const userType = useAuthContext()?.user?.type
  const offered = useSyncResource('documentTypes').filter(
    ({ id, model_type }) =>
      model_type === model.$model && (!allowedTypes || allowedTypes.some((type) => type.id === id)),
  )
  const findType = (typeId: RecordId | undefined) => offered.find(({ id }) => id === typeId)
  // Worked out on the first render only, so later props don't reset what the form starts from. A
  // single allowed type is filled in at once; with two, or without `allowedTypes`, the id stays
  // undefined and the select opens by itself.
  const [initialData] = useState<Partial<NewDocument>>(() => ({
    document_type_id: allowedTypes?.length === 1 ? allowedTypes[0]?.id : undefined,
    model_type: documentModelTypeKeys.find((key) => key === model.$model),
    model_id: model.id,
    custom_attributes: {},
    is_verified: false,
  }))
  const createDocument = useServerAction<'create_document', NewDocument>({
    action: 'create_document',
    prepareData: ({ document_type_id, model_type, model_id, ...values }) => {
      const type = findType(document_type_id)
      // Without a type the spread of undefined adds nothing, and just the type and the record are
      // sent.
      return { document_type_id, model_type, model_id, ...(type && pickDocumentValues(values, type)) }
    },
    redirectTo: null,
    onSuccess: () => onCreated?.(),
  })
  const form = useForm<NewDocument>({
    initialData,
    // The type is looked up again on each validation, because the rules change with the choice
    // made in this same form.
    customValidateCallback: (data) => {
      const type = findType(data.document_type_id)
      return validateSchema(data, type ? getDocumentSchema(type, userType) : typeSchema)
    },
    onSubmit: createDocument,
  })
  // This stands after the hooks, as React needs them in the same order on each render.
  if (userType === 'Staff' && !offered.length) {
    return <NothingYetNotice resource="documentTypes" message={ofTypes('none')} label={ofTypes('add')} />
  }
  return (
    <Form form={form}>
      <FormSection transparent>
        <FormField name="document_type_id">
          <ResourceSelect
            resource="documentTypes"
            filter={(type) => offered.includes(type)}
            autoOpen={!initialData.document_type_id}
          />
        </FormField>
        <FieldsOfChosenType findType={findType} />
      </FormSection>
    </Form>
  )
}

/** There is nothing to fill in, or to send, until it is known what the document is. */
function FieldsOfChosenType({
  findType,
}: {
  findType: (id: RecordId | undefined) => DocumentType | undefined
}) {
  const t = useBundleTranslator('modules.documents.create')
  const type = findType(useFieldValue<RecordId | undefined>('document_type_id')[0])
  // The key mounts the fields anew for another type, so inputs keep no local state of the previous
  // one.
  return (
    type && (
      <>
        <DocumentFields key={type.id} documentType={type} />
        <FormActions padding={0} submit={{ label: t('submit') }} />
      </>
    )
  )
}

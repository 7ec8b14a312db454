/*
 * Feeds two lists of the signup flow form: the agency's own fields and the documents. Both
 * components take what exists for one model from the synced resources, turn it into select options
 * and leave showing, adding and removing rows to SelectionTable. The key names they pass differ,
 * since an item holds `name` and `isRequired` for a field, but `document_type_id` and `required`
 * for a document.
 */
import { sortBy } from 'es-toolkit'
import { AttributeType } from '@/core/enums/attributes'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useOptionalSyncResource } from '@/core/store/readers'
import { type AttributeSelection, flattenAttributes, pointsToRecords } from '@/domain/attributes/definitions'
import { DocumentCategory } from '@/domain/enums/documents'
import { useFormData } from '@/ui/forms/useFormData'
import { toIconName } from '@/ui/icons/toIconName'
import { Select } from '@/ui/select/Select'
import { SelectionTable } from './SelectionTable'
import type { FlowModel } from './signupFlowForm'

interface AskedListProps {
  /** Of the list in the form. */
  name: string
  model: FlowModel
}

/** The agency's own fields that a signup asks for. */
export function ModelAttributeSelectionList({ name, model }: AskedListProps) {
  const { tt } = useI18n()
  const configuration = useOptionalSyncResource('attributeConfigurations').find((one) => one.model === model)
  // Read live from the form because the options depend on it: an attribute that points to records
  // is offered while the list holds it, and drops out once its row is removed.
  const asked = useFormData<AttributeSelection | undefined>(name)
  // a flow may still hold one that newcomers have nothing to fill in for: it keeps its name until it is removed
  const offered = flattenAttributes(configuration?.model_attributes).filter(
    (attribute) => !pointsToRecords(attribute) || asked?.some((one) => one.name === attribute.name),
  )
  return (
    <SelectionTable
      name={name}
      namespace="components.attributes.select-model-attributes"
      idField="name"
      requiredField="isRequired"
      newItem={newAttribute}
      options={offered.map((attribute) => ({
        value: attribute.name,
        label: tt(attribute.label),
        icon: toIconName(AttributeType.enum[attribute.type].icon),
      }))}
    />
  )
}

/**
 * Spread into the item when something is picked: choosing attribute `size` appends `{ name:
 * 'size', isRequired: true }`. The key has to match the `requiredField` passed below, or the row's
 * toggle would start without this value.
 */
const newAttribute = { isRequired: true }
const newDocumentType = { allow_multiple: false, required: false }

/** The documents that a signup asks for. */
export function DocumentTypeSelectionList({ name, model }: AskedListProps) {
  const namespace = 'components.documents.select-document-types'
  const { t, tt } = useI18n(namespace)
  const nameCategory = useEnumLabel(DocumentCategory)
  const types = useOptionalSyncResource('documentTypes').filter(({ model_type }) => model_type === model)
  // A type without a category gets neither icon nor meta.
  const options = types.map(({ id, title, category }) => ({
    value: id,
    label: tt(title),
    icon: category ? toIconName(DocumentCategory.enum[category].icon) : undefined,
    meta: category ? [{ key: 'category', label: nameCategory(category) }] : undefined,
  }))
  // `allow_multiple` is a short name because the table renders this select inside the name scope
  // of a row. Sorting is by translated label, so the order follows the language.
  return (
    <SelectionTable
      name={name}
      namespace={namespace}
      idField="document_type_id"
      requiredField="required"
      newItem={newDocumentType}
      options={sortBy(options, ['label'])}
      extra={{
        header: t('allow-multiple.label'),
        input: (
          <Select
            name="allow_multiple"
            aria-label={t('allow-multiple.label')}
            options={[
              { value: false, label: t('allow-multiple.false'), icon: 'circle-1', color: 'primary' },
              { value: true, label: t('allow-multiple.true'), icon: 'list-ol', color: 'secondary' },
            ]}
          />
        ),
      }}
    />
  )
}

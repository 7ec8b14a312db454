import { attributeToFilterDefinition } from '@/core/filter/definitions'
import { flattenAttributes } from '@/domain/attributes/definitions'
import { isAttributeListed } from '@/domain/attributes/policies'
import type { AttributeConfiguration, AttributeDefinition } from '@/domain/records/attributes'
import type { ContractType } from '@/domain/records/contracts'
import type { DocumentType } from '@/domain/records/documents'
import type { DocumentModelType } from '@/domain/records/enumKeys'
import { toDutchTranslation } from '@/domain/store/translationValue'
import type { AppWithRules, FilterOption } from './option'

export type AttributeTest = (attribute: AttributeDefinition) => boolean

/** Leaves out what differs from record to record, so that there is nothing to choose. */
export const hasCommonValues: AttributeTest = ({ type }) =>
  type !== 'longText' && type !== 'phoneNumber' && type !== 'url'

interface AttributeOptionsInput {
  configuration: AttributeConfiguration | undefined
  filter?: AttributeTest
  /** Where the record that carries the attributes is found. */
  group?: string
  /** Whose own app goes by the filter too. */
  usedBy?: AppWithRules
}

const readers = { workers: 'Worker', clients: 'Client' } as const

const isKnownTo = (user: AppWithRules, attribute: AttributeDefinition): boolean =>
  isAttributeListed(attribute, { userType: readers[user], hideAttributesOnlyWithRelationship: false })

/** An option for each custom attribute of a model. */
export const buildAttributeOptions = ({
  configuration,
  filter = () => true,
  group,
  usedBy,
}: AttributeOptionsInput): FilterOption[] =>
  flattenAttributes(configuration?.model_attributes)
    .filter(filter)
    .map((attribute) => ({
      ...attributeToFilterDefinition(attribute, group),
      ...(attribute.type === 'phoneNumber' && { hasPhoneNumbers: true }),
      ...(usedBy && !isKnownTo(usedBy, attribute) && { unfitFor: usedBy }),
    }))

interface DocumentOptionsInput {
  documentTypes: readonly DocumentType[]
  model: DocumentModelType
  icon?: string
  prefix?: string
}

/** An option for each type of document that a model can have. */
export function buildDocumentOptions({
  documentTypes,
  model,
  icon,
  prefix,
}: DocumentOptionsInput): FilterOption[] {
  const path = prefix ? `${prefix}.` : ''
  return documentTypes
    .filter(({ model_type }) => model_type === model)
    .map(({ id, title }) => ({
      key: `${path}documentType:${id}`,
      type: 'Document',
      documentTypeId: id,
      icon,
      group: `${path}documents`,
      label: title,
    }))
}

export const buildContractOptions = (contractTypes: readonly ContractType[]): FilterOption[] =>
  contractTypes.map(({ id, title }) => ({
    key: `contractType:${id}`,
    type: 'Contract',
    contractTypeId: id,
    group: 'contracts',
    label: toDutchTranslation(title),
  }))

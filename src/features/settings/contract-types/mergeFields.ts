import type { TranslationValue } from '@/core/i18n/translationValue'
import { flattenAttributes } from '@/domain/attributes/definitions'
import type { AttributeConfiguration, AttributeEntry } from '@/domain/records/attributes'
import type { ContractTypeSettings } from '@/domain/records/contracts'
import type { ContractParty } from '@/domain/records/enumKeys'
import { attributeTypeToColumnType, getReportColumns } from '@/domain/reports/reportColumns'
import type { ReportColumn } from '@/domain/reports/schema'

/** A place in a contract's template that the platform fills in. */
export interface MergeField extends ReportColumn {
  /** Whose data fills it. */
  model: string
  /** Its name at the dots. */
  path: string[]
  /** As it is written in the template. */
  tag: string
}

type Flag = keyof ContractTypeSettings

interface RelatedModel {
  model: string
  joins?: readonly string[]
  party?: ContractParty
  flags: readonly Flag[]
}

/** Each counts when its party signs, or when a contract belongs to what is flagged. */
const relatedModels: readonly RelatedModel[] = [
  {
    model: 'Worker',
    joins: ['user', 'address'],
    party: 'Worker',
    flags: ['is_worker_specific', 'is_booking_specific', 'is_placement_specific'],
  },
  {
    model: 'Client',
    joins: ['officeAddress'],
    party: 'Client',
    flags: ['is_location_specific', 'is_booking_specific', 'is_placement_specific'],
  },
  { model: 'Location', joins: ['address'], flags: ['is_location_specific', 'is_booking_specific'] },
  { model: 'Role', flags: ['is_role_specific', 'is_placement_specific'] },
  { model: 'Job', flags: ['is_job_specific', 'is_booking_specific'] },
  { model: 'Placement', joins: ['type'], flags: ['is_placement_specific'] },
  { model: 'Booking', flags: ['is_booking_specific'] },
]

// what no contract tells of: links between records, and how the platform keeps them
const technicalName = /^id$|(_id|\.id|_ids|_at)$|^is_/
const privateName = /\.(ui_flags|fcm_tokens|pin_code|social_media_profiles|signup_state|login_disabled)$/
const unusedFields: { [model in string]?: readonly string[] } = {
  Contract: ['signing_status'],
  Worker: ['last_worked_shift_date', 'next_booked_shift_date', 'invoice_sender_address'],
}

const isUseful = ({ model, name, type }: MergeField) =>
  type !== 'Boolean' &&
  !technicalName.test(name) &&
  !privateName.test(name) &&
  !unusedFields[model]?.includes(name)

interface MergeFieldSource {
  parties?: readonly ContractParty[] | null
  /** The contract's own fields. */
  attributes?: readonly AttributeEntry[] | null
  settings?: Partial<ContractTypeSettings> | null
  configurations: readonly AttributeConfiguration[]
  translate: (label: TranslationValue | undefined) => string | null | undefined
}

/** All merge fields that the template of a contract type may use. */
export function listMergeFields(source: MergeFieldSource): MergeField[] {
  const { parties, settings, configurations } = source
  const related = relatedModels.filter(
    ({ party, flags }) => (party && parties?.includes(party)) || flags.some((flag) => settings?.[flag]),
  )
  const toFields = (model: string, columns: readonly ReportColumn[]): MergeField[] =>
    columns.map((column) => ({
      ...column,
      model,
      path: column.name.split('.'),
      tag: `\${${model.toLowerCase()}.${column.name}}`,
    }))
  return [
    ...toFields('Contract', [
      ...getReportColumns('Contract', [], configurations),
      ...describeAttributes(source),
    ]),
    ...related.flatMap(({ model, joins = [] }) =>
      toFields(model, getReportColumns(model, joins, configurations)),
    ),
  ].filter(isUseful)
}

/** A field without a label is called as the same field elsewhere. */
function describeAttributes({ attributes, configurations, translate }: MergeFieldSource): ReportColumn[] {
  const known = configurations.flatMap(({ model_attributes }) => flattenAttributes(model_attributes))
  return flattenAttributes(attributes).map(({ name, label, type }) => ({
    name,
    type: attributeTypeToColumnType(type),
    label: translate(label) || translate(known.find((each) => each.name === name)?.label) || name,
    isAlias: false,
  }))
}

/** The tags of merge fields in a text, each as often as it stands there. */
export const findTags = (text: string): string[] => text.match(/\$\{[^}]+\}/g) ?? []

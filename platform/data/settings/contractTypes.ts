/*
 * Sets up three contract types and the single signing method they share. The signing method comes
 * first, since each type refers to its id. From the list of parties of a type follow both the
 * lines in its Word template and the fields to fill in or sign, so the document and its fields
 * name the same parties.
 */
import type { User } from '@/core/auth/user'
import type { ContractType, SigningMethod } from '@/domain/records/contracts'
import type { ContractParty } from '@/domain/records/enumKeys'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import type { Demo } from '../demo'
import { addFile, drawSignature } from '../files'
import { wordType, writeWordFile } from '../wordFile'
import { custom } from './attributes'

/**
 * The types are returned by purpose, so callers needn't search the database by title.
 */
export interface DemoContractTypes {
  signingMethod: SigningMethod
  /** Of the agency with an employee. */
  employment: ContractType
  /** Of a client with someone self-employed. */
  assignment: ContractType
  /** Of the agency with a client. */
  cooperation: ContractType
}

/**
 * Each party gets a column of its own, 170 further to the right, with the date below the
 * signature. For Tenant and Worker, the first has x 56 and keys 0 and 1, the second x 226 and keys
 * 2 and 3. The order of the parties thus decides where they sign.
 */
const placeFields = (parties: readonly ContractParty[]): SigningTemplateField[] =>
  parties.flatMap((party, index): SigningTemplateField[] => [
    { key: templateKey(index * 2), page: 0, type: 'Signature', party, x: 56 + index * 170, y: 620 },
    { key: templateKey(index * 2 + 1), page: 0, type: 'CurrentDate', party, x: 56 + index * 170, y: 700 },
    ...(party === 'Worker' ? workerFields : []),
  ])

/**
 * These come once, whatever the worker's place among the parties, so their positions are fixed.
 * Their keys end in 100 and 101 to stay clear of the numbered ones, which start at 0.
 */
const workerFields: readonly SigningTemplateField[] = [
  {
    key: '5f0c6a1e-8b1d-4c55-9d3e-000000000100',
    page: 0,
    type: 'TextInput',
    party: 'Worker',
    x: 56,
    y: 540,
    label: 'Geboorteplaats',
    hint: 'Zoals in je paspoort',
    is_required: true,
  },
  {
    key: '5f0c6a1e-8b1d-4c55-9d3e-000000000101',
    page: 0,
    type: 'Initials',
    party: 'Worker',
    x: 503,
    y: 770,
  },
]

/**
 * Index 3 gives a key that ends in 000000000003. Keys are unique within a template, but the same
 * ones return in every contract type.
 */
const templateKey = (index: number) => `5f0c6a1e-8b1d-4c55-9d3e-${String(index).padStart(12, '0')}`

/**
 * Keep the ordinary quotes: in backticks the merge fields would be evaluated here instead of
 * ending up in the document.
 */
const partyNames: Record<ContractParty, string> = {
  Tenant: 'Het uitzendbureau',
  // biome-ignore lint/suspicious/noTemplateCurlyInString: merge fields look like this
  Client: 'Opdrachtgever ${client.name}',
  // biome-ignore lint/suspicious/noTemplateCurlyInString: merge fields look like this
  Worker: 'Kandidaat ${worker.user.full_name}, geboren op ${worker.date_of_birth}',
}

const writeTemplate = (title: string, parties: readonly ContractParty[]) =>
  writeWordFile([
    title,
    ...parties.map((party) => partyNames[party]),
    // biome-ignore lint/suspicious/noTemplateCurlyInString: merge fields look like this
    'De partijen spreken het volgende af, met ingang van ${contract.valid_from}.',
  ])

/**
 * The signer acts for the agency: both drawings are stored under this user, and the settings point
 * to them.
 */
function addSigningMethod({ database }: Demo, signer: User): SigningMethod {
  const sign = (type: 'Signature' | 'Initials', waves: number) => {
    const drawing = drawSignature(waves)
    return database.insert('signatures', {
      type,
      graphic_type: 'Drawing',
      image_base64: drawing,
      trimmed_image_base64: drawing,
      created_by_user_id: signer.id,
    })
  }
  // The two signatures are inserted while these settings are put together, so their ids exist
  // before the signing method is stored.
  return database.insert('signingMethods', {
    title: 'Digitaal ondertekenen',
    adapter: 'Dovrania',
    private_adapter_settings: {
      tenant_user_id: signer.id,
      enable_tenant_self_sign: true,
      tenant_signature_id: sign('Signature', 7).id,
      tenant_initials_signature_id: sign('Initials', 3).id,
    },
  })
}

export function addContractTypes(demo: Demo, signer: User): DemoContractTypes {
  const signingMethod = addSigningMethod(demo, signer)
  // The title also names the template file. Both switches are off by default, and the settings of
  // a type are spread over them.
  const add = (title: string, parties: ContractParty[], settings: Partial<ContractType['settings']> = {}) =>
    demo.database.insert('contractTypes', {
      title,
      parties,
      signing_method_id: signingMethod.id,
      model_attributes: [
        {
          type: 'text',
          name: custom('kenmerk'),
          label: { nl: 'Kenmerk', en: 'Reference' },
        },
      ],
      template_file_id: addFile(demo, `${title}.docx`, wordType, writeTemplate(title, parties)).id,
      template_fields: placeFields(parties),
      settings: {
        auto_create_at_booking_or_placement: false,
        requires_valid_through_date: false,
        ...settings,
      },
    })
  // Employment is created automatically and lasts P1Y, the ISO 8601 notation for one year, from
  // the first shift. An assignment must have an end date, which defaults to the last shift.
  // Cooperation starts today and leaves both switches off.
  return {
    signingMethod,
    employment: add('Uitzendovereenkomst', ['Tenant', 'Worker'], {
      auto_create_at_booking_or_placement: true,
      default_valid_from_date_type: 'FirstShift',
      default_valid_through_date_type: 'DefaultDuration',
      default_contract_duration: 'P1Y',
    }),
    assignment: add('Overeenkomst van opdracht', ['Client', 'Worker'], {
      requires_valid_through_date: true,
      default_valid_from_date_type: 'FirstShift',
      default_valid_through_date_type: 'LastShift',
    }),
    cooperation: add('Samenwerkingsovereenkomst', ['Tenant', 'Client'], {
      default_valid_from_date_type: 'Today',
    }),
  }
}

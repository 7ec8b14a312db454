import { expect, test } from 'vitest'
import { z } from 'zod/v3'
import type { ContractFormData } from '@/domain/contracts/creation'
import type { ContractType, ContractTypeSettings, SigningMethod } from '@/domain/records/contracts'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import {
  buildContractSchema,
  type ContractSchemaOptions,
  pickContractValues,
  withoutEmptyLimits,
} from './contractSchema'

const buildType = (
  parties: ContractType['parties'],
  settings: Partial<ContractTypeSettings> = {},
): ContractType => ({
  id: 1,
  title: 'Overeenkomst',
  parties,
  model_attributes: [],
  template_fields: parties.map((party) => ({ key: party, page: 0, type: 'Signature', party, x: 0, y: 0 })),
  settings: { auto_create_at_booking_or_placement: false, requires_valid_through_date: false, ...settings },
})

const from = { valid_from: '2026-03-01' }

/** One that only the platform knows. */
const otherService = { adapter: 'Other' } as unknown as SigningMethod

test.each<
  [
    type: ContractType,
    data: Partial<ContractFormData>,
    options: Partial<ContractSchemaOptions>,
    problems: string[],
  ]
>([
  [buildType(['Tenant']), {}, {}, ['valid_from']],
  [buildType(['Tenant']), from, {}, []],
  [buildType(['Worker']), from, {}, ['worker_id']],
  [buildType(['Tenant'], { is_worker_specific: true }), from, {}, ['worker_id']],
  [buildType(['Client']), from, {}, ['client_id', 'client_contract_signer_contact_id']],
  [buildType(['Client']), { ...from, client_id: 2 }, { mode: 'edit' }, []],
  [buildType(['Tenant'], { is_location_specific: true }), { ...from, location_ids: [1] }, {}, []],
  [
    buildType(['Tenant'], { is_location_specific: true }),
    { ...from, location_ids: [1, 2] },
    {},
    ['location_ids'],
  ],
  [buildType(['Tenant'], { requires_valid_through_date: true }), from, {}, ['valid_through']],
  [buildType(['Tenant']), { ...from, valid_through: '2026-02-28' }, {}, ['valid_through']],
  [{ ...buildType(['Tenant']), template_fields: [] }, from, {}, ['contract_type_id']],
  [{ ...buildType(['Tenant']), template_fields: [] }, from, { mode: 'edit' }, []],
  [{ ...buildType(['Tenant']), template_fields: [] }, from, { signingMethod: otherService }, []],
  [{ ...buildType(['Tenant']), template_fields: [] }, { ...from, signed_file_id: 1 }, {}, []],
  // signed elsewhere, by choice or because it can't be signed here: then there must be a file
  [buildType(['Tenant']), { ...from, signed_file_id: null }, { isUploaded: true }, ['signed_file_id']],
  [buildType(['Client']), { ...from, client_id: 2 }, { signingMethod: null }, ['signed_file_id']],
])('%j with %j and %j has problems at %j', (type, data, options, problems) => {
  const signingMethod = { adapter: 'Dovrania' } as const
  const schema = buildContractSchema({ type, signingMethod, attributes: z.object({}), ...options })
  const result = validateSchema(data, schema)
  expect(result.success ? [] : Object.keys(result.errors)).toEqual(problems)
})

test('what was filled in for another type is not sent', () => {
  const data: ContractFormData = {
    ...from,
    contract_type_id: 1,
    worker_id: 5,
    client_id: 2,
    location_ids: [3],
    role_ids: [],
    client_contract_signer_contact_id: 4,
    contract_attributes: { custom_other: 'x' },
  }
  expect(pickContractValues(data, buildType(['Worker']))).toEqual({
    ...from,
    contract_type_id: 1,
    worker_id: 5,
    contract_attributes: {},
  })
})

test('a contract that is no longer for some locations is for all of them', () => {
  const contract = { ...from, contract_attributes: {} }
  expect(withoutEmptyLimits({ ...contract, location_ids: [], role_ids: [3] })).toEqual({
    ...contract,
    role_ids: [3],
  })
})

/*
 * Checks both edges of the period in which an ending contract is found, and then which signing
 * statuses still count within it.
 */
import { expect, test } from 'vitest'
import type { Contract } from '@/domain/records/contracts'
import type { ContractSigningStatus } from '@/domain/records/enumKeys'
import type { ApiDate } from '@/domain/records/values'
import { getUsualEnd, selectExpiringContracts } from './expiringContracts'

const buildContract = (
  id: number,
  valid_through: ApiDate | null,
  signing_status: ContractSigningStatus = 'FullySigned',
): Contract => ({ id, contract_type_id: 1, valid_from: '2026-01-01', valid_through, signing_status })

test('contracts that ended yesterday still count, as do those that end on the last day', () => {
  const today = '2026-03-11'
  // Yesterday is 2026-03-10 and the usual end, 30 days on, is 2026-04-10. The first and fourth
  // dates each miss the period by one day, and null stands for a contract without an end.
  const ends = ['2026-03-09', '2026-03-10', '2026-04-10', '2026-04-11', null]
  const contracts = ends.map((valid_through, id) => buildContract(id, valid_through))
  const found = selectExpiringContracts(contracts, today, getUsualEnd(today))
  expect(found.map(({ valid_through }) => valid_through)).toEqual(['2026-03-10', '2026-04-10'])
})

test('a contract that was withdrawn, or never signed in time, has nothing left to end', () => {
  // The contracts share an end date well inside the period, so the status alone decides.
  const statuses = ['PartiallySigned', 'Cancelled', 'Expired', 'Failed'] as const
  const contracts = statuses.map((status, id) => buildContract(id, '2026-03-31', status))
  const found = selectExpiringContracts(contracts, '2026-03-11', '2026-04-10')
  expect(found.map(({ signing_status }) => signing_status)).toEqual(['PartiallySigned'])
})

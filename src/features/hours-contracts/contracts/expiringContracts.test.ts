import { expect, test } from 'vitest'
import type { Contract } from '@/domain/records/contracts'
import { getUsualEnd, selectExpiringContracts } from './expiringContracts'

test('contracts that ended yesterday still count, as do those that end on the last day', () => {
  const today = '2026-03-11'
  const ends = ['2026-03-09', '2026-03-10', '2026-04-10', '2026-04-11', null]
  const contracts = ends.map(
    (valid_through, id): Contract => ({
      id,
      contract_type_id: 1,
      valid_from: '2026-01-01',
      valid_through,
      signing_status: 'FullySigned',
    }),
  )
  const found = selectExpiringContracts(contracts, today, getUsualEnd(today))
  expect(found.map(({ valid_through }) => valid_through)).toEqual(['2026-03-10', '2026-04-10'])
})

import { expect, test } from 'vitest'
import type { Contract } from '@/domain/records/contracts'
import { type ContractSearch, selectContracts } from './useContracts'

const contract = (id: number, fields: Partial<Contract> = {}): Contract => ({
  id,
  contract_type_id: 1,
  client_id: 7,
  valid_from: '2026-03-01',
  signing_status: 'Unsigned',
  ...fields,
})

const contracts = [
  contract(1),
  contract(2, { location_ids: [3], signing_method_id: 1 }),
  contract(3, { location_ids: [4], signing_method_id: 1, signing_status: 'FullySigned' }),
  contract(4, { client_id: 8, signing_method_id: 1, signing_status: 'Expired' }),
  // with a worker, for the work at one location
  contract(5, { client_id: null, location_ids: [3] }),
  contract(6, { client_id: null }),
]

test.each<[search: ContractSearch, found: number[]]>([
  [{}, [1, 2, 3, 4, 5, 6]],
  // those of the client as a whole hold at each of its locations
  [{ location: { id: 3, client_id: 7 } }, [1, 2, 5]],
  [{ client: { id: 8 } }, [4]],
  // what isn't signed here waits for nobody
  [{ unsigned: true }, [2, 4]],
])('%j finds %j', (search, found) => {
  expect(selectContracts(contracts, search).map(({ id }) => id)).toEqual(found)
})

// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import {
  buildResources,
  buildSalaryHouse,
  buildShift,
  client,
  evening,
  worker,
} from '@/domain/rates/fixtures'
import { OwnShiftRate } from './OwnShiftRate'

/**
 * The house asks for the client's name, while the shift below comes without its client. So the
 * second case, where € 20 becomes € 25, needs the name to be found through the records.
 */
const house = buildSalaryHouse([evening], {
  shift_filter: { q: [{ key: 'client.name', type: 'Text', operator: '=', value: client.name }] },
})
const records = {
  ...buildResources({ salaryHouses: [house] }),
  ...{ workers: [worker], clients: [client], flowConfigurations: [], tenantSettings: [] },
}

test.each([
  ['the rate that was agreed at booking, not that of today', 19, '€ 19,00'],
  ['the surcharges that go by the client', 20, '€ 25,00'],
  ['whom to ask when there is no rate', null, 'Neem contact op met het bureau'],
])('a worker sees %s', (_, worker_rate, expected) => {
  const shift = buildShift({
    ...{ status: 'Booked', worker_rate, worker_rate_agreement_id: 1 },
    // as the API gives it
    client: undefined,
  })
  const { container } = renderForUser(<OwnShiftRate shift={shift} />, records, {
    id: worker.user_id,
    type: 'Worker',
  })
  // Looks for a part of the text, so whatever else the component shows around the amount or the
  // message doesn't matter.
  expect(readText(container)).toContain(expected)
})

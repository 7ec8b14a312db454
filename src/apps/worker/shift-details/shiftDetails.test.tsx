// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildResources, buildShift, client, worker } from '@/domain/rates/fixtures'
import type { PostalAddress } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import { BookedShiftDetails } from './BookedShiftDetails'
import { buildDirectionsLink } from './directionsLink'

/**
 * The cast goes through unknown because this object holds only some of an address's fields. The
 * suffix '3' makes the join visible: number 12 and suffix '3' must come out as "12-3".
 */
const address = {
  ...{ street: 'Dorpsstraat', house_number: 12, house_number_suffix: '3' },
  ...{ postal_code: '6711AB', city: 'Ede', country_code: 'nl' },
} as unknown as PostalAddress

const records = { ...buildResources(), workers: [worker], tenantSettings: [], flowConfigurations: [] }
const others = { placements: [], roles: [], modelAttributeConfigurations: [] }

/**
 * The given fields are spread last, so a test can override the booked status or the rate of 19.
 * The returned text is one string for the whole view, which is why the tests match labels and
 * values in order of appearance.
 */
function show(fields: Partial<Shift>) {
  const shift = buildShift({ status: 'Booked', worker_rate: 19, worker_rate_agreement_id: 1, ...fields })
  const { container } = renderForUser(
    <BookedShiftDetails shift={shift} worker={worker} />,
    { ...records, ...others },
    { type: 'Worker' },
  )
  return readText(container)
}

test('the way leads to the whole address', () => {
  // Parsing the link decodes it again, so the address is compared as readable text. The list is
  // exhaustive: an extra parameter or another order fails.
  const { searchParams } = new URL(buildDirectionsLink(address))
  expect([...searchParams]).toEqual([
    ['api', '1'],
    ['destination', 'Dorpsstraat 12-3, 6711AB Ede'],
  ])
})

test('a shift tells where, when and for how much; what it lacks is left out', () => {
  const location = { id: 3, client_id: client.id, client, name: null, address }
  // A break of 0 is a value and not a lack, so it must still be shown as 0:00. The shift runs past
  // midnight: 18:00 to 02:00 counts as 8:00 hours.
  const text = show({ location: location as unknown as Shift['location'], hours_breaktime: 0 })
  expect(text).toMatch(/Locatie.*De Linde.*18:00 - 02:00 \(8:00 uur\).*Pauze.*0:00.*€ 19,00/)
  expect(screen.getByRole('button', { name: /get-directions/ })).toBeTruthy()
  expect(text).not.toContain('Opmerkingen')
  // The query after this searches the whole document, so it holds only if the earlier rendering
  // with its button is gone.
  show({})
  expect(screen.queryByRole('button', { name: /get-directions/ })).toBeNull()
})

test('a rate that can’t be worked out leaves the rest', () => {
  const text = show({ worker_rate: null, on_call_shift_type: 'StandByAtHome', comments: 'Bel aan' })
  expect(text).toMatch(/Wachtdienst.*Bereikbaarheidsdienst.*Bel aan.*tarief/)
})

test('a day that was declared as not worked is called so, and pays nothing', () => {
  const declarations = [{ id: 1, shift_attributes: { is_cancelled: true } }] as Shift['declarations']
  // The rate of 19 from show still applies here, so a missing euro sign comes from the declaration
  // and not from a missing rate.
  const text = show({ status: 'Declared', declarations })
  expect(text).toContain('[not-worked]')
  expect(text).not.toContain('€')
})

// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import type { ReactNode } from 'react'
import { expect, test } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { buildShift } from '@/domain/rates/fixtures'
import { ClientsCell, LocationsCell, RolesCell } from './recordCells'
import { ShiftRatesCell } from './ShiftRatesCell'
import { findCommonPlanningUri, getShiftPlanningUri } from './shiftPlanningUri'
import { useColumns } from './useColumns'
import {
  BooleanCell,
  CurrencyCell,
  DateCell,
  DateTimeCell,
  DistanceCell,
  EmailCell,
  HoursCell,
  PercentageCell,
  PhoneCell,
} from './valueCells'

/**
 * Ids 98 and 99 are left out on purpose, to stand for records the store lacks. The two flows
 * differ only in when rates are calculated, which decides whether an unbooked shift shows them.
 */
const records = {
  clients: [
    { id: 1, name: 'De Linde' },
    { id: 2, name: 'Bakkerij Bos' },
  ],
  locations: [1, 2, 3, 4].map((id) => ({ id, name: `Hal ${id}`, client_id: 1 })),
  roles: [{ id: 1, title: { nl: 'Kok' } }],
  flowConfigurations: [
    { id: 1, settings: { momentOfRateCalculation: 'Booking' } },
    { id: 2, settings: { momentOfRateCalculation: 'ShiftCreation' } },
  ],
}

/**
 * As built, this shift shows no rates; the rows below change either its flow or its status to make
 * them appear.
 */
const shift = buildShift({ worker_rate: 15, client_rate: 24.5 })

// Icons are read as their name in angle brackets, so "<dash>" is the sign for an empty value and
// "" means that nothing is rendered. The two differ per cell: 0 hours gives a dash, null hours
// nothing. Several amounts become a range from lowest to highest, and a text such as "10" is no
// amount. Known clients keep the order of the ids while the unknown 99 drops out; four locations
// are only counted.
test.each<[cell: ReactNode, text: string]>([
  [<BooleanCell key="1" value={null} />, '<ban>Nee'],
  [<CurrencyCell key="2" value={[10, 12.5, 10]} />, '€ 10,00 - 12,50'],
  [<CurrencyCell key="3" value="10" />, '<dash>'],
  [<PercentageCell key="4" value={null} />, '<dash>'],
  [<PercentageCell key="decimals" value={133.33} />, '133,33%'],
  [<HoursCell key="5" value={1.5} />, '1:30'],
  [<HoursCell key="6" value={0} />, '<dash>'],
  [<HoursCell key="7" value={null} />, ''],
  [<DateCell key="8" value="2026-03-04" />, '4 maart 2026'],
  [<DateCell key="9" value={null} />, ''],
  [<DateTimeCell key="10" value="2026-03-04 08:30:00" />, '4 maart 2026 08:30'],
  [<DistanceCell key="11" value={12.6} />, '13 km'],
  [<DistanceCell key="12" value={undefined} />, '<dash>'],
  [<EmailCell key="13" value={null} />, ''],
  [<PhoneCell key="14" value="" />, ''],
  [<ClientsCell key="15" value={[2, 99, 1]} />, '<house-user>Bakkerij Bos<house-user>De Linde'],
  [<ClientsCell key="16" value={99} />, '<dash>'],
  [<LocationsCell key="deleted" value={[98, 99]} />, '#98, #99'],
  [<RolesCell key="17" value={null} />, '<dash>'],
  [<LocationsCell key="18" value={[1, 2, 3, 4]} />, '<info-circle>4 locaties'],
  [<ShiftRatesCell key="19" row={shift} />, ''],
  [
    <ShiftRatesCell key="20" row={{ ...shift, flow_configuration_id: 2 }} />,
    '<coins> € 15,00<coins> € 24,50',
  ],
  [<ShiftRatesCell key="21" row={{ ...shift, status: 'Booked' }} />, '<coins> € 15,00<coins> € 24,50'],
])('a cell says %#', (cell, text) => {
  expect(readText(renderForUser(cell, records).container)).toBe(text)
})

// The same ids gave "#98, #99" above. For a client a missing record needn't be gone, so the
// numbers are kept back and the dash remains.
test('what a client does not hold has no number', () => {
  const { container } = renderForUser(<LocationsCell value={[98, 99]} />, records, { type: 'Client' })
  expect(readText(container)).toBe('<dash>')
})

test('columns without a header are headed by their attribute', () => {
  // Covers the four forms a column may take: without a header, switched off with false, with an
  // empty header, and without an accessor.
  const { result, rerender } = renderHook(() =>
    useColumns(() => [{ accessor: 'client.name' }, false, { accessor: 'id', header: '' }, { key: 'a' }], []),
  )
  // The header comes from the last part of the accessor, "name" in "client.name". An empty header
  // is kept as a choice, false is dropped, and a column with only a key gets no header.
  expect(result.current).toEqual([
    { accessor: 'client.name', header: '[name]' },
    { accessor: 'id', header: '' },
    { key: 'a' },
  ])
  // Compared by identity: with unchanged dependencies a rerender must return the same array, or
  // whatever is memoized on the columns would be recomputed.
  const first = result.current
  rerender()
  expect(result.current).toBe(first)
})

test('where a shift is planned', () => {
  // The const assertion keeps flow_preset a literal type instead of a plain string.
  const planned = { location_id: 3, role_id: 7, job_id: null, flow_preset: 'Default' } as const
  // A job of null leaves its parameter out of the query; the next case adds it with 5.
  expect(getShiftPlanningUri(planned)).toBe('/diensten/planning?locatie=3&rol=7')
  expect(getShiftPlanningUri({ ...planned, job_id: 5 })).toBe('/diensten/planning?locatie=3&rol=7&vacature=5')
  // a board of one week would show this week
  const later = { ...planned, date: '2026-03-28' }
  expect(getShiftPlanningUri(later)).toBe('/diensten/planning?locatie=3&rol=7&datum=2026-03-28')
  // of several days the first, but a board that one came from stays where it was
  const days = [later, { ...planned, date: '2026-03-21' }]
  // The earliest date counts, not the first in the list: the 28th comes before the 21st here.
  expect(findCommonPlanningUri(days)).toMatch(/datum=2026-03-21$/)
  // The date passed along wins, even though it is earlier than both shifts.
  expect(findCommonPlanningUri(days, '2026-03-14')).toMatch(/datum=2026-03-14$/)
  // Clients get another page, with the ids in the path instead of the query. The last part turns
  // from 0 into 1 for the preset "ClientCanBook".
  expect(getShiftPlanningUri(planned, 'Client')).toBe('/aanvragen/3/7/0/0')
  expect(getShiftPlanningUri({ ...planned, flow_preset: 'ClientCanBook' }, 'Client')).toBe(
    '/aanvragen/3/7/0/1',
  )
})

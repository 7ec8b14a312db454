// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { useState } from 'react'
import { expect, test } from 'vitest'
import {
  FindWorkContext,
  type FindWorkContextValue,
  type FindWorkShiftGroup,
} from '@/domain/find-work/context'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { FindWorkMaxDistanceFilter } from './FindWorkMaxDistanceFilter'
import { findSharedProperties } from './sharedProperties'

/**
 * Fills in just the fields that findSharedProperties reads; the cast hides that the rest is
 * missing.
 */
const build = (location: number, role: number, flowPreset = 'Default', canSeeClientAndLocationName = true) =>
  ({
    ...{ location: { id: location }, role: { id: role }, canSeeClientAndLocationName },
    flowPreset: { key: flowPreset },
  }) as FindWorkShiftGroup

// The rows for one place and one role also share the preset Default, which is not reported.
test.each([
  ['a single group', [build(1, 1, 'WorkerCanBook')], []],
  ['one place', [build(1, 1), build(1, 2)], ['placeOf']],
  ['a place that only some may name', [build(1, 1), build(1, 2, 'Default', false)], []],
  ['one role', [build(1, 1), build(2, 1)], ['role']],
  ['work to book at once', [build(1, 1, 'WorkerCanBook'), build(2, 2, 'WorkerCanBook')], ['flowPreset']],
  ['all but one', [build(1, 1), build(1, 1), build(2, 2)], []],
])('%s shares %s', (_, groups, shared) => {
  // Compares the keys, so a property that is not shared has to be absent and not merely undefined.
  expect(Object.keys(findSharedProperties(groups))).toEqual(shared)
})

/**
 * Keeps the distance in real state and prints it in an output, whose role is status, so that the
 * stored value can be read apart from the typed text.
 */
function Filter() {
  const [maxDistance, setMaxDistance] = useState(30)
  // Without a geo_location the filter renders nothing and there would be no input to find.
  const address = { city: 'Utrecht', geo_location: { type: 'Point', coordinates: [5, 52] } }
  const findWork = {
    searchProfile: { address },
    maxDistance,
    setMaxDistance,
  } as unknown as FindWorkContextValue
  return (
    <FindWorkContext value={findWork}>
      <FindWorkMaxDistanceFilter />
      <output>{maxDistance}</output>
    </FindWorkContext>
  )
}

test('the distance can be emptied and typed anew, and stays within bounds', () => {
  renderInTheme(<Filter />)
  const input = screen.getByRole<HTMLInputElement>('textbox')
  const type = (value: string) => {
    fireEvent.change(input, { target: { value } })
    return [input.value, screen.getByRole('status').textContent]
  }
  // Emptying stores the standard distance of 50, yet the input stays empty for the next digit.
  expect(type('')).toEqual(['', '50'])
  expect(type('1')).toEqual(['1', '1'])
  expect(type('15')).toEqual(['15', '15'])
  expect(type('999')[1]).toBe('250')
  // Zero is a number and not a missing value, so it is raised to the minimum of 1 and does not
  // become 50.
  expect(type('0')[1]).toBe('1')
})

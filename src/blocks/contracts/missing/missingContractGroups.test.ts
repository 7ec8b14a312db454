/*
 * Checks how missing contracts are grouped by type, and how an offer follows them while some are
 * being made. The offer tests start from `emptyOffer` and feed each result into the next call,
 * since positions and kept rows depend on what was offered before.
 */
import { expect, test } from 'vitest'
import type { MissingContract } from '@/domain/contracts/missing'
import { buildShift } from '@/domain/rates/fixtures'
import type { ContractType } from '@/domain/records/contracts'
import { emptyOffer, followMissingContracts, groupMissingContracts } from './missingContractGroups'

const buildType = (id: number): ContractType => ({
  id,
  title: `Type ${id}`,
  parties: ['Worker'],
  model_attributes: [],
  template_fields: [],
  settings: { auto_create_at_booking_or_placement: false, requires_valid_through_date: false },
})

/**
 * The key comes from the first shift, so what is left of [1, 2, 3] as [3] has the key "3-1"
 * instead of "1-1". Rows can't be matched by key, only by their shifts.
 */
const missing = (shiftIds: number[], typeIds = [1]): MissingContract => ({
  key: `${shiftIds[0]}-${typeIds.join('-')}`,
  contractTypes: typeIds.map(buildType),
  shifts: shiftIds.map((id) => buildShift({ id })),
})

test('contracts for which the same types would do stand together', () => {
  const groups = groupMissingContracts([missing([1], [10, 9]), missing([2]), missing([3, 4], [9, 10])])
  // Type ids are sorted as numbers for the key, so [10, 9] and [9, 10] both give "9-10", with 1 +
  // 2 shifts.
  expect(groups.map(({ key, contracts, shifts }) => [key, contracts.length, shifts.length])).toEqual([
    ['1', 1, 1],
    ['9-10', 2, 3],
  ])
})

test('rows keep their place and their data while others are made', () => {
  const first = missing([1, 2, 3])
  const offer = followMissingContracts(emptyOffer, [first, missing([4]), missing([5])])
  const listOffered = ({ offered }: typeof offer) =>
    offered.map(({ position, missing: { key } }) => [position, key])

  // a part of the first was made, all of the second, and a new one came
  const next = followMissingContracts(offer, [missing([6]), missing([3]), missing([5])])
  // Shift 3 keeps the first row. Position 1 stays empty, as new rows count on from `nextPosition`,
  // which was 3.
  expect(listOffered(next)).toEqual([
    [0, '1-1'],
    [2, '5-1'],
    [3, '6-1'],
  ])
  expect(next.offered[0]?.missing).toBe(first)
  // Nothing is dropped or added, so the very same object comes back, whatever the order of the
  // contracts.
  expect(followMissingContracts(next, [missing([3]), missing([5]), missing([6])])).toBe(next)
  // one that is missing again starts afresh
  expect(listOffered(followMissingContracts(next, [missing([4])]))).toEqual([[4, '4-1']])
})

test('what a contract of other days leaves is offered anew, once all of its periods are made', () => {
  const offer = followMissingContracts(emptyOffer, [missing([1, 2, 3])])
  const follow = (needed: number[], numberOfPeriods: number) =>
    followMissingContracts(offer, [missing(needed)], [{ position: 0, numberOfPeriods }]).offered.map(
      ({ position, missing: { shifts } }) => [position, shifts.length],
    )
  expect(follow([3], 1)).toEqual([[1, 1]])
  // One of two periods is made: the row stays, with all three of its shifts.
  expect(follow([3], 2)).toEqual([[0, 3]])
  expect(follow([1, 2, 3], 1)).toEqual([[1, 3]])
})

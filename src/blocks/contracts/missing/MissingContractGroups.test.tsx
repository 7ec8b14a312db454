// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { filterFromObject } from '@/core/filter/query'
import { renderForUser } from '@/domain/display/testSurroundings'
import { MissingContractGroups } from './MissingContractGroups'

const required = filterFromObject({ 'contractType:1': true })

test.each([
  [[], /nog geen contract verplicht/],
  [[null, { logic: 'And', q: [] }], /nog geen contract verplicht/],
  [[null, required], /ontbreken geen contracten/],
])('with placement types that ask for %j, no missing contracts reads as %s', (filters, message) => {
  const placementTypes = filters.map((required_contracts, index) => ({ id: index + 1, required_contracts }))
  renderForUser(<MissingContractGroups groups={[]} onSelect={() => {}} />, { placements: [], placementTypes })
  expect(screen.getByText(message)).toBeTruthy()
})

// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import { expect, onTestFinished, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { setTenantUrlPrefix } from '@/core/api/url'
import { filterFromObject } from '@/core/filter/query'
import { keyRecords } from '@/core/store/resource'
import { missingContractResourceNames } from '@/domain/contracts/missing'
import { renderForUser } from '@/domain/display/testSurroundings'
import { createTestStore } from '@/domain/store/testStore'
import { MissingContractGroups } from './MissingContractGroups'
import { MissingContracts } from './MissingContracts'

/**
 * A filter with a condition in it, which is what makes a placement type count as asking for a
 * contract.
 */
const required = filterFromObject({ 'contractType:1': true })

// The first two cases end in the same message: having no placement types is the same as having
// some whose filter is null or has no conditions. One real filter among them is enough for the
// other message.
test.each([
  [[], /nog geen contract verplicht/],
  [[null, { logic: 'And', q: [] }], /nog geen contract verplicht/],
  [[null, required], /ontbreken geen contracten/],
])('with placement types that ask for %j, no missing contracts reads as %s', (filters, message) => {
  const placementTypes = filters.map((required_contracts, index) => ({ id: index + 1, required_contracts }))
  renderForUser(<MissingContractGroups groups={[]} onSelect={() => {}} />, { placements: [], placementTypes })
  expect(screen.getByText(message)).toBeTruthy()
})

test('a contract that becomes required is looked for before it is said that none are missing', async () => {
  // Collects the resolvers of the requests, so that each stays pending until the test answers it.
  // The searching state could otherwise pass unseen.
  const answers: ((answer: Response) => void)[] = []
  vi.stubGlobal('fetch', () => new Promise<Response>((resolve) => answers.push(resolve)))
  onTestFinished(() => void vi.unstubAllGlobals())
  setTenantUrlPrefix(1)
  // Answers the latest request. A Response is made each time because its body can be read just
  // once.
  const answer = () => act(async () => answers.at(-1)?.(new Response('{"data":[]}')))
  // An empty list for each resource that the search for missing contracts needs.
  const empty = Object.fromEntries(missingContractResourceNames.map((name) => [name, []]))
  const { atoms, wrapper: Store } = createTestStore(empty, { type: 'Staff' })
  renderForUser(
    <Store>
      <ReadCacheProvider>
        <MissingContracts />
      </ReadCacheProvider>
    </Store>,
  )
  await answer()
  await screen.findByText(/nog geen contract verplicht/)
  const placementType = { id: 1, required_contracts: required }
  // Written straight to the atom, as when the store learns of a change while the page is open.
  // Nothing is clicked: the new search has to start by itself.
  await act(async () => getDefaultStore().set(atoms.placementTypes!, keyRecords([placementType])))
  // The first answer was also empty, but it may not be used to say that none are missing now that
  // a contract is required.
  await screen.findByText(/We zoeken/)
  await answer()
  await screen.findByText(/ontbreken geen contracten/)
})

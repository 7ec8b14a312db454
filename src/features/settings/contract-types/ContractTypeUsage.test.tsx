// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { fireEvent, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import { ContractTypeUsage } from './ContractTypeUsage'

// The stubbed fetch and the tenant prefix are both global state, so they would leak into a
// following test if they were not put back here.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

test('a type can be deleted once it is known how many contracts have it', async () => {
  // The first request pops this failure. After that the array is empty, and later requests get a
  // total of 3, so the order is fail first, then succeed.
  const answers = [new Response('{}', { status: 500 })]
  vi.stubGlobal(
    'fetch',
    async () => answers.pop() ?? Response.json({ data: [], meta: { pagination: { total: 3 } } }),
  )
  setTenantUrlPrefix(1)
  renderForUser(
    <QueryClientProvider client={new QueryClient()}>
      <ContractTypeUsage id={7}>
        <button type="button">Verwijder</button>
      </ContractTypeUsage>
    </QueryClientProvider>,
    { placementTypes: [], signupFlows: [] },
  )
  const findQuestion = () => screen.queryByRole('button', { name: 'Verwijder' })
  // Nothing has been counted yet at this point, so the children must be held back.
  expect(findQuestion()).toBeNull()
  const retry = await screen.findByRole('button', { name: 'Probeer opnieuw' })
  // A failed count holds the button back as well; only the retry below brings a total.
  expect(findQuestion()).toBeNull()
  fireEvent.click(retry)
  expect(await screen.findByText('3 contracten')).toBeTruthy()
  expect(findQuestion()).toBeTruthy()
})

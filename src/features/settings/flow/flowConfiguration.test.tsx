// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { PageRouteProvider } from '@/core/routes/pageRoute'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { FlowConfiguration } from '@/domain/records/settings'
import { FlowConfigurationPage } from './FlowConfigurationForm'

// Both the fetch stub and the tenant prefix are shared by the whole module environment and would
// otherwise carry over into a next test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * Just one preset is chosen, so a single click is enough to empty the list.
 */
const flow = {
  ...{ id: 3, title: 'Zorg', filter: { q: [], logic: 'And' }, is_system_configuration: false },
  settings: { allowedShiftFlowPresets: ['Planner'], momentOfRateCalculation: 'Booking' },
} as unknown as FlowConfiguration

const route = { key: 'settings.flow-configurations.edit', path: '/', component: () => null }
const match = { path: '/', url: '/', params: {} }

test('a flow without a chosen way to fill shifts has the usual one, not none', async () => {
  const sent: FlowConfiguration[] = []
  // Keeps the parsed body of each request in the order of sending and answers with an empty
  // object, so nothing leaves the test.
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  const content = (
    <Router history={createMemoryHistory('/')}>
      <PageRouteProvider route={route} match={match} resources={{}} refetch={async () => ({})}>
        <FlowConfigurationPage flowConfiguration={flow} />
      </PageRouteProvider>
    </Router>
  )
  renderForUser(content, {
    ...{ attributeConfigurations: [], documentTypes: [], flowConfigurations: [], tenantSettings: [] },
  })
  // Switches off the only preset. The list is then empty, and emptyListAsNull has to turn it into
  // null before the form is submitted.
  await userEvent.click(screen.getByRole('switch', { name: 'Alleen planners' }))
  await userEvent.click(screen.getByRole('button', { name: '[submit]' }))
  // From ['Planner'] to null, not to []. The moment was not touched and must still be sent along,
  // as the settings go out as a whole.
  expect(sent[0]?.settings).toMatchObject({
    allowedShiftFlowPresets: null,
    momentOfRateCalculation: 'Booking',
  })
})

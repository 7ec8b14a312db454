// @vitest-environment jsdom
import { act, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { hideUntilSeen, renderForUser } from '@/domain/display/testSurroundings'
import type { ReportConfiguration } from '@/domain/records/settings'
import { ReportConfigurationForm } from './ReportConfigurationForm'

// Both the stubbed fetch and the tenant prefix would otherwise last into the next test.
afterEach(() => {
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * The column 'gone' is one that the model does not offer. The first test expects it to drop out
 * once another column of the same group is ticked.
 */
const configuration: ReportConfiguration = {
  ...{ id: 3, title: 'Adressen', base_model: 'Client', joins: ['officeAddress'], filter: null },
  columns: { $: ['name', 'gone'], officeAddress: ['city'] },
}

/**
 * Renders the form with a stubbed fetch and returns the list of sent bodies. That list is still
 * empty at that point and fills up on submit, so it has to be read afterwards.
 */
function show(changes: Partial<ReportConfiguration> = {}) {
  const sent: ReportConfiguration[] = []
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
  renderForUser(<ReportConfigurationForm configuration={{ ...configuration, ...changes }} />, {
    attributeConfigurations: [],
  })
  return sent
}

test('columns are drawn once they are seen, and are saved all the same', async () => {
  // Has to come before the form is rendered, or the groups would not be hidden. Each function in
  // the list lets one of them appear, and the first is that of the base model.
  const appear = hideUntilSeen()
  const sent = show()
  expect(screen.queryByRole('switch', { name: 'Naam' })).toBeNull()
  act(() => appear[0]?.())
  await userEvent.click(screen.getByRole('switch', { name: 'KVK-nummer' }))
  // The group of the address is still not drawn at the time of saving, so its 'city' has to come
  // from the form's data.
  expect(screen.queryByRole('switch', { name: 'Plaats' })).toBeNull()
  await userEvent.click(screen.getByRole('button', { name: '[submit]' }))
  expect(sent[0]?.columns).toEqual({ $: ['name', 'chamber_of_commerce_number'], officeAddress: ['city'] })
})

test('a filter may leave a value to whoever makes the report', async () => {
  // A condition with a key and an operator but no value; it has to be sent just like that.
  const filter = { q: [{ key: 'name', type: 'Text', operator: 'LIKE' }] } as const
  const sent = show({ filter: { q: [...filter.q] } })
  await userEvent.click(screen.getByRole('button', { name: '[submit]' }))
  expect(sent[0]?.filter).toEqual(filter)
})

test('what was chosen of a model is there again after a look at another one', async () => {
  const columns = { $: ['name', 'chamber_of_commerce_number'], officeAddress: ['city'] }
  const sent = show({ columns })
  // Goes to another model and back again. The first step stores the choices for Client, the second
  // restores them, and the result has to equal the start.
  for (const name of ['Kandidaten', 'Klanten']) {
    await userEvent.click(screen.getByRole('combobox', { name: /base_model/ }))
    await userEvent.click(screen.getByRole('option', { name }))
  }
  await userEvent.click(screen.getByRole('button', { name: '[submit]' }))
  expect(sent[0]).toMatchObject({ base_model: 'Client', joins: ['officeAddress'], columns })
})

// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'
import type { User } from '@/core/auth/user'
import { renderForUser } from '@/domain/display/testSurroundings'
import { TestForm } from '@/domain/store/testForm'
import { FormField } from '@/ui/forms/FormField'
import { ClientLocationsField } from './ClientLocationsField'
import { LocationSelect, type LocationSelectProps } from './LocationSelect'
import { ResourceSelect } from './ResourceSelect'

const address = { street: 'Dorpsstraat', house_number: 12, postal_code: '6711AB', city: 'Ede' }
/**
 * Location 13 has no name and goes by its client's; 14 is called the same as its client, which is
 * therefore not repeated. The contact has a different role at each location of client 7 and none
 * at client 8.
 */
const records = {
  clients: [
    { id: 7, name: 'Bakkerij Bos' },
    { id: 8, name: 'De Linde' },
  ],
  locations: [
    { id: 12, client_id: 7, name: 'Hal 2', address },
    { id: 13, client_id: 7, name: null, address },
    { id: 14, client_id: 8, name: 'De Linde' },
  ],
  clientContacts: [
    { id: 1, user_id: 4, client_id: 7, location_roles: { 12: ['PrimaryContact'], 13: ['View'] } },
  ],
}
/**
 * The id matches user_id 4 in clientContacts, which is what ties this user to the location roles.
 */
const contact = { id: 4, type: 'Client' } as const
const staff = { id: 5, type: 'Staff' } as const

// The expected text is the label with its facts glued on: 'Hal 2', 'Bakkerij Bos' and 'Ede' give
// 'Hal 2Bakkerij BosEde'. Staff see every location in spite of requiredRole. For the contact,
// PrimaryContact at 12 is enough for Edit, but View at 13 is not.
test.each<[user: Partial<User>, props: LocationSelectProps<number>, offered: string[]]>([
  [staff, { requiredRole: 'Edit' }, ['Bakkerij BosEde', 'De Linde', 'Hal 2Bakkerij BosEde']],
  [staff, { clientId: 8 }, ['De Linde']],
  [staff, { locationIds: [13], showAddress: true }, ['Bakkerij BosDorpsstraat 12, Ede']],
  [contact, { requiredRole: 'Edit' }, ['Hal 2Bakkerij BosEde']],
])('%j with %j chooses among %j', async (user, props, offered) => {
  renderForUser(<LocationSelect aria-label="Locatie" {...props} />, records, user)
  await userEvent.click(screen.getByRole('combobox'))
  expect(screen.getAllByRole('option').map(({ textContent }) => textContent)).toEqual(offered)
})

test('a chosen location that is not offered keeps its name', () => {
  // Location 14 belongs to client 8, where this contact has no role, so its name has to come from
  // the stored locations and not from the options.
  renderForUser(<LocationSelect aria-label="Locatie" value={14} requiredRole="Edit" />, records, contact)
  expect(screen.getByText('De Linde')).toBeTruthy()
})

test('of choices with the same name, the chosen one shows its client too', () => {
  const namesakes = { ...records, locations: [...records.locations, { id: 15, client_id: 8, name: 'Hal 2' }] }
  const select = (props: LocationSelectProps<number[]>) =>
    renderForUser(<LocationSelect aria-label="Locatie" multiple {...props} />, namesakes, staff).container
      .textContent
  // Two offered locations are called 'Hal 2', so 12 gets its client in brackets; 'De Linde' is
  // unique and stays short.
  expect(select({ value: [12, 14] })).toBe('Hal 2 (Bakkerij Bos)De Linde')
  // With the locations of client 7 alone, 12 is the one 'Hal 2' left and needs no client.
  expect(select({ value: [12], clientId: 7 })).toBe('Hal 2')
  // of another client than the one whose locations are offered
  expect(select({ value: [15], clientId: 7 })).toBe('Hal 2 (De Linde)')
})

test('of two places that a client calls the same, the chosen one shows its client and where it is', () => {
  // Name and client are both equal to those of location 12, so the client in brackets would not
  // tell them apart and the address has to be added.
  const other = { id: 15, client_id: 7, name: 'Hal 2', address: { ...address, city: 'Zeist' } }
  const { container } = renderForUser(
    <LocationSelect aria-label="Locatie" value={15} />,
    { ...records, locations: [...records.locations, other] },
    staff,
  )
  expect(container.textContent).toBe('Hal 2, Dorpsstraat 12, Zeist (Bakkerij Bos)')
})

test('a choice for some locations leaves with their client, and is back with it', async () => {
  const handleData = vi.fn()
  renderForUser(
    <TestForm data={{ client_id: 7, location_ids: [12] }} onData={handleData}>
      <FormField name="client_id" label="Klant">
        <ResourceSelect resource="clients" />
      </FormField>
      <ClientLocationsField name="location_ids" clientsName="client_id" />
    </TestForm>,
    { ...records, roles: [], tenantSettings: [] },
    staff,
  )
  // Picks a client by name and returns the location ids that the form reported last.
  const choose = async (name: RegExp) => {
    await userEvent.click(screen.getByRole('combobox', { name: 'Klant' }))
    await userEvent.click(screen.getByRole('option', { name }))
    return handleData.mock.lastCall?.[0].location_ids
  }
  // Client 8 offers just 14, so 12 is taken out of the field but remembered by it.
  expect(await choose(/De Linde/)).toEqual([])
  // Client 7 offers 12 and 13; the remembered 12 returns, and 13 is not added because it was never
  // chosen.
  expect(await choose(/Bakkerij Bos/)).toEqual([12])
})

// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import { ContractCreateForm } from './ContractCreateForm'

/**
 * The fields both contract types share, kept empty where the tests don't need them.
 */
const ofType = { parties: ['Client'], settings: {}, model_attributes: [], template_fields: [] }
/**
 * Bakkerij has one contact and Slagerij has none; the second type has no signing method, so it
 * asks for no signer.
 */
const records = {
  contractTypes: [
    { ...ofType, id: 1, title: 'Digitaal', signing_method_id: 3 },
    { ...ofType, id: 2, title: 'Op papier', signing_method_id: null },
  ],
  signingMethods: [{ id: 3 }],
  clients: [
    { id: 7, name: 'Bakkerij' },
    { id: 8, name: 'Slagerij' },
  ],
  clientContacts: [{ id: 5, client_id: 7, user: { first_name: 'Esther', last_name: 'Meijer' } }],
  ...{ locations: [], roles: [], tenantSettings: [] },
}

/**
 * Opens the select by its label, then picks the first step's option by part of its text. Both
 * clicks are awaited in act, so that updates settle before the next query.
 */
async function choose(field: string, option: string) {
  await act(async () => void fireEvent.click(screen.getByRole('combobox', { name: field })))
  await act(async () => void fireEvent.click(screen.getByRole('option', { name: new RegExp(option) })))
}

// Esther is chosen for Bakkerij, then the paper type hides her field while the client goes to
// Slagerij and back. Returning to the digital type shows the field again, where she would reappear
// if the hidden value had been kept.
test('another client comes without the signer of the one before, also where none is asked for', async () => {
  renderForUser(<ContractCreateForm redirectTo={null} />, records)
  await choose('Soort contract', 'Digitaal')
  await choose('Klant', 'Bakkerij')
  await choose('Ondertekenaar van de klant', 'Esther')
  await choose('Soort contract', 'Op papier')
  await choose('Klant', 'Slagerij')
  await choose('Klant', 'Bakkerij')
  await choose('Soort contract', 'Digitaal')
  expect(screen.queryByText(/Esther/)).toBeNull()
})

test('a client without anybody to sign leads to a new contact', async () => {
  renderForUser(<ContractCreateForm redirectTo={null} />, records)
  await choose('Soort contract', 'Digitaal')
  await choose('Klant', 'Bakkerij')
  // A function, because the button has to be looked up again after the client changes.
  const getWay = () => screen.queryByRole('button', { name: 'Contactpersoon toevoegen' })
  expect(getWay()).toBeNull()
  await choose('Klant', 'Slagerij')
  expect(getWay()).not.toBeNull()
})

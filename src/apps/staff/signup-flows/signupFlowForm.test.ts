/*
 * Checks the rules behind the signup flow form without drawing it: which slugs pass, how a stored
 * flow is filled in, how roles follow each other, and which documents and contracts fit a user
 * type. The functions are called directly with plain objects, several cast because they hold only
 * the fields under test.
 */
import { expect, test } from 'vitest'
import type { SignupFlow } from '@/domain/records/settings'
import {
  buildSignupFlow,
  keepPrimaryContactEditing,
  signupFlowSchema,
  suitsSignup,
  withoutOthersDocuments,
} from './signupFlowForm'

// The title and user type are valid in each row, so the slug alone decides: abc is one character
// short of four, the others hold a capital, an underscore or a space.
test.each([
  ['zorg-2027', true],
  ['abc', false],
  ['Zorg2027', false],
  ['zorg_werk', false],
  ['zorg werk', false],
])('an address ending in "%s" is right: %s', (slug, isRight) => {
  const flow = { title: 'Zorgflow', user_type: 'Worker', slug }
  expect(signupFlowSchema.safeParse(flow).success).toBe(isRight)
})

test('a stored flow opens without losing what it holds, nor gaining rights', () => {
  // An empty list spreads into an empty object. The missing signer flag must become false here,
  // although a new flow starts with true.
  const stored = { id: 3, document_types: [], security_settings: { new_client_location_roles: ['View'] } }
  expect(buildSignupFlow(stored as unknown as SignupFlow)).toMatchObject({
    document_types: {},
    security_settings: {
      new_client_location_roles: ['View'],
      new_client_contact_is_contract_signer: false,
      new_client_contact_can_create_shifts: false,
      new_client_contact_flags: {},
    },
  })
})

// Adding PrimaryContact brings Edit along, taking Edit away drops PrimaryContact, and a choice
// without PrimaryContact stays as it is.
test.each([
  [['View'], ['View', 'PrimaryContact'], ['View', 'PrimaryContact', 'Edit']],
  [
    ['PrimaryContact', 'Edit', 'FinancialContact'],
    ['PrimaryContact', 'FinancialContact'],
    ['FinancialContact'],
  ],
  [['PrimaryContact', 'Edit'], ['Edit'], ['Edit']],
] as const)('of %j, changed to %j, new contacts get %j', (before, chosen, given) => {
  expect(keepPrimaryContactEditing(chosen, before)).toEqual(given)
})

test.each([
  ['Worker', ['Worker']],
  ['Client', ['Client', 'Location']],
] as const)('a flow for a %s asks for documents of %j only', (user_type, models) => {
  const asked = [{ document_type_id: 1, required: true, allow_multiple: false }]
  const document_types = { Worker: asked, Client: asked, Location: asked }
  const flow = withoutOthersDocuments({ user_type, document_types } as SignupFlow)
  expect(Object.keys(flow.document_types)).toEqual(models)
  expect(withoutOthersDocuments({ user_type } as SignupFlow).document_types).toEqual({})
})

// Tenant has no influence, but Worker and Client must each be a party exactly when they are the
// one signing up.
test.each([
  [['Worker', 'Tenant'], 'Worker', true],
  [['Worker', 'Client'], 'Worker', false],
  [['Client'], 'Worker', false],
  [['Client'], 'Client', true],
  [['Client'], undefined, false],
] as const)('a contract of %j suits a signup of %s: %s', (parties, userType, suits) => {
  expect(suitsSignup({ parties: [...parties] }, userType)).toBe(suits)
})

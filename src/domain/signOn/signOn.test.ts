/*
 * Checks the parts of signing on that need no screen: reading the platform's answers, finding a
 * provider by name, the rules for a new account and a link of the public pages.
 */
import { expect, test } from 'vitest'
import { publicRoutes } from '@/domain/publicRoutes'
import { findReturnedError, readSignOnMessage } from './signOnOutcome'
import { signupAccountSchema } from './signupAccountSchema'
import { findSocialSignOnProvider } from './socialSignOnProvider'

// Driver and action must both match, or the error belongs to another button. An address may stand
// before the driver, as the pattern is tied only to the end of the text, and `google` alone
// carries no error.
test.each([
  ['google/Login:EmailAddressMismatch', 'google', 'login', 'EmailAddressMismatch'],
  ['google/Login:EmailAddressMismatch', 'linkedin', 'login', undefined],
  ['google/Login:EmailAddressMismatch', 'google', 'signup', undefined],
  ['https://vlot.example/google/Signup:EmailAddressTaken', 'google', 'signup', 'EmailAddressTaken'],
  ['google', 'google', 'login', undefined],
] as const)('the browser came back with "%s": for %s and %s that is %s', (value, driver, action, code) => {
  expect(findReturnedError(`?${new URLSearchParams({ socialite: value })}`, driver, action)).toBe(code)
})

test.each([
  ['Login:Success', { user: { id: 1 }, token: 'abc' }],
  ['Login:UserNotFound', { errorCode: 'UserNotFound' }],
  ['Signup:NoEmailAddress', { errorCode: 'NoEmailAddress' }],
])('the result "%s" of a sign-on is read', (result, outcome) => {
  // Failed results carry a user and token here as well, which shows that `readSignOnMessage` drops
  // them.
  const message = JSON.stringify({ result, user: { id: 1 }, token: 'abc' })
  expect(readSignOnMessage(message)).toEqual(outcome)
})

test.each(['facebook', 'Facebook', 'facebook-square'])('"%s" names a provider', (text) => {
  expect(findSocialSignOnProvider(text)?.title).toBe('Facebook')
  expect(findSocialSignOnProvider(`${text}s`)).toBeUndefined()
})

/**
 * Names of two characters and a password of six lie right on the minimum, so one character less in
 * a row below is enough to refuse the account.
 */
const account = {
  first_name: 'Bo',
  last_name_prefix: '',
  last_name: 'Ng',
  email: 'bo@vlot.example',
  password: 'geheim',
  accept_privacy_statement: true,
}

test.each([
  [{}, true],
  [{ first_name: 'B' }, false],
  [{ last_name: 'N' }, false],
  [{ email: 'bo' }, false],
  [{ password: 'gehei' }, false],
  [{ accept_privacy_statement: false }, false],
])('an account with %j may be made: %s', (changes, isAllowed) => {
  expect(signupAccountSchema.safeParse({ ...account, ...changes }).success).toBe(isAllowed)
})

test('links keep the characters of Base64 within their own part of the path', () => {
  expect(publicRoutes.confirmEmail('Ym/+', 'a b')).toBe('/bevestig-emailadres/Ym%2F%2B/a%20b')
})

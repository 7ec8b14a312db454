/*
 * Checks how a failed request becomes an error with a message. `failWith` builds the failure by
 * hand, so no request is sent; `toApiError` wraps it, and the results are read through
 * `getErrorMessage` and the type guards.
 */
import { expect, test } from 'vitest'
import { RequestFailure } from './client'
import { getErrorMessage, isAuthenticationError, isErrorWithMessage, toApiError } from './errors'

function failWith(status: number, data: unknown): RequestFailure {
  const headers = new Headers()
  const request = { url: '/', method: 'GET', headers, responseType: 'json' } as const
  return new RequestFailure(`Request failed with status code ${status}`, request, { status, headers, data })
}

const translate = (key: string) => `<${key}>`

// An empty `message` isn't null, so `??` keeps it and the status supplies the text; with null, or
// a body that is no object, the failure's own message is used. `getErrorMessage` builds the text
// again from the failure, which is why a 404 made as "HTTP 404" can still come out as
// "<errors.404>".
test.each([
  [404, { message: 'Dienst onbekend' }, 'Dienst onbekend', 'Dienst onbekend'],
  [404, { message: '' }, 'HTTP 404', '<errors.404>'],
  [422, { message: '' }, 'HTTP 422', '<errors.422>'],
  [500, { message: '' }, 'HTTP 500', '<errors.500>: '],
  [418, { message: '' }, 'HTTP 418', '<errors.unknown>'],
  [500, { message: null }, 'Request failed with status code 500', 'Request failed with status code 500'],
  [502, '<html>', 'Request failed with status code 502', 'Request failed with status code 502'],
])('the message of a %i answered with %j', (status, body, plain, translated) => {
  const error = toApiError(failWith(status, body))
  expect(error.message).toBe(plain)
  expect(getErrorMessage(error, translate)).toBe(translated)
})

test.each([
  ['Mislukt', 'Mislukt'],
  [new Error('Mislukt'), 'Mislukt'],
  [{ message: 'Mislukt' }, 'Mislukt'],
  [{}, 'Onbekende fout'],
  [undefined, 'Onbekende fout'],
])('the message of %j', (error, message) => {
  expect(getErrorMessage(error)).toBe(message)
})

test('errors are known by what the server says of them', () => {
  const error = toApiError(failWith(401, { error: { type: 'Authentication:InvalidCredentials' } }))
  expect(isAuthenticationError(error, 'InvalidCredentials')).toBe(true)
  expect(isAuthenticationError(error, 'InvalidToken')).toBe(false)
  expect(isAuthenticationError(toApiError(failWith(500, {})), 'InvalidToken')).toBe(false)
  // A `message` of another type than text doesn't count, and null must not throw.
  expect([error, { message: 4 }, null].map(isErrorWithMessage)).toEqual([true, false, false])
})

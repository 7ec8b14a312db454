/*
 * Checks which pairs of host name and app identifier count as serving every agency: with an
 * identifier the host no longer matters, so 'localhost' can give false.
 */
import { expect, test } from 'vitest'
import { isMultiTenantApp } from './isMultiTenantApp'

test.each([
  ['localhost', undefined, true],
  ['', undefined, true],
  ['10.0.0.7', undefined, true],
  ['5', undefined, false],
  ['1host.example', undefined, false],
  ['app.example.nl', undefined, false],
  ['app.example.nl', 'nl.dovrania.app', true],
  ['localhost', 'nl.vlot.app', false],
])('"%s" as app %s serves every agency: %s', (domain, appId, expected) => {
  expect(isMultiTenantApp(domain, appId)).toBe(expected)
})

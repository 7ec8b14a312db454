/*
 * Checks which API address is chosen, what is derived from it, and that the module still loads
 * when reading the storage throws. The last case replaces a global and puts it back afterwards.
 */
import { expect, test, vi } from 'vitest'
import { buildConfig, chooseApiUrl } from './config'

// An empty override is still a choice; only null falls through to the host, where port 5001
// decides.
test.each([
  ['https://test.example/v1', 'localhost:5001', 'https://test.example/v1'],
  ['', 'localhost:5001', ''],
  [null, 'localhost:5001', 'http://localhost:8800/v1'],
  [null, '192.168.1.20:5001', 'http://192.168.1.20:8800/v1'],
  [null, 'localhost:5002', 'https://production/v1'],
  [null, 'app.example', 'https://production/v1'],
])('with the override %j, a page on %s uses %s', (override, host, expected) => {
  expect(chooseApiUrl(override, host, 'https://production/v1')).toBe(expected)
})

test('the other addresses follow from the first "/v1"', () => {
  expect(buildConfig('https://api.example/v1/v1')).toMatchObject({
    localesUrl: 'https://api.example/locales/v1',
    rootUrl: 'https://api.example/v1',
  })
  // Without a "/v1" nothing is replaced, so these addresses equal the API's.
  expect(buildConfig('/api')).toMatchObject({ localesUrl: '/api', rootUrl: '/api' })
})

test('a browser that keeps its storage closed starts the app too', async () => {
  const closed = {
    get: () => {
      throw new DOMException('Access is denied', 'SecurityError')
    },
    configurable: true,
  }
  const before = Object.getOwnPropertyDescriptor(globalThis, 'localStorage')
  Object.defineProperty(globalThis, 'localStorage', closed)
  // The storage is read while the module loads, so the copy imported above must be forgotten
  // first.
  vi.resetModules()
  await expect(import('./config')).resolves.toHaveProperty('appConfig')
  if (before) Object.defineProperty(globalThis, 'localStorage', before)
  else Reflect.deleteProperty(globalThis, 'localStorage')
})

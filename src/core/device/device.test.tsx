// @vitest-environment jsdom
import { act, cleanup, renderHook, waitFor } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { browserShell } from './browserShell'
import { useDevice } from './context'
import { DeviceProvider } from './DeviceProvider'
import { phoneShell } from './phoneShell'
import { shell } from './shell'
import type { ShellServices } from './shellServices'
import { useSafeArea } from './useSafeArea'
import { useSecureStorageValue } from './useSecureStorageValue'

/**
 * Hoisted because vi.mock is moved above the imports, and its factory uses share.
 */
const { share } = vi.hoisted(() => ({ share: vi.fn() }))
vi.mock('@capacitor/share', () => ({ Share: { share } }))
vi.mock('@capacitor/filesystem', () => ({
  Directory: {},
  Filesystem: {
    rmdir: () => Promise.reject(new Error('There is none')),
    // Path and data both end up in the uri, so one expectation on share can check the two.
    writeFile: async ({ path, data }: { path: string; data: string }) => ({ uri: `${path} holds ${data}` }),
  },
}))

afterEach(() => {
  cleanup()
  // Tests write their services into the one shell object that the modules share, so the browser's
  // own are put back into it.
  Object.assign(shell, browserShell)
})

const playPhone = (services: Partial<ShellServices>) => Object.assign(shell, services)

test('a browser keeps its identifier and follows the network', async () => {
  const deviceId = await browserShell.getDeviceId()
  expect(deviceId).toMatch(/^[0-9a-f]{32}$/)
  expect(await browserShell.getDeviceId()).toBe(deviceId)

  const { result } = renderHook(useDevice, {
    wrapper: ({ children }) => <DeviceProvider isMultiTenantApp={false}>{children}</DeviceProvider>,
  })
  await waitFor(() => expect(result.current).toMatchObject({ isMobileApp: false, isActive: true, deviceId }))
  // The offline event carries no status: the listener reads navigator.onLine again, so this has to
  // change before the event is sent.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  act(() => void window.dispatchEvent(new Event('offline')))
  expect(result.current.networkStatus.connected).toBe(false)
})

test.each([
  ['ios', 336],
  ['android', 0],
  ['web', 0],
] as const)('the open keyboard of %s covers %i pixels', (platform, bottom) => {
  playPhone({
    platform,
    onKeyboardWillShow(listener) {
      // Tells the height at the moment of subscribing. The same 336 is on offer for each platform,
      // and only ios is expected to count it.
      listener({ keyboardHeight: 336 })
      return () => {}
    },
  })
  const { result } = renderHook(() => useSafeArea({ includeMobileKeyboard: true }))
  expect(result.current.bottom).toBe(bottom)
})

test('a secure value belongs to its key, and what is written wins from a read that still runs', async () => {
  const secureValues: Record<string, string> = { one: 'first', two: 'second' }
  playPhone({
    platform: 'ios',
    getSecureValue: async (key) => secureValues[key] ?? null,
    removeSecureValue: async (key) => void delete secureValues[key],
  })
  const { result, rerender } = renderHook(({ key }) => useSecureStorageValue(key, 'default'), {
    initialProps: { key: 'one' },
  })
  // The parts are the value, its setter and whether the value is known; the default stands in
  // until the read ends.
  expect(result.current).toMatchObject(['default', expect.anything(), false])
  await waitFor(() => expect(result.current).toMatchObject(['first', expect.anything(), true]))

  rerender({ key: 'two' })
  // The value of "one" may not show under the key "two", not even for the first render.
  expect(result.current).toMatchObject(['default', expect.anything(), false])
  // Null is written right after the key changed: "second", from the read that began with it, may
  // not come back over it.
  await act(async () => result.current[1](null))
  expect(result.current).toMatchObject([null, expect.anything(), true])
  expect(secureValues).toEqual({ one: 'first' })
})

test('a shared file stays in its folder whatever its name is, and a person may leave it', async () => {
  const file = { name: '../../app/cv.pdf', content: new Blob(['abc']) }
  share.mockRejectedValue(new Error('Share canceled'))
  await phoneShell.shareFile(file)
  // Slashes become dashes and the leading dots go, so the name can't lead out of "shared". The
  // content is passed on as base64.
  expect(share).toHaveBeenCalledWith({ files: [`shared/-..-app-cv.pdf holds ${btoa('abc')}`] })
  // Only the message differs from the canceled share above, which resolves; this failure has to
  // reach the caller.
  share.mockRejectedValue(new Error('Error sharing item'))
  await expect(phoneShell.shareFile(file)).rejects.toThrow('Error sharing item')
})

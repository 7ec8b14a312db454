/*
 * Lets tests run the sign-in code against an invented server, phone and tenant. A test fills the
 * `answers` of `fakeServer`, adjusts `shell` through `playPhone` and the fields of `surroundings`,
 * then renders `Surroundings`, which turns these into the contexts around `AuthProvider`. The
 * shell, `surroundings` and the Jotai store belong to the module, so changes to them outlast a
 * single render.
 */
import { createStore, Provider } from 'jotai'
import type { ReactNode } from 'react'
import { vi } from 'vitest'
import { setTenantUrlPrefix } from '../api/url'
import { type Device, DeviceContext } from '../device/context'
import { shell } from '../device/shell'
import type { DeviceInfo } from '../device/shellServices'
import { TenantContext } from '../tenant/context'
import type { Tenant } from '../tenant/tenant'
import { AuthProvider } from './AuthProvider'
import type { User, UserType } from './user'

export interface Answer {
  status?: number
  body?: unknown
  headers?: Record<string, string>
}

interface SentRequest {
  path: string
  body: Record<string, unknown>
  authorization: string | null
}

/** Answers by path; a path without an answer has no connection. */
export function fakeServer() {
  const answers: Record<string, Answer | Promise<Answer>> = {}
  const requests: SentRequest[] = []
  vi.stubGlobal('fetch', async (url: string, { body, headers }: { body?: string; headers: Headers }) => {
    // Keys in `answers` start after the version: a URL ending in "/v1/auth/lock_token" is looked
    // up as "/auth/lock_token".
    const path = url.replace(/^.*\/v1/, '')
    requests.push({ path, body: JSON.parse(body ?? '{}'), authorization: headers.get('Authorization') })
    // The request is already recorded here, so a test can hold back a reply with a pending promise
    // and change the session meanwhile.
    const answer = await answers[path]
    if (!answer) throw new TypeError('Failed to fetch')
    return new Response(JSON.stringify(answer.body ?? {}), answer)
  })
  return { answers, requests }
}

/**
 * The type sits where `getRefusedTokenState` reads it: with 'Authentication:TokenIsLocked' and the
 * default 401 it yields 'Locked'.
 */
export const refusal = (type: string, status = 401): Answer => ({
  status,
  body: { message: type, error: { type } },
})

export const buildUser = (id: number, type: UserType = 'Worker'): User => ({
  id,
  type,
  email: `user${id}@example.nl`,
  first_name: 'Anna',
  last_name: 'Vries',
})

/** Puts a phone with this secure storage around the app. */
export function playPhone(platform: DeviceInfo['platform'], secureValues: Record<string, string> = {}) {
  // Changes the shared `shell` in place; the returned object is the live storage, so tests can
  // check what was written or removed.
  Object.assign(shell, {
    platform,
    getSecureValue: async (key: string) => secureValues[key] ?? null,
    setSecureValue: async (key: string, value: string) => {
      secureValues[key] = value
    },
    removeSecureValue: async (key: string) => {
      delete secureValues[key]
    },
  } satisfies Partial<typeof shell>)
  return secureValues
}

/**
 * With `deviceId` null, `requestToken` throws before anything is sent.
 */
export const surroundings = { tenantId: 7, isActive: true, deviceId: 'device-1' as string | null }

const buildDeviceInfo = (platform: DeviceInfo['platform']): DeviceInfo => ({
  platform,
  model: 'Test',
  operatingSystem: 'unknown',
  osVersion: '1',
  manufacturer: 'Test',
  isVirtual: true,
  webViewVersion: '1',
})

const store = createStore()

/** The signed-in part of the app as `surroundings` tells; render again after changing them. */
export function Surroundings({ children }: { children: ReactNode }) {
  const { tenantId, isActive, deviceId } = surroundings
  const tenant = { id: tenantId, name: `Agency ${tenantId}` } as Tenant
  const device: Device = {
    isMobileApp: shell.platform !== 'web',
    isActive,
    networkStatus: { connected: true },
    deviceInfo: buildDeviceInfo(shell.platform),
    deviceId,
    isMultiTenantApp: true,
  }
  // Set while rendering, before the children render, so that their requests already find this
  // tenant's prefix.
  setTenantUrlPrefix(tenantId)
  return (
    <Provider store={store}>
      <DeviceContext value={device}>
        <TenantContext value={{ domain: null, tenant, refetch: async () => {} }}>
          <AuthProvider>{children}</AuthProvider>
        </TenantContext>
      </DeviceContext>
    </Provider>
  )
}

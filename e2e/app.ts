import { type PlatformOptions, type RunningPlatform, startPlatform } from '@platform/main'
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core'
import { afterAll, beforeAll, vi } from 'vitest'
import { serveApp } from '../scripts/serveApp'

export interface AppUnderTest {
  platform: RunningPlatform
  browser: Browser
  /** Address of a path of the app, in the demo agency's domain. */
  address: (path?: string) => string
  /** A new person at a new device; a phone when asked. */
  openDevice: (options?: { phone?: boolean }) => Promise<BrowserContext>
  openPage: (path?: string, options?: { phone?: boolean }) => Promise<Page>
  /** Turns a switch of the platform: maintenance, failures, delays. */
  control: (name: string, body?: unknown) => Promise<unknown>
}

interface AppOptions extends PlatformOptions {
  /** The build to serve. */
  folder?: string
}

const phone = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, deviceScaleFactor: 2 }
const desk = { viewport: { width: 1440, height: 900 } }

/** In milliseconds: on a machine that has much else to do, everything comes, but late. */
const patience = { step: 60_000, test: 240_000 }

const launchArguments = [
  '--disable-quic',
  '--no-first-run',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
]

/** The folder with the production build. */
export const builtApp = process.env.APP_DIST ?? 'dist'

export async function signIn(page: Page, name: string, password = 'demo1234') {
  await page.getByLabel('E-mailadres').fill(`${name}@vlot.example`)
  await page.getByLabel('Wachtwoord').fill(password)
  await page.getByRole('button', { name: 'Inloggen' }).click()
}

/** Waits until the service worker is there to serve the app. */
export const waitForServiceWorker = (page: Page) =>
  page.waitForFunction(async () => (await navigator.serviceWorker.ready).active?.state === 'activated')

/**
 * The production build against a platform of its own, in a real browser, for the tests of one file. The
 * object is filled before the first test runs.
 */
export function useApp({ folder = builtApp, ...options }: AppOptions = {}): AppUnderTest {
  const app = {} as AppUnderTest
  const ending: (() => unknown)[] = []
  vi.setConfig({ testTimeout: patience.test, hookTimeout: patience.test })

  beforeAll(async () => {
    // each ends before those it uses, also when the next one doesn't start
    const platform = await startPlatform({ port: 0, controls: true, fixedCode: '123456', ...options })
    ending.unshift(platform.close)
    const { server, port } = await serveApp(folder, 0)
    ending.unshift(
      () => server.closeAllConnections(),
      () => server.close(),
    )
    const browser = await chromium.launch({
      executablePath: process.env.CHROMIUM_PATH ?? '/usr/bin/chromium',
      args: launchArguments,
    })
    ending.unshift(() => browser.close())
    const address = (path = '/') => `http://vlot.localhost:${port}${path}`
    const openDevice: AppUnderTest['openDevice'] = async ({ phone: isPhone } = {}) => {
      const context = await browser.newContext({
        ...(isPhone ? phone : desk),
        locale: 'nl-NL',
        timezoneId: 'Europe/Amsterdam',
      })
      context.setDefaultTimeout(patience.step)
      await context.addInitScript((url) => localStorage.setItem('debug_apiUrl', url), `${platform.url}/v1`)
      return context
    }
    Object.assign(app, {
      platform,
      browser,
      address,
      openDevice,
      openPage: async (path?: string, device?: { phone?: boolean }) => {
        const page = await (await openDevice(device)).newPage()
        await page.goto(address(path))
        return page
      },
      control: async (name: string, body: unknown = {}) => {
        const answer = await fetch(`${platform.url}/_control/${name}`, {
          method: 'POST',
          headers: { 'Content-Type': 'application/json' },
          body: JSON.stringify(body),
        })
        return answer.json()
      },
    } satisfies AppUnderTest)
  })

  afterAll(async () => {
    for (const end of ending) await end()
  })

  return app
}

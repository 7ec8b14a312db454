import { type PlatformOptions, type RunningPlatform, startPlatform } from '@platform/main'
import { type Browser, type BrowserContext, chromium, type Locator, type Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect, vi } from 'vitest'
import { serveApp } from '../scripts/serveApp'

export interface AppUnderTest {
  platform: RunningPlatform
  browser: Browser
  /** Address of a path of the app, in the demo agency's domain. */
  address: (path?: string) => string
  /** A new person at a new device, until the end of the test. */
  openDevice: (options?: DeviceOptions) => Promise<BrowserContext>
  openPage: (path?: string, options?: DeviceOptions) => Promise<Page>
  /**
   * A page at the desk of an employee, who signs in for the first test only: for tests that don't mind
   * what the device remembers.
   */
  openDesk: (path: string, name?: string) => Promise<Page>
  /** Keeps a device on, with what it remembers, until the end of the file: only its pages close after each test. */
  keepDevice: (device: BrowserContext) => Promise<BrowserContext>
  /** Turns a switch of the platform: maintenance, failures, delays. */
  control: (name: string, body?: unknown) => Promise<unknown>
}

interface DeviceOptions {
  phone?: boolean
  /** Lets the app install its service worker, which takes longer than most journeys. */
  serviceWorker?: boolean
}

interface AppOptions extends PlatformOptions {
  /** The build to serve. */
  folder?: string
  /** As on a web server that knows no missing files. */
  answersMissingFilesWithPage?: boolean
}

const phone = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, deviceScaleFactor: 2 }
const desk = { viewport: { width: 1440, height: 900 } }

/** In milliseconds: on a machine that has much else to do, everything comes, but late. */
const patience = { step: 60_000, test: 240_000 }

/** What the browser leaves off: first the driver's own list, which this one replaces. */
const disabledFeatures = [
  'AimEnabled',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'PreconnectToSearch',
  'SuppressFullscreenFromUnfocusedView',
  'ThirdPartyStoragePartitioning',
  // an address bar that nobody sees costs as much as a small page
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxPopup',
  // scripts compiled while they come in aren't looked up among those that the process has read
  'ScriptStreaming',
]

const launchArguments = [
  `--disable-features=${disabledFeatures}`,
  // what pages load needn't pass through one more process
  '--enable-features=NetworkServiceInProcess2',
  // maps are drawn without their tiles, which come from elsewhere
  '--host-resolver-rules=MAP *.openstreetmap.org ~NOTFOUND',
  '--disable-quic',
  '--no-first-run',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-sync',
  // the pages of one device share a process, and the code that it has read
  '--renderer-process-limit=1',
  // no page lives long enough for optimised code to pay off
  '--js-flags=--no-turbofan --no-maglev',
]

let browserOfWorker: Promise<Browser> | undefined

/** One browser for all files that a worker runs; it ends with the worker. */
function launchBrowser(): Promise<Browser> {
  browserOfWorker ??= chromium.launch({
    executablePath: process.env.CHROMIUM_PATH ?? '/usr/bin/chromium',
    args: launchArguments,
    // a page that closes late takes the time zone of its device from the others in its process
    env: { ...process.env, TZ: 'Europe/Amsterdam' },
  })
  return browserOfWorker
}

/** The folder with the production build. */
export const builtApp = process.env.APP_DIST ?? 'dist'

export async function signIn(page: Page, name: string, password = 'demo1234') {
  await page.getByLabel('E-mailadres').fill(`${name}@vlot.example`)
  await page.getByLabel('Wachtwoord').fill(password)
  await page.getByRole('button', { name: 'Inloggen' }).click()
}

/** Presses Enter on a control that the user went to by key, which takes a moment. */
export const pressByKey = (control: Locator) => control.press('Enter', { delay: 350 })

/** Drags a finger over the screen. */
export async function swipe(page: Page, from: { x: number; y: number }, to: { x: number; y: number }) {
  const touch = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints })
  await send('touchStart', from)
  for (let step = 1; step <= 10; step++) {
    const share = step / 10
    await send('touchMove', { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share })
  }
  await send('touchEnd')
}

/** Drags with the mouse, to the lower half of the target. */
export async function drag(page: Page, source: Locator, target: Locator) {
  const [from, to] = [await source.boundingBox(), await target.boundingBox()]
  if (!from || !to) throw new Error('There is nothing to drag, or no place for it')
  await page.mouse.move(from.x + from.width / 2, from.y + from.height / 2)
  await page.mouse.down()
  await page.mouse.move(from.x, from.y - 20, { steps: 5 })
  await page.mouse.move(to.x + to.width / 2, to.y + to.height - 2, { steps: 10 })
  await page.mouse.up()
}

/** Waits until the service worker is there to serve the app, on a device that lets it. */
export const waitForServiceWorker = (page: Page) =>
  page.waitForFunction(async () => (await navigator.serviceWorker.ready).active?.state === 'activated')

/** Of what the workspace had open, nothing comes back. */
function closeTabs() {
  for (const key of Object.keys(localStorage)) if (key.startsWith('open-tabs.')) localStorage.removeItem(key)
}

/**
 * The production build against a platform of its own, in a real browser, for the tests of one file. The
 * object is filled before the first test runs.
 */
export function setUpApp({
  folder = builtApp,
  answersMissingFilesWithPage,
  ...options
}: AppOptions = {}): AppUnderTest {
  const app = {} as AppUnderTest
  const ending: (() => unknown)[] = []
  /** What the browser refused because of the policy that the app is served with. */
  const breaches: string[] = []
  /** By name of the employee. */
  const desks = new Map<string, BrowserContext>()
  /** Each with a page without the app, which keeps the process alive between the tests. */
  const keptDevices = new Map<BrowserContext, Page>()
  vi.setConfig({ testTimeout: patience.test, hookTimeout: patience.test })

  beforeAll(async () => {
    // each ends before those it uses, also when the next one doesn't start
    const platform = await startPlatform({ port: 0, controls: true, fixedCode: '123456', ...options })
    ending.unshift(platform.close)
    const apiUrls = [`${platform.url}/v1`]
    const { server, port } = await serveApp(folder, 0, { apiUrls, answersMissingFilesWithPage })
    ending.unshift(
      () => server.closeAllConnections(),
      () => server.close(),
    )
    const browser = await launchBrowser()
    const address = (path = '/') => `http://vlot.localhost:${port}${path}`
    const openDevice: AppUnderTest['openDevice'] = async ({ phone: isPhone, serviceWorker } = {}) => {
      const context = await browser.newContext({
        ...(isPhone ? phone : desk),
        locale: 'nl-NL',
        timezoneId: 'Europe/Amsterdam',
        serviceWorkers: serviceWorker ? 'allow' : 'block',
      })
      context.setDefaultTimeout(patience.step)
      context.on('console', (message) => {
        if (message.text().includes('Content Security Policy')) breaches.push(message.text())
      })
      await context.addInitScript((url) => localStorage.setItem('debug_apiUrl', url), `${platform.url}/v1`)
      return context
    }
    const openPage: AppUnderTest['openPage'] = async (path, device) => {
      const page = await (await openDevice(device)).newPage()
      await page.goto(address(path))
      return page
    }
    const keepDevice: AppUnderTest['keepDevice'] = async (device) => {
      const idlePage = await device.newPage()
      await idlePage.goto(address('/favicon.svg'))
      keptDevices.set(device, idlePage)
      return device
    }
    Object.assign(app, {
      platform,
      browser,
      address,
      openDevice,
      openPage,
      keepDevice,
      openDesk: async (path, name = 'staff') => {
        const known = desks.get(name)
        const page = known ? await known.newPage() : await openPage(path)
        if (known) {
          await page.goto(address('/favicon.svg'))
          await page.evaluate(closeTabs)
          await page.goto(address(path))
        } else {
          await signIn(page, name)
          desks.set(name, await keepDevice(page.context()))
        }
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

  afterEach(async () => {
    // pages that stay open go on working
    await Promise.all(
      app.browser.contexts().flatMap((device) => {
        const idlePage = keptDevices.get(device)
        return idlePage ? device.pages().map((page) => page === idlePage || page.close()) : device.close()
      }),
    )
    expect(breaches.splice(0)).toEqual([])
  })

  afterAll(async () => {
    await Promise.all([...keptDevices.keys()].map((device) => device.close()))
    for (const end of ending) await end()
  })

  return app
}

/*
 * Builds the app, opens Chromium and runs each measurement on them in turn. measureInBrowser owns
 * the folder and the browser, and passes on readings as they come. A measurement starts its
 * platform and app with serveAgency, opens pages with openDevice, takes its times through repeat
 * and closes what it started.
 */
import { execFileSync } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createAgencies, type DemoScale } from '@platform/data/agencies'
import type { Database } from '@platform/database'
import { startPlatform } from '@platform/main'
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { provideChromium } from './chromium.mjs'
import { serveApp } from './serveApp'

export interface Reading {
  name: string
  /** Milliseconds. */
  target: number
  /** Of each run. */
  durations: number[]
}

/**
 * With an odd number, the median is a run that took place and not the mean of two.
 */
const runs = 5

/**
 * The runs follow each other on the same page, so run has to leave it as it found it.
 */
export async function repeat(name: string, target: number, run: () => Promise<number>): Promise<Reading> {
  const durations: number[] = []
  for (let index = 0; index < runs; index++) durations.push(await run())
  return { name, target, durations }
}

export const desk = { viewport: { width: 1440, height: 900 } }

/** Apart from this process, which runs as in development. */
function buildApp(folder: string): void {
  const options = ['build', '--outDir', folder, '--emptyOutDir', '--logLevel', 'error']
  const env = { ...process.env, NODE_ENV: 'production' }
  // The path is relative, so the benchmark has to start in the root of the project. This waits for
  // the build and throws if it fails.
  execFileSync(process.execPath, ['node_modules/vite/bin/vite.js', ...options], { env, stdio: 'inherit' })
}

/** Runs measurements on the production build in a real browser. */
export async function* measureInBrowser(
  ...measurements: ((browser: Browser, folder: string) => AsyncGenerator<Reading>)[]
): AsyncGenerator<Reading> {
  // With APP_DIST set, the build in that folder is used as it is, and isn't removed at the end.
  const folder = process.env.APP_DIST ?? mkdtempSync(join(tmpdir(), 'bench-'))
  if (!process.env.APP_DIST) buildApp(folder)
  const browser = await chromium.launch({ executablePath: await provideChromium() })
  try {
    // An error in a measurement, or a reader that stops early, still leads to the cleaning up
    // below.
    for (const measure of measurements) yield* measure(browser, folder)
  } finally {
    await browser.close()
    if (!process.env.APP_DIST) rmSync(folder, { recursive: true })
  }
}

export interface ServedAgency {
  /** Opens the app on a new device, whose processor is slower by a factor. */
  openDevice: (slowdown: number, options?: BrowserContextOptions) => Promise<Page>
  address: string
  database: Database
  close: () => Promise<void>
}

/** An agency of some size with the app beside it. */
export async function serveAgency(browser: Browser, folder: string, scale: DemoScale): Promise<ServedAgency> {
  // Port 0 lets the system choose a free one. The platform goes first, because the app is served
  // with its address.
  const platform = await startPlatform({ port: 0, seed: ({ now }) => createAgencies({ scale, now }) })
  const apiUrl = `${platform.url}/v1`
  const [database] = platform.databases
  if (!database) throw new Error('There is no agency')
  const { server, port } = await serveApp(folder, 0, { apiUrls: [apiUrl] })
  return {
    address: `http://vlot.localhost:${port}/diensten/tabel`,
    database,
    openDevice: async (slowdown, options = desk) => {
      // A context of its own means empty storage, so each device starts signed out.
      const context = await browser.newContext({
        ...options,
        locale: 'nl-NL',
        timezoneId: 'Europe/Amsterdam',
      })
      // Runs before the scripts of the page at each load, so the app finds the address when it
      // starts.
      await context.addInitScript((url) => localStorage.setItem('debug_apiUrl', url), apiUrl)
      const page = await context.newPage()
      const session = await context.newCDPSession(page)
      // A rate of 1 is full speed and 4 is four times as slow. It holds for this page only.
      await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
      return page
    },
    close: async () => {
      // Connections that the browser keeps open would otherwise hold up the closing of the server.
      server.closeAllConnections()
      server.close()
      await platform.close()
    },
  }
}

/**
 * Apart from pressing the button, so that a caller can start timing at the press.
 */
export async function fillInSignIn(page: Page): Promise<void> {
  await page.getByLabel('E-mailadres').fill('staff@vlot.example')
  await page.getByLabel('Wachtwoord').fill('demo1234')
}

export const pressSignIn = (page: Page) => page.getByRole('button', { name: 'Inloggen' }).click()

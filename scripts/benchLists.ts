import { execFileSync } from 'node:child_process'
import { existsSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { startPlatform } from '@platform/main'
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { serveApp } from './serveApp'

interface Reading {
  name: string
  /** Milliseconds. */
  target: number
  /** Of each run. */
  durations: number[]
}

const chromiumPath = process.env.CHROMIUM_PATH ?? '/usr/bin/chromium'
const runs = 5
const rows = 10_000

/** More than the usual number of shifts by this factor gives enough rows. */
const scale = 5.2

/** How far the list moves in each frame, in pixels. */
const movements = { wheel: 120, 'fast wheel': 400, 'dragged scrollbar': 9000 }

const devices = [
  { name: 'table', slowdown: 1, screen: { viewport: { width: 1440, height: 900 } } },
  {
    name: 'cards, slow phone',
    slowdown: 4,
    screen: { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, deviceScaleFactor: 2 },
  },
]

/** The slowest of the frames in which an element scrolls; of a page where nothing happens without one. */
function findSlowestFrame(page: Page, selector: string | null, distance: number): Promise<number> {
  return page.evaluate(
    async ({ selector, distance }) => {
      const nextFrame = () => new Promise<number>(requestAnimationFrame)
      let scroller = selector ? document.querySelector(selector) : null
      while (scroller && scroller.scrollHeight < scroller.clientHeight + 10_000)
        scroller = scroller.parentElement
      if (selector && !scroller) throw new Error('There is no long list')
      scroller?.scrollTo(0, 0)
      await new Promise((resolve) => setTimeout(resolve, 500))
      let last = await nextFrame()
      let slowest = 0
      for (let frame = 1; frame <= 60; frame++) {
        scroller?.scrollTo(0, frame * distance)
        const now = await nextFrame()
        slowest = Math.max(slowest, now - last)
        last = now
      }
      return slowest
    },
    { selector, distance },
  )
}

/** Runs in the page before the app: notes when the last answer had come as a whole. */
function noteAnswers() {
  const { text } = Response.prototype
  Response.prototype.text = async function readAndNote() {
    const answer = await text.call(this)
    if (this.url.includes('shift_table')) performance.mark('answer')
    return answer
  }
}

/** From the answer with the rows to the frame that shows the first. */
function measureOpening(page: Page): Promise<number> {
  return page.evaluate(async () => {
    const nextFrame = () => new Promise(requestAnimationFrame)
    while (!document.querySelector('[data-index]')) await nextFrame()
    await nextFrame()
    return performance.now() - (performance.getEntriesByName('answer').at(-1)?.startTime ?? 0)
  })
}

async function openShifts(browser: Browser, options: BrowserContextOptions, api: string, address: string) {
  const context = await browser.newContext({
    ...options,
    locale: 'nl-NL',
    timezoneId: 'Europe/Amsterdam',
    serviceWorkers: 'block',
  })
  await context.addInitScript(noteAnswers)
  await context.addInitScript((url) => localStorage.setItem('debug_apiUrl', url), api)
  // all rows in one page of the table
  await context.route(/shift_table/, (route) => {
    const url = new URL(route.request().url())
    url.searchParams.set('page[size]', String(rows))
    return route.continue({ url: String(url) })
  })
  const page = await context.newPage()
  await page.goto(address)
  await page.getByLabel('E-mailadres').fill('staff@vlot.example')
  await page.getByLabel('Wachtwoord').fill('demo1234')
  await page.getByRole('button', { name: 'Inloggen' }).click()
  await page.locator('[data-index]').first().waitFor()
  return page
}

async function repeat(name: string, target: number, run: () => Promise<number>): Promise<Reading> {
  const durations: number[] = []
  for (let index = 0; index < runs; index++) durations.push(await run())
  return { name, target, durations }
}

/** Apart from this process, which runs as in development. */
function buildApp(folder: string): void {
  const options = ['build', '--outDir', folder, '--emptyOutDir', '--logLevel', 'error']
  const env = { ...process.env, NODE_ENV: 'production' }
  execFileSync(process.execPath, ['node_modules/vite/bin/vite.js', ...options], { env, stdio: 'inherit' })
}

/** Opens and scrolls the longest lists in a real browser. */
export async function* measureLists(): AsyncGenerator<Reading> {
  if (!existsSync(chromiumPath)) {
    console.log('Lists are measured in Chromium, which is not there: set CHROMIUM_PATH.')
    return
  }
  const folder = process.env.APP_DIST ?? mkdtempSync(join(tmpdir(), 'bench-'))
  if (!process.env.APP_DIST) buildApp(folder)
  const platform = await startPlatform({ port: 0, scale })
  const { server, port } = await serveApp(folder, 0)
  const browser = await chromium.launch({ executablePath: chromiumPath })
  try {
    const empty = await browser.newPage()
    yield await repeat('slowest frame of an empty page', 50, () => findSlowestFrame(empty, null, 0))
    await empty.close()
    for (const { name, slowdown, screen } of devices) {
      const address = `http://vlot.localhost:${port}/diensten/tabel`
      const page = await openShifts(browser, screen, `${platform.url}/v1`, address)
      const session = await page.context().newCDPSession(page)
      await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
      yield await repeat(`${name}: 10,000 rows open`, 300 * slowdown, async () => {
        await page.reload()
        return measureOpening(page)
      })
      for (const [movement, distance] of Object.entries(movements)) {
        yield await repeat(`${name}: slowest frame, ${movement}`, 50 * slowdown, () =>
          findSlowestFrame(page, '[data-index]', distance),
        )
      }
      await page.context().close()
    }
  } finally {
    await browser.close()
    server.closeAllConnections()
    server.close()
    await platform.close()
    if (!process.env.APP_DIST) rmSync(folder, { recursive: true })
  }
}

import type { Browser, Page } from 'playwright-core'
import {
  desk,
  fillInSignIn,
  pressSignIn,
  type Reading,
  repeat,
  type ServedAgency,
  serveAgency,
} from './benchBrowser'

const rows = 10_000

/** More than the usual number of shifts by this factor gives enough rows. */
const scale = 5.2

/** How far the list moves in each frame, in pixels. */
const movements = { wheel: 120, 'fast wheel': 400, 'dragged scrollbar': 9000 }

const devices = [
  { name: 'table', slowdown: 1, screen: desk },
  {
    name: 'cards, slow phone',
    slowdown: 4,
    screen: { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, deviceScaleFactor: 2 },
  },
]

/** The slowest of the frames in which an element scrolls; of a page where nothing happens without one. */
export function findSlowestFrame(page: Page, selector: string | null, distance: number): Promise<number> {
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

/** Runs in the page before the app: notes when the last long list had come as a whole. */
export function noteAnswers() {
  const { text } = Response.prototype
  Response.prototype.text = async function readAndNote() {
    const answer = await text.call(this)
    if (/shift_table|approvable_declarations/.test(this.url)) performance.mark('answer')
    return answer
  }
}

/** From the answer with the rows to the frame that shows the first. */
export function measureOpening(page: Page): Promise<number> {
  return page.evaluate(async () => {
    const nextFrame = () => new Promise(requestAnimationFrame)
    while (!document.querySelector('[data-index]')) await nextFrame()
    await nextFrame()
    return performance.now() - (performance.getEntriesByName('answer').at(-1)?.startTime ?? 0)
  })
}

async function openShifts(agency: ServedAgency, device: (typeof devices)[number]): Promise<Page> {
  const page = await agency.openDevice(device.slowdown, { ...device.screen, serviceWorkers: 'block' })
  await page.addInitScript(noteAnswers)
  // all rows in one page of the table
  await page.route(/shift_table/, (route) => {
    const url = new URL(route.request().url())
    url.searchParams.set('page[size]', String(rows))
    return route.continue({ url: String(url) })
  })
  await page.goto(agency.address)
  await fillInSignIn(page)
  await pressSignIn(page)
  await page.locator('[data-index]').first().waitFor()
  return page
}

/** Opens and scrolls the longest lists. */
export async function* measureLists(browser: Browser, folder: string): AsyncGenerator<Reading> {
  const empty = await browser.newPage()
  yield await repeat('slowest frame of an empty page', 50, () => findSlowestFrame(empty, null, 0))
  await empty.close()
  const agency = await serveAgency(browser, folder, scale)
  for (const device of devices) {
    const { name, slowdown } = device
    const page = await openShifts(agency, device)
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
  await agency.close()
}

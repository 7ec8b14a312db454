import type { Browser, Page } from 'playwright-core'
import {
  fillInSignIn,
  pressSignIn,
  type Reading,
  repeat,
  type ServedAgency,
  serveAgency,
} from './benchBrowser'

const processors = [
  {
    name: '',
    slowdown: 1,
    targets: { signInPage: 1000, signIn: 1500, start: 1000, click: 100, rows: 150, key: 50 },
  },
  {
    name: ', slow processor',
    slowdown: 4,
    targets: { signInPage: 2500, signIn: 5000, start: 2500, click: 200, rows: 600, key: 100 },
  },
]

export const firstRow = '[data-index]'

type AnsweredEvent = 'click' | 'keydown' | 'mousedown' | 'popstate'

/** From an event, or from the start of the page, to the frame that shows an element. */
function measureUntilShown(page: Page, selector: string, event?: AnsweredEvent): Promise<number> {
  return page.evaluate(
    async ({ selector, event }) => {
      const nextFrame = () => new Promise(requestAnimationFrame)
      const start = event
        ? await new Promise<number>((resolve) =>
            addEventListener(event, ({ timeStamp }) => resolve(timeStamp), { once: true, capture: true }),
          )
        : 0
      while (!document.querySelector(selector)) await nextFrame()
      await nextFrame()
      // what is left to do in a frame goes before its painting
      await new Promise((resolve) => setTimeout(resolve))
      return performance.now() - start
    },
    { selector, event },
  )
}

/** From an event to the frame that shows what it leads to. */
export async function measureAnswer(
  page: Page,
  event: AnsweredEvent,
  selector: string,
  act: () => Promise<unknown>,
): Promise<number> {
  const [duration] = await Promise.all([measureUntilShown(page, selector, event), act()])
  return duration
}

/** Lets the app finish what it left for later: its copy of the records, the service worker, all icons. */
async function settle(page: Page): Promise<void> {
  await page.evaluate(() => navigator.serviceWorker.ready)
  await page.waitForTimeout(3000)
}

export async function measureWarmStart(page: Page): Promise<number> {
  await settle(page)
  await page.reload({ waitUntil: 'commit' })
  return measureUntilShown(page, firstRow)
}

/** What shows after a click on "Vacatures": the entry lights up together with the page's head. */
export const jobsPage = {
  head: 'nav a[href="/vacatures"][aria-current]',
  rows: '[role=tabpanel] a[href^="/vacatures/"]',
}

export async function measureMenuClick(page: Page, selector: string): Promise<number> {
  const openPage = (name: string) => page.getByRole('navigation').getByRole('link', { name }).click()
  await openPage('Klanten')
  await page.locator(firstRow).first().waitFor()
  await page.waitForTimeout(1000)
  return measureAnswer(page, 'click', selector, () => openPage('Vacatures'))
}

/** What someone waits for who signs in on a new device and goes to work. */
async function* measureDay(
  agency: ServedAgency,
  { name, slowdown, targets }: (typeof processors)[number],
): AsyncGenerator<Reading> {
  let page = await agency.openDevice(slowdown)
  const signIns: number[] = []
  yield await repeat(`sign-in page usable${name}`, targets.signInPage, async () => {
    await page.context().close()
    page = await agency.openDevice(slowdown)
    await page.goto(agency.address, { waitUntil: 'commit' })
    const duration = await measureUntilShown(page, '[type=password]')
    await fillInSignIn(page)
    signIns.push(await measureAnswer(page, 'click', firstRow, () => pressSignIn(page)))
    return duration
  })
  yield { name: `sign-in to first rows${name}`, target: targets.signIn, durations: signIns }
  yield await repeat(`warm start to first rows${name}`, targets.start, () => measureWarmStart(page))
  await settle(page)
  yield await repeat(`click on a menu entry${name}`, targets.click, () =>
    measureMenuClick(page, jobsPage.head),
  )
  yield await repeat(`click on a menu entry, to its rows${name}`, targets.rows, () =>
    measureMenuClick(page, jobsPage.rows),
  )
  await page.getByRole('button', { name: 'Nieuwe vacature' }).click()
  const title = page.getByLabel('Titel').first()
  await title.fill('Ko')
  yield await repeat(`key in a long form${name}`, targets.key, () =>
    measureAnswer(page, 'keydown', 'body', () => title.press('k')),
  )
  await page.context().close()
}

/** What a person waits for. */
export async function* measureWaiting(browser: Browser, folder: string): AsyncGenerator<Reading> {
  const agency = await serveAgency(browser, folder, 1)
  for (const processor of processors) yield* measureDay(agency, processor)
  await agency.close()
}

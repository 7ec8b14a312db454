/*
 * Times what a user notices in an agency of some 73,000 records: starting, changing pages, and a
 * colleague's change coming in. One page goes through the readings at full speed, and a second
 * one, slowed down four times, does the last. The order counts, because measureChange looks at
 * whatever page the reading before it left open.
 */
import type { Browser, Page } from 'playwright-core'
import {
  fillInSignIn,
  pressSignIn,
  type Reading,
  repeat,
  type ServedAgency,
  serveAgency,
} from './benchBrowser'
import { findSlowestFrame } from './benchPlanning'
import { firstRow, jobsPage, measureAnswer, measureMenuClick, measureWarmStart } from './benchWaiting'

/** More than the usual number of records by this factor: some 73,000, of which 16,000 shifts. */
const scale = 8

async function signIn(agency: ServedAgency, slowdown: number): Promise<Page> {
  const page = await agency.openDevice(slowdown)
  await page.goto(agency.address)
  await fillInSignIn(page)
  await pressSignIn(page)
  // The first row shows that the records have arrived.
  await page.locator(firstRow).first().waitFor()
  return page
}

const openPage = (page: Page, name: string) =>
  page.getByRole('navigation').getByRole('link', { name }).first().click()

/** Comes from a light page, and lets what that one does end first. */
async function leaveFor(page: Page, open: () => Promise<number>): Promise<number> {
  await openPage(page, 'Klanten')
  // Panels that are inert don't count, so a row in a tab behind can't end the wait too early.
  await page.locator(`[role=tabpanel]:not([inert]) ${firstRow}`).first().waitFor()
  await page.waitForTimeout(1000)
  return open()
}

/** A colleague saves a shift that is still open: until the page has taken it in. */
const measureChange = ({ database }: ServedAgency, page: Page) =>
  findSlowestFrame(page, async () => {
    // Filters again on each run and takes the middle one: of 101 open shifts, the one at index 50.
    // The time in the text makes each save a real change.
    const shifts = database.all('shifts').filter(({ status }) => status === 'Open')
    const { id } = shifts[Math.floor(shifts.length / 2)]!
    database.update('shifts', id, { comments: `Om ${Date.now()}` })
    // Leaves time for the change to reach the page. The result is the slowest frame, so waiting
    // longer doesn't add to it.
    await page.waitForTimeout(2500)
  })

/** What a person waits for in an agency with thousands of workers. */
export async function* measureLargeAgency(browser: Browser, folder: string): AsyncGenerator<Reading> {
  const agency = await serveAgency(browser, folder, scale)
  const page = await signIn(agency, 1)
  yield await repeat('warm start with 73,000 records', 1000, () => measureWarmStart(page))
  yield await repeat('73,000 records: visit to the dashboard', 150, () =>
    leaveFor(page, () =>
      findSlowestFrame(page, async () => {
        await openPage(page, 'Dashboard')
        await page.waitForTimeout(2500)
      }),
    ),
  )
  yield await repeat('73,000 records: calendar of open shifts', 200, () =>
    leaveFor(page, () =>
      measureAnswer(page, 'click', '[role=tabpanel]:not([inert]) [aria-pressed]', () =>
        openPage(page, 'Diensten'),
      ),
    ),
  )
  yield await repeat('calendar: slowest frame, change of a colleague', 50, () => measureChange(agency, page))
  // Puts the timetable in the history, from where leaveFor goes to the light page and
  // history.back() returns to it.
  await page.goto(new URL('/diensten/agenda', agency.address).href)
  await page.locator('[role=rowheader]').first().waitFor()
  yield await repeat('73,000 records: timetable', 200, () =>
    leaveFor(page, () =>
      measureAnswer(page, 'popstate', '[role=rowheader]', () => page.evaluate(() => history.back())),
    ),
  )
  yield await repeat('timetable: slowest frame, change of a colleague', 50, () => measureChange(agency, page))
  // A new tab moves the timetable to the back, so the next reading shows what a change costs while
  // it is out of sight.
  await page.getByRole('link', { name: 'Nieuw tabblad' }).click()
  await page.waitForTimeout(1000)
  yield await repeat('tab behind: slowest frame, change of a colleague', 50, () =>
    measureChange(agency, page),
  )
  await page.context().close()

  // The first page is closed by now, so it takes no processor time from this one.
  const slowPage = await signIn(agency, 4)
  yield await repeat('73,000 records: menu entry, slow processor', 200, () =>
    measureMenuClick(slowPage, jobsPage.head),
  )
  await slowPage.context().close()
  await agency.close()
}

/*
 * Times work on a planning board in one page that stays open for the whole run. measurePlanning
 * signs in on the board of the busiest location and yields readings for coming back to it,
 * clicking a cell, dragging and scrolling. They share that page, so their order matters: each
 * starts from what the one before left. Clicks and returns are timed by measureAnswer, dragging
 * and scrolling by a frame loop that runs in the page while the act goes on.
 */
import type { Database } from '@platform/database'
import { groupBy, maxBy } from 'es-toolkit'
import type { Browser, Page } from 'playwright-core'
import { fillInSignIn, pressSignIn, type Reading, repeat, serveAgency } from './benchBrowser'
import { measureAnswer } from './benchWaiting'

/** The location with the most columns on its board: over a hundred. */
function findBusiestLocation(database: Database): number | undefined {
  const open = database.all('shifts').filter(({ status, job_id }) => status === 'Open' && !job_id)
  const byLocation = Object.values(groupBy(open, ({ location_id }) => location_id))
  // Object.values drops the keys of the groups, so the id is read from the first shift of the
  // largest one. Without open shifts there is no group and the result is undefined.
  return maxBy(byLocation, ({ length }) => length)?.[0]?.location_id
}

/** The slowest frame while something is done on a page. */
export async function findSlowestFrame(page: Page, act: () => Promise<unknown>): Promise<number> {
  // evaluateHandle leaves the object in the page, so the second evaluate reads the very one that
  // the loop writes to.
  const watch = await page.evaluateHandle(() => {
    const watch = { slowest: 0, isOn: true }
    let last = performance.now()
    requestAnimationFrame(function follow(now) {
      // Frames at 100, 116 and 166 ms have gaps of 16 and 50, which makes 50 the slowest.
      watch.slowest = Math.max(watch.slowest, now - last)
      last = now
      if (watch.isOn) requestAnimationFrame(follow)
    })
    return watch
  })
  await act()
  return watch.evaluate((frames) => {
    // Ends the loop at its next frame. The page is used again, and loops of earlier runs would
    // otherwise go on beside the new one.
    frames.isOn = false
    return frames.slowest
  })
}

/** Scrolls the board by so many pixels in each frame. */
const scrollBoard = (page: Page, distance: { left: number; top: number }) =>
  page.getByRole('grid').evaluate(async (grid, { left, top }) => {
    for (let frame = 1; frame <= 60; frame++) {
      grid.parentElement?.scrollTo(frame * left, frame * top)
      await new Promise(requestAnimationFrame)
    }
  }, distance)

/** Goes over the cells that are in view, from row to row. */
async function dragOver(page: Page, numberOfCells: number): Promise<void> {
  const cells = await page.getByRole('grid').evaluate((grid) => {
    const { left, top, right } = grid.parentElement!.getBoundingClientRect()
    const { width, height } = grid.querySelector('[role=gridcell]')!.getBoundingClientRect()
    return { left, top, width, height, perRow: Math.floor((right - left) / width) }
  })
  for (let index = 0; index < numberOfCells; index++) {
    // With 8 cells per row, index 10 is row 1, column 2; the added half aims at the middle of the
    // cell.
    const [row, column] = [Math.floor(index / cells.perRow), index % cells.perRow]
    await page.mouse.move(cells.left + (column + 0.5) * cells.width, cells.top + (row + 0.5) * cells.height)
    // The button goes down once the pointer is on the first cell, so that the drag starts there.
    if (!index) await page.mouse.down()
  }
  await page.mouse.up()
}

/** Works on the planning of a location with over 100 shifts, in an agency with 5,000 workers. */
export async function* measurePlanning(browser: Browser, folder: string): AsyncGenerator<Reading> {
  const agency = await serveAgency(browser, folder, 'large')
  const page = await agency.openDevice(1)
  const path = `/diensten/planning?locatie=${findBusiestLocation(agency.database)}`
  await page.goto(new URL(path, agency.address).href)
  await fillInSignIn(page)
  await pressSignIn(page)
  const firstCell = page.getByRole('gridcell').first()
  await firstCell.waitFor()

  yield await repeat('planning: first candidates', 1000, async () => {
    await page.getByRole('navigation').getByRole('link', { name: 'Vacatures' }).click()
    // The old cells must be gone first, or the wait for a cell would end at once on one of them.
    await firstCell.waitFor({ state: 'detached' })
    await page.waitForTimeout(1000)
    return measureAnswer(page, 'popstate', '[role=gridcell]', () => page.evaluate(() => history.back()))
  })
  await page.waitForTimeout(1000)
  yield await repeat('planning: click on a cell', 50, async () => {
    const free = page.getByRole('gridcell', { name: /: beschikbaar$/, selected: false }).first()
    const id = await free.getAttribute('id')
    // Pinned by its id, because the locator above looks for an unselected cell each time and would
    // find another one after the click.
    const cell = page.locator(`#${id}`)
    await cell.hover()
    await page.waitForTimeout(500)
    return measureAnswer(page, 'mousedown', `#${id}[aria-selected=true]`, () => cell.click())
  })
  yield await repeat('planning: slowest frame, drag over 50 cells', 50, () =>
    findSlowestFrame(page, () => dragOver(page, 50)),
  )
  for (const [direction, distance] of [
    ['down', { left: 0, top: 120 }],
    ['sideways', { left: 120, top: 0 }],
  ] as const) {
    yield await repeat(`planning: slowest frame, scrolling ${direction}`, 50, async () => {
      // Back to the corner before the watch starts, so that the jump from the end of the last run
      // isn't measured.
      await scrollBoard(page, { left: 0, top: 0 })
      return findSlowestFrame(page, () => scrollBoard(page, distance))
    })
  }
  await page.context().close()
  await agency.close()
}

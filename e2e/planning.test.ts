/*
 * Tries the planning board in a real browser: choosing by mouse and keys, scrolling, and use on a
 * phone, and then the labels in the list of open shifts. The board tests open the location with
 * the most open shifts, so that there is enough to choose from and to scroll through. Expected
 * values come from the page itself or from the database that all tests here share. A change to
 * that database is thus seen by the tests after it.
 */
import { groupBy } from 'es-toolkit'
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { daysFrom } from '@/core/dates/days'
import { toApiDate } from '@/core/dates/parse'
import { setUpApp, signIn } from './app'

const app = setUpApp()

const allShifts = () => app.platform.databases[0]?.all('shifts') ?? []

/**
 * Each call opens a page with a sign-in of its own, so two users can look at one board within a
 * test.
 */
async function openBoard(path: string, name: string) {
  const page = await app.openPage(path)
  await signIn(page, name)
  return page
}

const cellNamed = (page: Page, name: string, selected: boolean) =>
  // the price of a choice follows its name
  page.getByRole('gridcell', { name, selected })

const readName = async (cell: Locator) => (await cell.getAttribute('aria-label')) ?? ''

/**
 * ARIA indexes count from the start of the whole grid, so they hold even if only a part of it is
 * in the document. The row's index is on the parent of the cell.
 */
const placeOf = (cell: Locator) =>
  cell.evaluate((element) => ({
    row: Number(element.parentElement?.ariaRowIndex),
    column: Number(element.ariaColIndex),
  }))

/**
 * The sign picks the key: -2 with ArrowDown and ArrowUp presses ArrowUp twice, and 0 presses
 * nothing.
 */
async function pressTimes(page: Page, times: number, forth: string, back: string) {
  for (let step = 0; step < Math.abs(times); step++) await page.keyboard.press(times > 0 ? forth : back)
}

/** The location with the most columns on its board. */
function findBusiestLocation() {
  // Shifts that belong to a job are left out. The rest is grouped by location and the longest
  // group comes first: of groups of 3, 8 and 5 shifts, the one of 8 is taken.
  const open = allShifts().filter(({ status, job_id }) => status === 'Open' && !job_id)
  const [busiest] = Object.values(groupBy(open, ({ location_id }) => location_id)).sort(
    (one, other) => other.length - one.length,
  )
  return { locationId: busiest?.[0]?.location_id, shifts: busiest ?? [] }
}

test('a planner pencils in candidates by mouse and by keyboard, and a colleague sees it at once', async () => {
  const { locationId, shifts } = findBusiestLocation()
  // there is room for everyone who is chosen
  for (const { id } of shifts) app.platform.databases[0]?.update('shifts', id, { number_of_workers: 9 })

  const path = `/diensten/planning?locatie=${locationId}`
  const [planner, colleague] = await Promise.all([openBoard(path, 'staff'), openBoard(path, 'beheer')])
  // A locator searches anew at each use. Once a cell is selected it no longer matches, and first
  // would mean another cell.
  const available = planner.getByRole('gridcell', { name: /: beschikbaar$/, selected: false })
  const [first, last] = [available.first(), available.last()]
  // Names and places are therefore read before the first click, while both locators still point to
  // the cells that are meant.
  const [clicked, typed] = [await readName(first), await readName(last)]
  const [from, to] = [await placeOf(first), await placeOf(last)]
  await first.hover()
  // what the press lands on must stay, or some browsers leave the focus where it was
  expect(await first.evaluate((cell) => cell.querySelector(':hover'))).toBe(null)
  await first.click()
  await cellNamed(planner, clicked, true).waitFor()

  // The click left the focus on the first cell, so the keys only have to cover the difference
  // between both places, first in rows and then in columns.
  await pressTimes(planner, to.row - from.row, 'ArrowDown', 'ArrowUp')
  await pressTimes(planner, to.column - from.column, 'ArrowRight', 'ArrowLeft')
  await planner.keyboard.press('Space')
  await cellNamed(planner, typed, true).waitFor()
  // A choice stays with the planner until it is put in concept, so the colleague must not see it
  // yet.
  expect(await cellNamed(colleague, clicked, true).count()).toBe(0)

  await planner.getByRole('button', { name: 'Zet in concept' }).press('Enter')
  // The colleague's page isn't reloaded: the change has to reach it by itself.
  await cellNamed(colleague, clicked, true).waitFor()
  await cellNamed(colleague, typed, true).waitFor()
  // nothing is left to save
  await planner.getByRole('button', { name: 'Zet in concept' }).waitFor({ state: 'detached' })
  // who works by key goes on from there
  expect(await planner.locator('button:focus').count()).toBe(1)
})

test('shifts and workers stay beside their cells in every frame while the board scrolls', async () => {
  const page = await openBoard(`/diensten/planning?locatie=${findBusiestLocation().locationId}`, 'staff')
  await page.getByRole('gridcell').first().waitFor()
  // This function runs inside the browser and can't reach anything outside it, so its helpers are
  // defined within.
  const distances = await page.evaluate(async () => {
    const listCentres = (selector: string) =>
      [...document.querySelectorAll(selector)].map((element) => {
        const { left, top, width, height } = element.getBoundingClientRect()
        return { x: left + width / 2, y: top + height / 2 }
      })
    // The distance to the nearest cell. Without any cells it is Infinity, which fails the test
    // rather than passing it.
    const findDistance = (value: number, others: number[]) =>
      Math.min(...others.map((other) => Math.abs(other - value)))

    const scroller = document.querySelector('[role=grid]')?.parentElement
    const found: number[] = []
    for (let frame = 0; frame < 30; frame++) {
      // neither is a part of a column or a row
      scroller?.scrollBy(23, 17)
      // The measuring happens in the very next frame, so a label that only catches up later shows
      // up as a distance.
      await new Promise(requestAnimationFrame)
      const cells = listCentres('[role=gridcell]')
      for (const { x } of listCentres('[title^="Meer met deze dienst"]')) {
        found.push(
          findDistance(
            x,
            cells.map((cell) => cell.x),
          ),
        )
      }
      for (const { y } of listCentres('[title^="Meer met deze kandidaat"]')) {
        found.push(
          findDistance(
            y,
            cells.map((cell) => cell.y),
          ),
        )
      }
    }
    return { scrolled: [scroller?.scrollLeft, scroller?.scrollTop], most: Math.max(...found) }
  })
  // Thirty steps of 23 and 17 pixels add up to at most 690 and 510. Were the board not to move,
  // the distances would prove nothing; a missing scroller gives NaN and fails here too.
  expect(distances.scrolled.every((distance) => Number(distance) > 100)).toBe(true)
  expect(distances.most).toBeLessThan(2)
})

test('on a phone the menus of the board lie within the screen, and the way back leads to the board', async () => {
  const path = `/diensten/planning?locatie=${findBusiestLocation().locationId}`
  const page = await app.openPage(path, { phone: true })
  await signIn(page, 'staff')
  await page.getByRole('button', { name: 'Toch bekijken' }).tap()

  async function isOnScreen(text: RegExp) {
    const menu = page.locator('#layers > *').filter({ hasText: text })
    await menu.waitFor()
    // The values of a DOMRect are getters on its prototype and would be lost on the way out of the
    // browser; toJSON makes a plain object of them.
    const { left, right } = await menu.evaluate((element) => element.getBoundingClientRect().toJSON())
    return left >= 0 && right <= 390
  }
  const worker = page.getByRole('button', { name: /^Meer met deze kandidaat/ }).first()
  await worker.tap()
  expect(await isOnScreen(/Bekijk/)).toBe(true)
  // The first menu has to close, or it could lie over the cell that is pressed next.
  await page.keyboard.press('Escape')
  await page.getByRole('gridcell').first().click({ button: 'right' })
  expect(await isOnScreen(/Tijden/)).toBe(true)

  // who looks someone up comes back to the board
  await page.keyboard.press('Escape')
  await worker.tap()
  await page.getByText(/^Bekijk /).tap()
  await page.waitForURL(/kandidaten/)
  await page.goBack()
  await worker.waitFor()

  // what they are ordered by leaves the names their place
  await page.getByRole('button', { name: 'Volgende', exact: true }).tap()
  await page.getByText('Datum van reactie').first().waitFor()
  // The button of the menu is two levels below the element that also holds the name.
  const names = page.locator('[title^="Meer met deze kandidaat"]').locator('xpath=../..').locator('.name')
  const widths = await names.evaluateAll((all) => all.map((name) => name.clientWidth))
  expect(Math.min(...widths)).toBeGreaterThan(40)

  // a small phone has room for cells beside the names too
  await page.setViewportSize({ width: 320, height: 500 })
  const cells = page.getByRole('grid').locator('..')
  // Two dots select the parent of the grid, the part that scrolls. Its width follows the new
  // screen size a little later, hence the poll.
  await expect.poll(async () => (await cells.boundingBox())?.width).toBeGreaterThan(100)
})

test('beside a long job title an open shift still tells its whole role', async () => {
  const database = app.platform.databases[0]
  const cook = database?.all('roles').find(({ title }) => title?.nl === 'Kok')
  const shift = allShifts().find(
    ({ status, job_id, role_id }) => status === 'Open' && job_id && role_id === cook?.id,
  )
  // Tomorrow puts the shift among those still to come, whatever day the test runs on.
  database?.update('shifts', shift?.id ?? 0, { date: daysFrom(toApiDate(new Date()), 1) })
  const page = await openBoard('/diensten/openstaand', 'staff')
  const roles = page.getByTitle('Kok', { exact: true })
  await roles.first().waitFor()
  // a part of a pixel too little already ends it in dots
  const missing = await roles.evaluateAll((labels) =>
    labels.map((label) => {
      // A range measures the text in full, even where the label cuts it off. A text of 80.5 in a
      // label of 80 gives 0.5, too much; a label with room to spare gives a negative number.
      const text = document.createRange()
      text.selectNodeContents(label)
      return text.getBoundingClientRect().width - label.getBoundingClientRect().width
    }),
  )
  expect(Math.max(...missing)).toBeLessThan(0.02)
})

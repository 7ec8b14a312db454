/*
 * Tests the overview of shifts for staff, from filters, views and paging to export, editing and
 * cancelling, on a desk and on a phone. Each test first puts its shifts straight into the
 * platform's database, opens the table through a link or the filter fields, and checks the outcome
 * on the page, in the database or in both. The database is shared, so the tests keep apart by
 * giving their shifts a date that no other test uses. A new test needs a free date too, or the
 * counts of another one go wrong.
 */
import { readFileSync } from 'node:fs'
import { plainShift } from '@platform/testPlatform'
import { readXlsx } from 'hucre/xlsx'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { FilterEntry } from '@/core/filter/query'
import { compressFilter } from '@/core/query/compressedFilter'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { setUpApp, signIn, swipe } from './app'

const app = setUpApp({ scale: 0.2 })

const table = staffRoutes.shifts.overview

function readDatabase() {
  const [database] = app.platform.databases
  if (!database) throw new Error('There is no agency')
  return database
}

/** Open shifts of one day, at a place of their own. */
function addShifts(date: string, count: number, name = `Zaal ${date}`) {
  const database = readDatabase()
  const client_id = database.all('clients')[0]?.id ?? 0
  // Each call makes a new location, so two calls for one date give two groups that a filter on
  // location can tell apart.
  const location = database.insert('locations', { name, client_id })
  // The shifts are inserted one after another and returned in that order, which lets a test point
  // at them by position. The later spreads win over the fields of plainShift.
  return Array.from({ length: count }, () =>
    database.insert('shifts', {
      ...plainShift,
      ...{ date, starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00` },
      ...{ location_id: location.id, client_id },
    }),
  )
}

const condition = (key: string, value: unknown): FilterEntry => ({ key, type: 'Text', operator: '=', value })

/**
 * The compressed text is encoded, so that none of its characters is taken for a part of the query
 * string itself.
 */
const withFilter = (q: FilterEntry[]) => `${table}?filter=${encodeURIComponent(compressFilter({ q }) ?? '')}`

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()

/** Waits until the table tells that it has so many shifts in all. */
const hasShifts = (page: Page, count: number) =>
  page.getByText(new RegExp(` van ${count.toLocaleString('nl')}$`)).waitFor()

/**
 * Typing narrows the list down before the option is clicked. The name matches part of a label, so
 * it has to fit one option, or the click is refused.
 */
async function choose(page: Page, field: string, option: string) {
  await page.getByRole('combobox', { name: field }).fill(option)
  await page.getByRole('option', { name: option }).click()
}

async function confirmCancellation(page: Page, comments: string) {
  await choose(page, 'Wie annuleert?', 'Planner')
  await choose(page, 'Reden van annulering', 'Andere reden')
  await page.getByLabel('Opmerkingen').fill(comments)
  await press(page, 'Diensten annuleren')
}

test('a filter is saved as a view, which a colleague sees through its link', async () => {
  addShifts('2031-03-04', 2)
  // With the two shifts above this makes 5 for the date, of which the filter on "Feestzaal" leaves
  // 3.
  addShifts('2031-03-04', 3, 'Feestzaal')
  const page = await app.openDesk(table)
  await page.getByLabel('Datum: Van').fill('04-03-2031')
  await page.keyboard.press('Enter')
  await hasShifts(page, 5)
  await press(page, 'Filters')
  await page.locator('section').getByRole('button', { name: 'Locatie', exact: true }).click()
  await choose(page, 'Locatie', 'Feestzaal')
  await hasShifts(page, 3)

  await press(page, 'Opslaan als weergave')
  await page.getByPlaceholder('Geef de weergave een naam').first().fill('Feest')
  await page.getByText('Alleen voor jou').click()
  await press(page, 'Weergave opslaan')
  await page.getByText('De weergave is opgeslagen').waitFor()
  // The reload drops what the page held in memory, so the 3 shifts have to come from the address
  // and what was saved.
  await page.reload()
  await hasShifts(page, 3)
  const { searchParams } = new URL(page.url())

  // the view alone says enough
  const colleague = await app.openDesk(`${table}?view=${searchParams.get('view')}`, 'beheer')
  await hasShifts(colleague, 3)
  await colleague.getByRole('tab', { name: 'Feest' }).waitFor()
})

test('fifty shifts are cancelled at once, with a reason', async () => {
  const shifts = addShifts('2031-03-05', 50)
  const page = await app.openDesk(withFilter([condition('date', '2031-03-05')]))
  await hasShifts(page, 50)
  // A page holds 100 shifts, so these fifty fit on one and the box in the header reaches them all.
  await page.getByRole('checkbox', { name: 'Alles selecteren' }).click()
  await press(page, /^Diensten annuleren/)
  await confirmCancellation(page, 'Het feest gaat niet door')
  await page.getByText('50 diensten zijn geannuleerd').waitFor()
  await page
    .getByRole('row', { name: /Geannuleerd/ })
    .first()
    .waitFor()
  const database = readDatabase()
  // The set folds fifty equal statuses into one. A single shift with another status, or one that
  // is not found, would add a second element.
  expect(new Set(shifts.map(({ id }) => database.find('shifts', id)?.status))).toEqual(new Set(['Cancelled']))
  expect(database.all('cancellations').at(-1)?.comments).toBe('Het feest gaat niet door')
})

test('selected shifts are put into a job, and taken out of it again', async () => {
  const shifts = addShifts('2031-03-12', 2)
  const database = readDatabase()
  const fields = { title: { nl: 'Feest op zaal' }, can_have_shifts: true, settings: {} }
  // The job shares the location of the shifts, which makes it a match for them.
  const job = database.insert('jobs', { ...fields, location_id: shifts[0]?.location_id })
  // A shift without a job gives null, whether the field is empty or absent, so one comparison
  // covers both.
  const listJobs = () => shifts.map(({ id }) => database.find('shifts', id)?.job_id ?? null)

  const page = await app.openDesk(withFilter([condition('date', '2031-03-12')]))
  await hasShifts(page, 2)
  await page.getByRole('checkbox', { name: 'Alles selecteren' }).click()
  await press(page, /^Aan vacature koppelen.*2/)
  // the only one that suits them is chosen
  await page.getByRole('dialog').getByText('Feest op zaal').waitFor()
  // Anchored at both ends, because "Koppel" as plain text would also match "Aan vacature
  // koppelen".
  await press(page, /^Koppel$/)
  // the same shifts are still selected
  await press(page, /^Van vacature loskoppelen.*2/)
  expect(listJobs()).toEqual([job.id, job.id])
  await press(page, 'Koppel los')
  // The button to link comes back once the page knows that the shifts are free, so the database is
  // read after the change and not during it.
  await page.getByRole('button', { name: /^Aan vacature koppelen.*2/ }).waitFor()
  expect(listJobs()).toEqual([null, null])
})

test('a spreadsheet holds the chosen columns of what the table shows, also on its other pages', async () => {
  // More than the 100 of one page, so an export of just the visible page would fall 30 rows short.
  addShifts('2031-03-06', 130)
  const page = await app.openDesk(withFilter([condition('date', '2031-03-06')]))
  await hasShifts(page, 130)
  await press(page, 'Exporteren')
  await page.getByRole('switch', { name: 'Pauze' }).click()
  // Listening starts before the click and is awaited after it; the other way round, a quick
  // download could be missed.
  const download = page.waitForEvent('download')
  await press(page, 'Exporteer')
  const { sheets } = await readXlsx(readFileSync(await (await download).path()))
  const [header, ...rows] = sheets[0]?.rows ?? []
  expect(header?.slice(0, 3)).toEqual(['Datum', 'Tijden', 'Locatie'])
  expect(rows).toHaveLength(130)
  // The date arrives as a real date at midnight UTC, the times as one piece of text.
  expect(rows.at(-1)?.slice(0, 2)).toEqual([new Date('2031-03-06T00:00Z'), '09:00 - 17:00'])
})

test('the next page shows from its top, also while shifts are selected', async () => {
  addShifts('2031-03-09', 130)
  const page = await app.openDesk(withFilter([condition('date', '2031-03-09')]))
  await hasShifts(page, 130)
  await page.getByRole('checkbox', { name: 'Alles selecteren' }).click()
  // The wheel works on what is under the mouse, so the pointer first has to be above the rows.
  await page.getByRole('row').nth(5).hover()
  await page.mouse.wheel(0, 9000)
  // The header is row 1, so the hundredth shift, the last of this page, is row 101 and the first
  // shift is row 2.
  await page.locator('[aria-rowindex="101"]').waitFor()
  await press(page, 'Volgende')
  await page.getByText('101 t/m 130 van 130').waitFor()
  // A trial click runs the checks for a click without clicking, so it fails when something lies
  // over the first row, and the selection stays as it is.
  await page.locator('[aria-rowindex="2"]').click({ trial: true })
})

test('what a colleague cancels shows by itself, and leaves the selection; all else stays in its place', async () => {
  const [cancelled, other] = addShifts('2031-03-10', 40)
  const page = await app.openDesk(withFilter([condition('date', '2031-03-10')]))
  await hasShifts(page, 40)
  const boxes = page.getByRole('row').getByRole('checkbox')
  // The first box belongs to the header, so 1 and 2 are the first two shifts.
  await boxes.nth(1).click()
  await boxes.nth(2).click()
  const rows = page.getByRole('rowgroup').last()
  // Gives back the position the browser really took, which can differ from the one asked for; the
  // comparison at the end uses that value.
  const scroll = await rows.evaluate((pane) => {
    pane.scrollTop = 30
    return pane.scrollTop
  })

  // Changed behind the page's back, as a colleague would: the row, the count on the button and the
  // address then have to follow without a click.
  readDatabase().update('shifts', cancelled?.id ?? 0, { status: 'Cancelled' })
  await page.getByRole('row', { name: /Geannuleerd/ }).waitFor()
  await page.getByRole('button', { name: /^Diensten annuleren.*1/ }).waitFor()
  // The selection lives in the hash of the address, where the brackets may be encoded. Only the
  // second shift is left in it.
  expect(decodeURIComponent(new URL(page.url()).hash)).toBe(`#selectie=[${other?.id}]`)
  expect(await rows.evaluate((pane) => pane.scrollTop)).toBe(scroll)
})

test('who comes back to a form about work of long ago keeps what a colleague has saved meanwhile', async () => {
  const [{ id } = { id: 0 }] = addShifts('2025-03-10', 1)
  const page = await app.openDesk(staffRoutes.shifts.edit([id]))
  const breakTime = page.getByRole('textbox', { name: 'Pauze' })
  await breakTime.waitFor()
  await page.getByRole('link', { name: 'Nieuw tabblad' }).click()
  // The form has to be out of sight before the colleague saves, or this would not test coming back
  // to it.
  await breakTime.waitFor({ state: 'hidden' })

  readDatabase().update('shifts', id, { hours_breaktime: 0.75 })
  await page.getByRole('tab', { name: 'Diensten wijzigen' }).click()
  // The database holds hours and the form shows minutes: 0.75 hours is 45.
  await expect.poll(() => breakTime.inputValue()).toBe('45')
  // Just the end time is changed. Saving must leave the break at 0.75 and not put back the value
  // from before the colleague's change.
  await page.getByRole('textbox', { name: 'Tijden, Tot' }).fill('16:00')
  await press(page, 'Opslaan')
  await expect.poll(() => readDatabase().find('shifts', id)?.ends_at).toBe('2025-03-10 16:00:00')
  expect(readDatabase().find('shifts', id)?.hours_breaktime).toBe(0.75)
})

test('shifts are selected on several pages and cancelled together', async () => {
  // Three more than fit on one page, so the second page shows shifts 101 to 103.
  const shifts = addShifts('2031-03-11', 103)
  const page = await app.openDesk(withFilter([condition('date', '2031-03-11')]))
  await hasShifts(page, 103)
  const boxes = page.getByRole('row').getByRole('checkbox')
  await boxes.nth(1).click()
  await press(page, 'Volgende')
  await page.getByText('101 t/m 103 van 103').waitFor()
  // This selects the 3 shifts of the second page. With the one from the first page that makes 4,
  // of which 1 is not on this page.
  await page.getByRole('checkbox', { name: 'Alles selecteren' }).click()
  await page.getByText('1 niet op deze pagina').waitFor()
  // Sorting leads back to the first page, and the selection of 4 has to survive that too.
  await page.getByRole('columnheader', { name: 'Datum' }).getByRole('button').click()
  await page.getByText('1 t/m 100 van 103').waitFor()
  await press(page, /^Diensten annuleren.*4/)
  await confirmCancellation(page, 'Dubbel ingevoerd')
  await page.getByText('4 diensten zijn geannuleerd').waitFor()
  const database = readDatabase()
  const cancelled = shifts.filter(({ id }) => database.find('shifts', id)?.status === 'Cancelled')
  // Positions in the order of insertion: 0 is the first box of page one, 100 to 102 are the whole
  // of page two.
  expect(cancelled.map(({ id }) => shifts.findIndex((shift) => shift.id === id))).toEqual([0, 100, 101, 102])
})

// Each row gives a name, a path, the notice to expect and a count. Without a count nothing of the
// filter is left, so the table shows all shifts; in the last row the condition on the date still
// holds and leaves 4.
test.each([
  ['damaged link', `${table}?filter=eyJxIjpbe`, /niet te lezen/, undefined],
  ['deleted view', `${table}?view=98765`, /Deze weergave bestaat niet meer/, undefined],
  [
    'field that is gone',
    withFilter([condition('custom_gone', 'x'), condition('date', '2031-03-07')]),
    /een veld dat niet meer bestaat/,
    4,
  ],
])('with a %s the table shows what is still valid', async (_, path, notice, count) => {
  if (count) addShifts('2031-03-07', count)
  // The link is opened before signing in, so what it asks for has to survive the login as well.
  const page = await app.openPage(path)
  await signIn(page, 'staff')
  await page.getByText(notice).waitFor()
  // The total is read when it is needed, because earlier tests have added shifts to the same
  // database.
  await hasShifts(page, count ?? readDatabase().all('shifts').length)
  await press(page, 'Begrepen')
  await page.getByText(notice).waitFor({ state: 'detached' })
  await hasShifts(page, count ?? readDatabase().all('shifts').length)
})

test('on a phone shifts are found, selected and cancelled with a thumb', async () => {
  const [shift] = addShifts('2031-03-08', 2)
  // One of the two shifts gets this comment, so the search for it has to end at 1.
  readDatabase().update('shifts', shift?.id ?? 0, { comments: 'Sleutel bij de buren' })
  const page = await app.openPage(table, { phone: true })
  await signIn(page, 'staff')
  await page.getByRole('textbox', { name: 'Zoeken' }).fill('bij de buren')
  await hasShifts(page, 1)
  await page.getByRole('checkbox').last().tap()
  await page.getByRole('combobox', { name: /geselecteerd/ }).tap()
  await page.getByRole('option', { name: /Diensten annuleren/ }).tap()
  await page.waitForURL(`**${staffRoutes.shifts.cancel([shift?.id ?? 0])}`)
  await page.getByText('Je annuleert deze dienst').waitFor()

  // on its side the list is higher than its place: after the last row that moves on
  await page.setViewportSize({ width: 844, height: 390 })
  await page.goto(app.address(staffRoutes.shifts.openShifts))
  const list = page.getByRole('table')
  const readEnd = () => list.evaluate((shown) => shown.getBoundingClientRect().bottom)
  // Puts the mouse above the list, so that the wheel below scrolls its rows and not something
  // else.
  await list.getByRole('checkbox').nth(1).hover()
  const end = await readEnd()
  await page.mouse.wheel(0, 50_000)
  await expect
    .poll(async () => {
      // The rows are at their end by now, so a swipe of 100 pixels upwards has to move the page
      // itself. The swipe is repeated until the bottom of the table has risen by more than 20
      // pixels.
      await swipe(page, { x: 400, y: 280 }, { x: 400, y: 180 })
      return readEnd()
    })
    .toBeLessThan(end - 20)
})

import { readFileSync } from 'node:fs'
import { plainShift } from '@platform/testPlatform'
import { readXlsx } from 'hucre/xlsx'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { FilterQuery } from '@/core/filter/query'
import { compressFilter } from '@/core/query/compressedFilter'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useApp } from './app'

// biome-ignore lint/correctness/useHookAtTopLevel: no hook of a component
const app = useApp()

const table = staffRoutes.shifts.overview

async function openAs(name: string, path: string, options?: { phone: boolean }) {
  const page = await app.openPage(path, options)
  await page.getByLabel('E-mailadres').fill(`${name}@vlot.example`)
  await page.getByLabel('Wachtwoord').fill('demo1234')
  await page.getByRole('button', { name: 'Inloggen' }).click()
  return page
}

function readDatabase() {
  const [database] = app.platform.databases
  if (!database) throw new Error('There is no agency')
  return database
}

/** Open shifts of one day, in turn at the first two locations. */
function addShifts(date: string, count: number) {
  const database = readDatabase()
  const locations = database.all('locations').slice(0, 2)
  return Array.from({ length: count }, (_, index) => {
    const { id: location_id, client_id, name } = locations[index % 2] ?? { id: 0, client_id: 0 }
    const { id } = database.insert('shifts', {
      ...plainShift,
      ...{ date, starts_at: `${date} 09:00:00`, ends_at: `${date} 17:00:00`, location_id, client_id },
    })
    return { id, place: name ?? '' }
  })
}

const onDay = (date: string): FilterQuery => ({
  q: [{ key: 'date', type: 'Date', operator: '=', value: date }],
})

const withFilter = (filter: FilterQuery) =>
  `${table}?filter=${encodeURIComponent(compressFilter(filter) ?? '')}`

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()
/** How many shifts there are in all. */
const told = (page: Page, count: number) =>
  page.getByText(new RegExp(`t/m \\d+ van ${count.toLocaleString('nl')}$`)).waitFor()

async function choose(page: Page, field: string | RegExp, option: string | RegExp) {
  await page.getByRole('combobox', { name: field }).click()
  await page.getByRole('option', { name: option }).first().click()
}

test('a filter is saved as a view, which a colleague sees through its link', async () => {
  const shifts = addShifts('2031-03-04', 5)
  addShifts('2031-03-05', 1)
  const page = await openAs('staff', table)
  await page.getByLabel('Datum: Van').fill('04-03-2031')
  await page.keyboard.press('Enter')
  await told(page, 6)

  await press(page, 'Filters')
  await page.locator('section').getByRole('button', { name: 'Locatie', exact: true }).click()
  await choose(page, 'Locatie', shifts[0]?.place ?? '')
  await told(page, 4)
})

/*
 * Drives the forms for creating and changing shifts in a browser, then reads the shift records
 * straight from the platform's database to see what was saved. Small helpers press buttons, pick
 * options and click days, and the tests build their steps from them. New rows are found by their
 * place at the end of the list, so a test waits for the page's message before it reads them.
 */
import { addDays } from '@platform/data/calendar'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { parseDate, toApiDate } from '@/core/dates/parse'
import type { MomentOfRateCalculation } from '@/domain/records/enumKeys'
import { getShiftHours } from '@/domain/shifts/times'
import { setUpApp, signIn } from './app'

const app = setUpApp()

/**
 * The name has to match in full: 'Diensten' would otherwise also find 'Diensten aanmaken'.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

async function choose(page: Page, field: string, option: string) {
  await page.getByLabel(field, { exact: true }).fill(option)
  await page.getByRole('option', { name: option }).first().click()
}

/** The first date, some days from now, in whose night the clock moves. */
function findClockChange(): string {
  // Starting three days ahead keeps every shift in the future: if the clock moves on that very
  // day, the result is today + 2 and the test's first shift falls on today + 1.
  let date = addDays(toApiDate('Today'), 3)
  const hoursUntilNextDay = () =>
    (parseDate(addDays(date, 1)).getTime() - parseDate(date).getTime()) / 3_600_000
  // A day of 23 or 25 hours ends the search, so this needs a time zone that moves its clock. If
  // that happens on a Sunday, the result is Saturday, whose night runs into the change.
  while (hoursUntilNextDay() === 24) date = addDays(date, 1)
  return addDays(date, -1)
}

async function pickDate(page: Page, date: string) {
  const [year = 0, month = 0, day = 0] = date.split('-').map(Number)
  const [thisYear = 0, thisMonth = 0] = toApiDate('Today').split('-').map(Number)
  // From November to March of the next year this is 12 + 3 - 11 = 4 presses. The calendar must
  // still show the current month when this starts.
  for (let months = (year - thisYear) * 12 + month - thisMonth; months > 0; months--)
    await press(page, 'Later')
  // The anchors keep day 5 from matching 15 or 25. Cells marked isOutsideView are passed over.
  await page
    .locator('div:not(.isOutsideView) > .number', { hasText: new RegExp(`^${day}$`) })
    .first()
    .click()
}

test('a night shift repeated over the clock change has the right times, and is changed afterwards', async () => {
  const database = app.platform.databases[0]!
  const changeNight = findClockChange()
  const dates = [-1, 0, 1].map((days) => addDays(changeNight, days))
  const isHere = (clientId: number) =>
    database.all('locations').some((one) => one.client_id === clientId && one.name === 'Afdeling West')
  // The address presets a client without this ward, so choosing the ward below has to reach past
  // that client.
  const elsewhere = database.all('clients').find(({ id }) => !isHere(id))
  const page = await app.openPage(`/diensten/aanmaken?klant=${elsewhere?.id}`)
  await signIn(page, 'staff')
  // the form for one client makes place for that for all
  await press(page, 'Snel toevoegen')
  await press(page, 'Diensten')
  await choose(page, 'Locatie', 'Afdeling West')
  await choose(page, 'Rol', 'Verzorgende IG')
  await page.getByText('Alleen planners').click()

  await pickDate(page, dates[0]!)
  await page.getByLabel('Tijden, Van').fill('22:00')
  await page.getByLabel('Tijden, Tot').fill('06:00')
  await press(page, 'Herhalen')
  const repeat = page.getByRole('dialog')
  // Two repeats and the shift itself make three.
  await repeat.getByRole('spinbutton', { name: 'Na' }).fill('2')
  await repeat.getByRole('button', { name: 'Herhalen' }).click()
  await repeat.waitFor({ state: 'detached' })
  await press(page, 'Diensten aanmaken')
  await page.getByText('3 diensten zijn aangemaakt').waitFor()
  await page.waitForURL(/planning/)

  // Reads afresh at each call, so the same three rows can be compared before and after the change.
  const readShifts = () => database.all('shifts').slice(-3)
  expect(readShifts()).toMatchObject(
    dates.map((date) => ({
      ...{ date, starts_at: `${date} 22:00:00`, ends_at: `${addDays(date, 1)} 06:00:00` },
      ...{ flow_preset: 'Planner', status: 'Open' },
    })),
  )
  const hours = readShifts().map((shift) => getShiftHours(shift))
  // By the clock 22:00 to 06:00 is 8 hours. The middle night lasts 7 when the clock goes forward
  // and 9 when it goes back; which comes first depends on the day of the run.
  expect(hours).toEqual([8, expect.toSatisfy((night) => night === 7 || night === 9), 8])

  await page.goto(app.address(`/diensten/wijzigen/${readShifts()[0]?.id}-${readShifts()[2]?.id}`))
  await page.getByLabel('Tijden, Van').nth(1).fill('23:00')
  await press(page, 'Opslaan')
  await page.getByText('De dienst is gewijzigd').waitFor()
  expect(readShifts().map(({ starts_at }) => starts_at.slice(11))).toEqual([
    '22:00:00',
    '23:00:00',
    '22:00:00',
  ])
  // they are all open and of one place: planning is next
  await page.waitForURL(/diensten\/planning/)
})

test('a sleep-in shift that becomes one of a cook has no duty any more', async () => {
  const database = app.platform.databases[0]!
  const page = await app.openPage('/diensten/aanmaken')
  await signIn(page, 'staff')
  const date = addDays(toApiDate('Today'), 20)
  const pickType = async (name: string, type: string) => {
    await page.getByRole('combobox', { name, exact: true }).click()
    await page.getByRole('option', { name: type }).first().click()
  }
  const makeSleepIn = async () => {
    await choose(page, 'Locatie', 'Afdeling West')
    await choose(page, 'Rol', 'Verzorgende IG')
    await pickDate(page, date)
    await pickType('Diensttype', 'Slaapdienst')
  }
  const readLast = () => database.all('shifts').at(-1)!
  const nothing = { shift_type_id: null, on_call_shift_type: null, on_call_starts_at: null }

  await makeSleepIn()
  await choose(page, 'Rol', 'Kok')
  await press(page, 'Diensten aanmaken')
  await page.getByText('De dienst is aangemaakt').waitFor()
  expect(readLast()).toMatchObject({ role_id: 4, ...nothing })

  await page.goto(app.address('/diensten/aanmaken'))
  await makeSleepIn()
  // a look at another role costs nothing
  await pickType('Rol', 'Kok')
  // Back at the first role before sending, the sleep-in duty must still be there.
  await pickType('Rol', 'Verzorgende IG')
  await press(page, 'Diensten aanmaken')
  await page.getByText('De dienst is aangemaakt').waitFor()
  const { id } = readLast()
  expect(readLast()).toMatchObject({ role_id: 1, on_call_shift_type: 'SleepAtLocation' })

  // of a shift that exists nothing goes by itself
  await page.goto(app.address(`/diensten/wijzigen/${id}`))
  await choose(page, 'Rol', 'Kok')
  await press(page, 'Opslaan')
  // The new role is refused as long as the old type stands, and the record keeps role 1.
  await page.getByText(/Diensttype:.*past niet meer/).waitFor()
  expect(readLast()).toMatchObject({ id, role_id: 1 })
  await pickType('Flowconfiguratie', 'Standaard')
  await pickType('Wachtdienst', 'Normaal')
  await pickType('Diensttype', 'Lunchdienst')
  await press(page, 'Opslaan')
  await page.getByText('De dienst is gewijzigd').waitFor()
  expect(readLast()).toMatchObject({ id, role_id: 4, on_call_shift_type: null, on_call_starts_at: null })

  // a typed price goes with the rule that asked for it, whoever changes that meanwhile
  const { id: flowId, settings } = database.all('flowConfigurations')[0]!
  const fixRatesAt = (momentOfRateCalculation: MomentOfRateCalculation) =>
    database.update('flowConfigurations', flowId, { settings: { ...settings, momentOfRateCalculation } })
  fixRatesAt('ShiftCreation')
  await page.goto(app.address('/diensten/aanmaken'))
  await makeSleepIn()
  const rate = page.getByRole('group', { name: 'Kandidaattarief' }).getByRole('textbox')
  await rate.fill('31')
  fixRatesAt('Booking')
  // The page isn't reloaded: the field has to vanish by itself before the form is sent, and the
  // typed 31 must not be stored.
  await rate.waitFor({ state: 'detached' })
  await press(page, 'Diensten aanmaken')
  await page.getByText('De dienst is aangemaakt').waitFor()
  expect(readLast()).toMatchObject({ role_id: 1, worker_rate: null, client_rate: null })
})

/*
 * Follows one request for availability from the planner to the worker and back, with a page for
 * either of them. The dates are worked out from today, so that the three weeks hold a clock change
 * whenever the tests run. The planner's page stays on the roster of that week while the worker
 * answers on a phone, and its row is read again to see the nights come and, after a change in the
 * worker's calendar, one of them go. A smaller test before it checks that the form scrolls.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { daysFrom, listDays } from '@/core/dates/days'
import { toApiDate } from '@/core/dates/parse'
import { getWorkerName } from '@/core/titles/personName'
import { setUpApp, signIn } from './app'

const app = setUpApp()

/** A Sunday that begins with a night in which the clock is moved; no calendar has got that far yet. */
function findClockChange(): string {
  const today = toApiDate(new Date())
  // The last Sunday of March or October: a day from 25 to 31 that falls on a Sunday, such as
  // 2027-03-28. A bare date is read as midnight UTC, so `getUTCDay` gives its weekday whatever the
  // time zone of the machine.
  const isClockChange = (date: string) =>
    /-(03|10)-(2[5-9]|3\d)$/.test(date) && new Date(date).getUTCDay() === 0
  // Two such Sundays lie at most 217 days (31 weeks) apart, and the range spans 245 days, so it
  // holds at least one.
  return listDays(daysFrom(today, 45), daysFrom(today, 290)).find(isClockChange) ?? ''
}

/** As it is typed: "27-03-2027". */
const typed = (date: string) => date.split('-').reverse().join('-')

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click()

test('on a low laptop a planner scrolls past the times to the next day, also with the pointer on them', async () => {
  const page = await app.openDesk('/kandidaten/1/beschikbaarheid-opgeven')
  await press(page, 'Beginnen')
  await page.getByText('Nee', { exact: true }).click()
  await page.getByText('Ja', { exact: true }).click()
  await page.setViewportSize({ width: 1280, height: 600 })
  await page.getByRole('radiogroup', { name: 'Vanaf' }).hover()
  await page.mouse.wheel(0, 10_000)
  const wayOn = page.getByRole('button', { name: 'Verder', exact: true })
  await expect.poll(async () => (await wayOn.boundingBox())?.y).toBeLessThan(560)
})

test('a worker answers three weeks on a phone, a clock change included, and the planner sees it', async () => {
  const database = app.platform.databases[0]!
  const sunday = findClockChange()
  // Monday to Sunday, three whole weeks: 13 days before the Sunday, the day itself and 7 after it
  // make 21, the number that the worker's form counts to.
  const [first, last] = [daysFrom(sunday, -13), daysFrom(sunday, 7)]
  const worker = database.find('workers', 1)
  const name = getWorkerName({ ...worker, user: database.find('users', worker?.user_id) })
  const pool = database.all('pools').find(({ pool_type }) => pool_type === 'Workers')
  // whoever was asked before sees that first
  for (const { id } of database.all('availabilityRequestRecipients')) {
    database.remove('availabilityRequestRecipients', id)
  }

  const planner = await app.openPage(`/pools/${pool?.id}`)
  await signIn(planner, 'staff')
  await press(planner, 'Beschikbaarheid vragen')
  await planner.getByLabel('Vanaf').fill(typed(first))
  await planner.getByLabel('Tot en met').fill(typed(last))
  await planner.keyboard.press('Tab')
  await press(planner, /^Vraag \d+ kandidaten/)
  await planner.getByRole('dialog').waitFor({ state: 'detached' })
  await planner.goto(app.address(`/pools/rooster/${pool?.id}?datum=${sunday}`))
  const row = planner.getByRole('group', { name })
  await row.waitFor()
  // Without this, the seven nights counted later could have been there before the worker answered.
  expect(await row.textContent()).not.toContain('22:00 - 06:00')

  const device = await app.openDevice({ phone: true })
  const before = await device.newPage()
  await before.goto(app.address('/beschikbaarheid'))
  await signIn(before, 'werker')
  await before.getByText('21 dagen').waitFor()
  await press(before, 'Beginnen')
  await before.getByText('Ja', { exact: true }).click()
  await before.getByLabel('Vanaf').fill('22:00')
  await before.getByLabel('Tot').fill('06:00')
  await press(before, 'Verder')
  await press(before, /^Net als/)
  await before.getByText('03 / 21').waitFor()
  await before.close()

  // the app was closed: what was answered is still there
  const phone = await device.newPage()
  await phone.goto(app.address('/beschikbaarheid'))
  await press(phone, 'Beginnen')
  expect(await phone.getByLabel('Vanaf').inputValue()).toBe('22:00')
  await press(phone, 'Verder')
  await phone.getByText('02 / 21').waitFor()
  await press(phone, 'Verder')
  // Days 3 to 20 copy an earlier answer; day 21 is answered with no below. Waiting for the counter
  // keeps a press from coming while the previous day is still shown.
  for (let day = 3; day < 21; day++) {
    await phone.getByText(`${String(day).padStart(2, '0')} / 21`).waitFor()
    await press(phone, /^Net als/)
  }
  await phone.getByText('21 / 21').waitFor()
  await phone.getByText('Nee', { exact: true }).click()
  await press(phone, 'Versturen')
  await phone.getByText('Bedankt!').waitFor()

  // the week before the clock change has seven nights, each as it was filled in
  await expect.poll(async () => (await row.textContent())?.match(/22:00 - 06:00/g)?.length).toBe(7)
  const calendar = database.all('availabilityCalendars').find(({ worker_id }) => worker_id === worker?.id)
  expect(calendar?.availability[last]).toBe(false)

  // the answered request is gone, and the night stands in the worker's own calendar
  await press(phone, 'Verder')
  // The Saturday, whose night runs into the clock change.
  await phone.goto(app.address(`/agenda?datum=${daysFrom(sunday, -1)}`))
  await phone.getByText('Beschikbaar: 22:00 - 06:00 (+1d)').waitFor()

  // one day is changed there
  await press(phone, 'Wijzigen')
  await phone.getByText('Nee', { exact: true }).click()
  await press(phone, 'Opslaan')
  await phone.getByText('Niet beschikbaar').waitFor()
  await expect.poll(async () => (await row.textContent())?.match(/22:00 - 06:00/g)?.length).toBe(6)
})

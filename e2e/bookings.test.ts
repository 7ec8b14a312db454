/*
 * Tests how planners book shifts, both open shifts that were picked beforehand and a shift that is
 * made while booking. `findWork` puts three open shifts straight into the platform's database, and
 * the first test has two planners compete for them through the app. The results are read twice: on
 * the page of the booking, and in the database, where a double booking or a shift made twice would
 * show.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { encodeBookingSelection } from '@/core/routes/bookingSelection'
import { setUpApp, signIn } from './app'

const app = setUpApp()

/** A worker, and three open shifts on different days that they are free to work. */
function findWork() {
  const [database] = app.platform.databases
  if (!database) throw new Error('There is no agency')
  const worker = database.find('workers', 1)!
  const model = database.all('shifts').find(({ worker_id }) => worker_id === worker.id)!
  // The model is a shift this worker already has, so the copies keep its other fields, such as
  // location and role. Its id and timestamps are left out so that the copies don't carry them.
  const { id, created_at, updated_at, ...fields } = model
  const shifts = ['03', '10', '17'].map((day) =>
    database.insert('shifts', {
      ...fields,
      ...{ status: 'Open', worker_id: null, booking_id: null, placement_id: null, number_of_workers: 1 },
      ...{ worker_rate: null, client_rate: null, payout_method_id: null, labor_relation: null },
      ...{ date: `2031-03-${day}`, hours_breaktime: 0 },
      ...{ starts_at: `2031-03-${day} 08:00:00`, ends_at: `2031-03-${day} 12:00:00` },
    }),
  )
  const user = database.find('users', worker.user_id)!
  return { database, worker, shifts, name: `${user.first_name} ${user.last_name}` }
}

async function openBooking(name: string, workerId: number, shiftIds: number[]) {
  const selection = encodeBookingSelection({ all: shiftIds.map((shiftId) => ({ workerId, shiftId })) })
  const page = await app.openPage(`/diensten/boeken/${selection}`)
  await signIn(page, name)
  await page.getByRole('button', { name: /bevestigen$/ }).waitFor()
  return page
}

const confirm = (page: Page) => page.getByRole('button', { name: /bevestigen$/ }).click()
const isConfirmed = (page: Page) => page.waitForURL('**/diensten/boeking/*')

test('two planners book a worker at the same moment: one is told, and goes on with the rest', async () => {
  const { database, worker, shifts, name } = findWork()
  // The first shift is wanted by both, the other two by one planner each: staff opens shifts 1 and
  // 2, beheer 1 and 3.
  const [wanted, ...others] = shifts.map(({ id }) => id)
  const planners = await Promise.all(
    ['staff', 'beheer'].map((login, index) => openBooking(login, worker.id, [wanted!, others[index]!])),
  )
  for (const page of planners) {
    // The last rate field belongs to the shift that the planner doesn't share, so the rate can be
    // found on it in the end.
    await page.getByRole('textbox', { name: 'Kandidaattarief' }).last().fill('23,45')
  }
  await Promise.all(planners.map(confirm))
  // Which planner wins isn't fixed: the first page to reach its booking does. The other page's
  // wait goes on in the background, and ends when that planner confirms without the shared shift.
  const winner = await Promise.race(planners.map((page) => isConfirmed(page).then(() => page)))
  const loser = planners.find((page) => page !== winner)!
  await winner.getByText(name).first().waitFor()
  await winner.getByText(/23,45/).first().waitFor()

  // by the platform, or by the app when the news came before the press
  await loser
    .getByText(/Iemand anders heeft de dienst van .+ net geboekt|Een deel is intussen geboekt/)
    .waitFor()
  await loser.getByRole('dialog').getByRole('button').last().click()
  await loser.getByText('Deze dienst gaat niet meer').waitFor()
  const rate = loser.getByRole('textbox', { name: 'Kandidaattarief' }).last()
  expect(await rate.inputValue()).toBe('23,45')
  await loser.getByRole('button', { name: 'Boek zonder deze dienst' }).click()
  await confirm(loser)
  await isConfirmed(loser)
  await loser.getByText(/23,45/).first().waitFor()

  const booked = shifts.map(({ id }) => database.find('shifts', id)!)
  expect(booked.map(({ status, worker_id }) => [status, worker_id])).toEqual(
    shifts.map(() => ['Booked', worker.id]),
  )
  // The shared shift is left out because no rate was typed for it.
  expect(booked.slice(1).map(({ worker_rate }) => worker_rate)).toEqual([23.45, 23.45])
  // Two bookings for three shifts: the winner's holds two, the loser's the one that was left.
  expect(new Set(booked.map(({ booking_id }) => booking_id)).size).toBe(2)
})

test('a planner makes a shift with its worker in one go', async () => {
  const { database, worker, name, shifts } = findWork()
  const { location_id, role_id } = shifts[0]!
  // Shifts with a higher id than this count as made during the test.
  const highest = Math.max(...database.all('shifts').map(({ id }) => id))
  const address = `/diensten/direct-inplannen?locatie=${location_id}&rol=${role_id}&kandidaat=${worker.id}`
  const page = await app.openPage(address)
  await signIn(page, 'staff')
  const onward = page.getByRole('button', { name: 'Verder' })
  await onward.waitFor()
  // months in which nobody works yet
  for (let month = 0; month < 6; month++) await page.getByRole('button', { name: 'Later' }).first().click()
  await page.getByText('17', { exact: true }).first().click()
  await onward.click()
  const cell = page.getByRole('grid', { name: 'Kandidaten en diensten' }).getByRole('gridcell').first()
  await cell.click()
  await page.getByText('0 / 1').waitFor()
  await cell.click()
  const book = page.getByRole('button', { name: 'Boek selectie' })
  await book.click()
  // back and on again leads to the dates: what is changed there comes onto the board
  await page.waitForURL(/sectie=boeken/)
  await page.goBack()
  await page.waitForURL(/sectie=kandidaten/)
  await page.goForward()
  await page.waitForURL(/sectie=boeken/)
  await page.getByLabel('Tijden, Van').fill('18:00')
  await page.getByLabel('Tijden, Tot').fill('22:30')
  await onward.click()
  await page.getByText('18:00 - 22:30').waitFor()
  await book.click()
  await page.getByRole('textbox', { name: 'Klanttarief' }).fill('45,67')
  // Choosing dates, board and rate has stored no shift so far; it must come with the confirmation.
  expect(Math.max(...database.all('shifts').map(({ id }) => id))).toBe(highest)
  // the shift may be there by then, and would be made twice
  await app.control('fail_next', { path: '/actions/create_and_book_shifts', status: 500 })
  await confirm(page)
  await page.getByRole('dialog', { name: 'Foutmelding!' }).getByRole('button', { name: 'Oké' }).click()
  // After the failure the app can't know whether the shift was made, so this press is answered by
  // a question first; saying yes sends it again.
  await confirm(page)
  await page.getByRole('dialog').filter({ hasText: 'twee keer' }).getByRole('button', { name: 'Ja' }).click()
  await isConfirmed(page)
  await page.getByText(name).first().waitFor()
  await page.getByText(/45,67/).first().waitFor()
  // `toMatchObject` also compares the length of an array, so a second new shift would fail here.
  expect(database.all('shifts').filter(({ id }) => id > highest)).toMatchObject([
    { status: 'Booked', worker_id: worker.id, client_rate: 45.67, location_id, role_id },
  ])
})

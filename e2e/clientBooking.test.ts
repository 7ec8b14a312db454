/*
 * Has a client pick workers for its own request, book two of them, and download an invoice.
 * `makeRequest` prepares the database so that one open request with willing workers is left. The
 * names and prices on the cards are read before booking and compared with what the platform has
 * stored afterwards, so a client can't be charged another price than it saw. In between, one
 * refused attempt shows where the platform's messages land.
 */
import { readFileSync } from 'node:fs'
import { uniq } from 'es-toolkit'
import type { Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { toApiDate } from '@/core/dates/parse'
import { setUpApp, signIn } from './app'

const app = setUpApp()

/** The demo client's only request: three places on one day, and three workers who want them. */
function makeRequest() {
  const database = app.platform.databases[0]!
  const shifts = database.all('shifts').filter(({ client_id }) => client_id === 1)
  for (const { id, status } of shifts) {
    // The open shifts that were there are cancelled, since the test finds the request by the name
    // of its place and needs a single link.
    if (status === 'Open') database.update('shifts', id, { status: 'Cancelled' })
  }
  const worked = shifts.filter(({ status }) => status === 'Declared')
  const model = worked[0]!
  const ofRole = worked.filter(({ role_id }) => role_id === model.role_id)
  // Workers who have done this role for the client before, without doubles, at most three.
  const workerIds = uniq(ofRole.map(({ worker_id }) => worker_id!)).slice(0, 3)
  const { id: _, ...fields } = model
  const shift = database.insert('shifts', {
    ...{ ...fields, status: 'Open', flow_preset: 'ClientCanBook', number_of_workers: 3, job_id: null },
    ...{ worker_id: null, booking_id: null, placement_id: null, worker_rate: null, client_rate: null },
    ...{ payout_method_id: null, labor_relation: null, date: '2031-03-03', hours_breaktime: 0 },
    ...{ starts_at: '2031-03-03 08:00:00', ends_at: '2031-03-03 12:00:00' },
  })
  for (const worker_id of workerIds) {
    database.insert('optations', { shift_id: shift.id, worker_id, status: 'Active' })
  }
  return { database, place: database.find('locations', shift.location_id)?.name ?? '' }
}

test('a client books two of those who answered at the price it sees, and opens an invoice', async () => {
  const { database, place } = makeRequest()
  const page = await app.openPage()
  await signIn(page, 'klant')
  await page.getByRole('link', { name: /Openstaande aanvragen/ }).click()
  await page.getByRole('link', { name: place }).click()
  const choice = page.getByRole('combobox').last()
  // A picked option no longer matches `selected: false`, so `first()` is a different worker in
  // each round.
  for (const _ of ['first', 'second', 'third']) {
    await choice.click()
    await page.getByRole('option', { selected: false }).first().click()
  }
  await page.keyboard.press('Escape')
  await page.getByRole('button', { name: '1 dienst boeken' }).click()

  const cards = page.getByRole('article')
  await cards.nth(1).getByText(/€/).waitFor()
  const seen = await cards.evaluateAll((elements) =>
    elements.map((element) => ({
      name: element.querySelector('h2, h3, h4')?.textContent,
      price: element.textContent?.match(/€\s([\d,]+)/)?.[1],
    })),
  )
  await cards.nth(1).getByLabel('Notitie voor de kandidaat').fill('Meld je bij Karin')

  // The number in a key is the index of the card: 1 is the second, 2 the third, which is taken out
  // together with its message.
  const errors = {
    'bookings.1.notes_for_worker': ['Schrijf dit anders'],
    'bookings.2.notes_for_worker': ['Schrijf dit korter'],
  }
  const refuse = (route: Route) => route.fulfill({ status: 422, json: { message: 'Niet geboekt', errors } })
  // Refuses once; the next press reaches the platform.
  await page.route('**/book_shifts', refuse, { times: 1 })
  await page.getByRole('button', { name: 'Diensten boeken' }).click()
  await cards.nth(1).getByText('Schrijf dit anders').waitFor()
  await cards.nth(2).getByRole('button', { name: 'Niet boeken' }).click()
  await expect.poll(() => page.getByText('Schrijf dit korter').count()).toBe(0)

  await page.getByRole('button', { name: 'Diensten boeken' }).click()
  await page.getByText('Je boeking is bevestigd').waitFor()
  // The bookings are expected in the order of the cards, and the note was typed on the second.
  const made = database.all('bookings').slice(-2)
  expect(made.map((booking) => booking.notes_for_worker)).toEqual(['', 'Meld je bij Karin'])
  const paid = made.map(({ id, worker_id }) => {
    const { first_name = '' } = database.find('users', database.find('workers', worker_id)!.user_id)!
    const shift = database.all('shifts').find(({ booking_id }) => booking_id === id)
    return {
      name: expect.stringContaining(first_name),
      price: shift?.client_rate?.toFixed(2).replace('.', ','),
    }
  })
  // The third card was taken out, so two are left to compare. A stored rate of 23.5 has become
  // "23,50" by now, the way the page writes it.
  expect(seen.slice(0, 2)).toEqual(paid)

  // the list begins with this year, which may have just begun
  for (const { id } of database.all('invoices')) {
    database.update('invoices', id, { invoice_date: toApiDate(new Date()) })
  }
  await page.getByRole('link', { name: 'Facturen' }).click()
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: 'Download' }).first().click()
  expect(readFileSync(await (await download).path(), 'latin1')).toMatch(/^%PDF/)
})

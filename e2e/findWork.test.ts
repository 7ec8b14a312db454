/*
 * Plays a call-up from both sides: a worker answers on a phone, a planner books them, and the same
 * phone then shows the shift and declares its hours. The call-up is first written into the
 * database, as a shift, an alert, its recipient and a message that links to it. The phone stays
 * open throughout, so it has to pick up by itself what the planner and the database change. The
 * last part sets a slow save of preferences against a choice made in the meantime.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { daysFrom } from '@/core/dates/days'
import { toApiDate } from '@/core/dates/parse'
import { encodeBookingSelection } from '@/core/routes/bookingSelection'
import { setUpApp, signIn, swipe } from './app'

const app = setUpApp()

const on = (date: string) => ({ date, starts_at: `${date} 09:00:00`, ends_at: `${date} 17:30:00` })

/** Calls a worker up for a new shift, in a week in which they are free, and asks nothing else of them. */
function callUp(workerId: number) {
  const database = app.platform.databases[0]!
  const own = database.all('shifts').filter(({ worker_id }) => worker_id === workerId)
  // A booked shift of the worker serves as the mould, without its id and timestamps, which belong
  // to the old record. It is picked before the loop below, which cancels the booked ones.
  const { id, created_at, updated_at, ...fields } = own.find(
    ({ status, on_call_shift_type }) => status === 'Booked' && !on_call_shift_type,
  )!
  for (const shift of own) {
    // Other booked shifts could end up in the worker's list too, while the test waits for exactly
    // "1 dienst om te declareren".
    if (shift.status === 'Booked') database.update('shifts', shift.id, { status: 'Cancelled' })
  }
  // Later spreads win, so the order matters: the copied fields come first, then the new day, and
  // then the nulls that free the copy from the old worker, booking and rates.
  const shift = database.insert('shifts', {
    ...{ ...fields, ...on(daysFrom(toApiDate(new Date()), 200)), number_of_workers: 1, comments: null },
    ...{ status: 'Open', flow_preset: 'Default', audience: 'Everyone', location_city: 'Vinkeveen' },
    ...{ worker_id: null, booking_id: null, placement_id: null, worker_rate: null, client_rate: null },
  })
  const alert = database.insert('shiftAlerts', { message: { nl: 'Kun jij?' }, shift_ids: [shift.id] })
  database.insert('shiftAlertRecipients', { shift_alert_id: alert.id, worker_id: workerId })
  // An existing message of the same category lends its remaining fields. With read_at at null it
  // counts as unread, and its link leads to the alert made above.
  const { id: _, ...message } = database.all('messages').find(({ category }) => category === 'ShiftAlert')!
  const text = 'Kun jij werken in Vinkeveen?'
  database.insert('messages', {
    ...{ ...message, user_id: database.find('workers', workerId)!.user_id, read_at: null },
    ...{ subject: text, short_message: text, call_to_action_uri: `/urgente-oproep/${alert.id}` },
    created_at: database.now(),
  })
  return { database, shift }
}

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click()

test('a worker answers a call-up on a phone, is booked, finds the shift in the calendar and declares it', async () => {
  const workerId = 1
  const { database, shift } = callUp(workerId)
  // Looks the shift up on each call, as the poll at the end needs the status of that moment.
  const statusOfShift = () => database.find('shifts', shift.id)?.status

  const phone = await app.openPage('/', { phone: true })
  await signIn(phone, 'werker')
  await press(phone, /Meldingen/)
  await phone.getByText('Kun jij werken in Vinkeveen?').click()
  await phone.getByRole('checkbox').click()
  await press(phone, 'Reageer op 1 dienst')
  await press(phone, 'Ja, ik reageer')
  await phone.getByText('Bedankt voor je reactie').waitFor()
  await press(phone, 'Sluiten')
  await phone.getByRole('button', { name: 'Je hebt gereageerd' }).waitFor()

  const selection = encodeBookingSelection({ all: [{ workerId, shiftId: shift.id }] })
  // The address itself carries who is booked for which shift, so the planner only has to confirm.
  const planner = await app.openPage(`/diensten/boeken/${selection}`)
  await signIn(planner, 'staff')
  await press(planner, /bevestigen$/)
  await planner.waitForURL('**/diensten/boeking/*')

  // the phone goes on to the booking by itself
  await phone.waitForURL(`**/agenda/dienst/${shift.id}*`)
  // a finger that lands on the map scrolls the page
  const map = phone.locator('.leaflet-container')
  await map.scrollIntoViewIfNeeded()
  const start = (await map.boundingBox())!
  // Starts 40 pixels below the top of the map and moves 200 up: with the map at 500, from 540 to
  // 340. If the map kept the drag for itself, its own top would stay at 500 and the poll would
  // fail.
  const finger = { x: 195, y: start.y + 40 }
  await swipe(phone, finger, { x: 195, y: finger.y - 200 })
  await expect.poll(async () => (await map.boundingBox())?.y).toBeLessThan(start.y)

  await phone.getByRole('link', { name: 'Agenda' }).click()
  await phone.getByText('Planning', { exact: true }).click()
  await phone
    .getByText(/09:00 - 17:30/)
    .first()
    .waitFor()

  // the day comes and goes
  database.update('shifts', shift.id, on(daysFrom(toApiDate(new Date()), -1)))
  await phone.getByRole('link', { name: 'Dashboard' }).click()
  await phone.getByText('1 dienst om te declareren').waitFor()
  await phone.getByRole('link', { name: /^Uren .*declareren$/ }).click()
  await press(phone, /declareren$/i)
  await expect.poll(statusOfShift).toBe('Declared')

  // a distance that is chosen in the list stays, also when that of the preferences is saved late
  await phone.goto(app.address('/mijn-profiel/voorkeuren'))
  await phone.getByLabel('Maximale afstand').fill('60')
  // Set after the form is filled and before it is saved, so that the answer is still on its way
  // when the list opens and 15 is typed.
  await app.control('delay', { delay: 1500 })
  await press(phone, 'Voorkeuren opslaan')
  await phone.getByRole('link', { name: 'Zoek werk' }).click()
  const distance = phone.getByLabel(/^Hoe ver van/)
  await distance.fill('15')
  await phone.getByText('Opgeslagen!').waitFor()
  // Read only after the late save has been reported, as that is the moment at which the 60 could
  // have replaced the 15.
  expect(await distance.inputValue()).toBe('15')
  await app.control('delay', { delay: 0 })
})

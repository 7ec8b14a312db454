/*
 * Walks whole roads through the app in a browser, with a page of its own for each role, so that
 * what one role does has to reach the pages of the others. A shift is asked for or put in the
 * database, booked, worked, declared, approved, and then invoiced or paid out, with one helper for
 * each step. The helpers share the app and its first database, which they also read and change
 * directly. Their order counts: a shift has to be booked before workAndDeclare, and the day and
 * amounts that it returns are what the later steps look for.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { daysFrom } from '@/core/dates/days'
import { toApiDate } from '@/core/dates/parse'
import { encodeBookingSelection } from '@/core/routes/bookingSelection'
import { roundToCents } from '@/domain/rates/money'
import type { Shift } from '@/domain/records/shifts'
import { formatCurrency } from '@/ui/money'
import { setUpApp, signIn } from './app'
import { findPlainDay } from './plainDay'

const app = setUpApp()

/**
 * A name given as a string matches any part of a label, whatever its case, and the first match in
 * the page is clicked. Where a later button with the same name is meant, the locator has to be
 * written out.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click()

/**
 * The field has to match exactly, the option only in part: the typed text narrows the list and the
 * first option that contains it is taken.
 */
async function choose(page: Page, field: string, option: string) {
  await page.getByRole('combobox', { name: field, exact: true }).fill(option)
  await page.getByRole('option', { name: option }).first().click()
}

/**
 * The same text can also stand in a hidden element, so only visible ones count. It works as an
 * assertion: the wait fails the test when the text doesn't show in time.
 */
const isShown = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true }).first().waitFor()

async function open(name: string, path: string, options?: { phone: boolean }) {
  const page = await app.openPage(path, options)
  await signIn(page, name)
  // who leaves before the answer isn't signed in
  await page.getByLabel('Wachtwoord').waitFor({ state: 'detached' })
  return page
}

/** Leaves one worker and one client with nothing to do: whatever shows is of the road that is walked. */
function clearDesks() {
  const database = app.platform.databases[0]!
  for (const { id, status, worker_id } of database.all('shifts')) {
    // An open shift can show up for anyone, so all of those go. Of the booked ones only those of
    // worker 1 are in the way.
    if (status === 'Open' || (status === 'Booked' && worker_id === 1)) {
      database.update('shifts', id, { status: 'Cancelled' })
    }
  }
  // With a moment of approval and nobody left to give it, older declarations no longer wait for
  // the client, and approve finds only the hours of the shift that the test declares.
  const approved = { approved_at: database.now(), approval_required_from_user_type: null }
  for (const { id } of database.all('declarations')) database.update('declarations', id, approved)
  return database
}

/**
 * The caller gets the shift as it is stored, taken from the end of the table. That holds as long
 * as nothing else adds a shift between the request and the reading.
 */
async function requestShift(client: Page): Promise<Shift> {
  await press(client, 'Diensten aanvragen')
  await choose(client, 'Locatie', 'Afdeling West')
  await choose(client, 'Rol', 'Verzorgende IG')
  await press(client, 'Later')
  // A calendar also draws days of the months around it, which the selector leaves out. If more
  // than one month is drawn, the 17th of the last one is taken.
  await client.locator('div:not(.isOutsideView) > .number', { hasText: '17' }).last().click()
  // The button that opened the form has this name too, so press, which takes the first, would hit
  // the wrong one.
  await client.getByRole('button', { name: 'Diensten aanvragen' }).last().click()
  await isShown(client, 'Bedankt voor je aanvraag')
  return app.platform.databases[0]!.all('shifts').at(-1)!
}

/**
 * Starts from a page that lists the work on offer. The checkbox is asked for without first(), so a
 * second one on the page fails the test, and the button counts what is ticked.
 */
async function answer(worker: Page) {
  await worker.getByRole('link', { name: /Afdeling West/ }).click()
  await worker.getByRole('checkbox').click()
  await press(worker, 'Reageer op 1 dienst')
  await press(worker, 'Ja, ik reageer')
  await isShown(worker, 'Bedankt voor je reactie')
}

/**
 * Starts from a page with a link to the location. The first cell of the grid is taken without a
 * look at whose it is, so the test has to see to it that the right worker and shift come first.
 * The wait for the booking's address makes sure that the booking is there before the worker goes
 * on.
 */
async function bookWhoAnswered(staff: Page) {
  await staff
    .getByRole('link', { name: /Afdeling West/ })
    .first()
    .click()
  await staff.getByRole('grid', { name: 'Kandidaten en diensten' }).getByRole('gridcell').first().click()
  await press(staff, 'Boek selectie')
  await press(staff, /bevestigen$/)
  await staff.waitForURL('**/diensten/boeking/*')
}

/** The day comes and goes: seven hours of work, without a break. */
async function workAndDeclare(worker: Page, { id }: Shift) {
  const database = app.platform.databases[0]!
  const date = findPlainDay()
  // From 08:00 to 15:00 with no break is seven hours, the 7 by which both rates are multiplied
  // below. The same times name the row that chooseShift looks for, so these places change
  // together.
  const times = { starts_at: `${date} 08:00:00`, ends_at: `${date} 15:00:00`, hours_breaktime: 0 }
  await worker.getByRole('link', { name: 'Dashboard' }).click()
  // The booked shift is moved to another day in the database instead of waiting for its own. The
  // worker's page is already on the dashboard and isn't loaded again: the link to declare has to
  // appear by itself.
  database.update('shifts', id, { date, ...times })
  await worker.getByRole('link', { name: /^Uren .*declareren$/ }).click()
  await press(worker, /declareren$/i)
  // The click returns before the declaration is stored, so the status is polled. Only then are the
  // rates read.
  await expect.poll(() => database.find('shifts', id)?.status).toBe('Declared')
  const { worker_rate, client_rate } = database.find('shifts', id)!
  // The day is turned from 2031-03-10 into 10-03-2031, the way the date field takes it. The
  // amounts are rounded to cents and formatted as the pages show them, so they can be looked up as
  // text: a rate of 57.69 gives 403.83.
  return {
    firstDay: date.split('-').reverse().join('-'),
    pay: formatCurrency(roundToCents(worker_rate! * 7)),
    price: formatCurrency(roundToCents(client_rate! * 7)),
  }
}

/**
 * Loads the page anew, so it doesn't matter where the client was. The shift is found by its count
 * alone, which is why clearDesks has to have approved the older declarations.
 */
async function approve(client: Page) {
  await client.goto(app.address('/uren/goedkeuren'))
  await client.getByText('1 dienst').click()
  await press(client, /goedkeuren$/)
  await isShown(client, 'De uren zijn verwerkt')
}

/** Of all work that waits for a batch, only that of one day. */
async function chooseShift(staff: Page, firstDay: string) {
  const input = staff.getByRole('combobox', { name: 'Vanaf' })
  await input.fill(firstDay)
  await input.press('Enter')
  await press(staff, 'Diensten zelf kiezen')
  const shifts = staff.getByRole('table').first()
  // The first click clears the whole selection and the second ticks the one row. The callers then
  // press a button that says "1 dienst", which isn't there if more or fewer are left ticked.
  await shifts.getByRole('checkbox', { name: 'Alles selecteren' }).click()
  await shifts.getByRole('row', { name: '08:00 - 15:00' }).getByRole('checkbox').click()
}

/** Makes the invoice for one shift, and looks at what it asks for. */
async function invoice(staff: Page, firstDay: string, price: string) {
  await staff.goto(app.address('/administratie/factuur-batches/start'))
  await staff.getByRole('radio', { name: 'Facturen van het platform' }).click()
  await choose(staff, 'Klanten', 'Zorgcentrum De Linde')
  await staff.keyboard.press('Escape')
  await chooseShift(staff, firstDay)
  await press(staff, '1 dienst factureren')
  // The number is given out when the invoice is made, so the link is found by its prefix.
  await staff.getByRole('link', { name: /^Factuur F-/ }).click()
  await isShown(staff, `${price} excl. btw`)
}

/**
 * Follows the same steps as invoice, but for a worker and a payout method. An address that ends in
 * digits is that of the payout just made, and the page stays there for the caller to look for the
 * pay.
 */
async function payOut(staff: Page, worker: string, firstDay: string) {
  await staff.goto(app.address('/administratie/uitbetalingen/start'))
  await choose(staff, 'Uitbetalingsmethode', 'Loonadministratie')
  await choose(staff, 'Kandidaten', worker)
  await staff.keyboard.press('Escape')
  await chooseShift(staff, firstDay)
  await press(staff, '1 dienst uitbetalen')
  await staff.waitForURL(/uitbetalingen\/\d+$/)
  await isShown(staff, 'Klaar')
}

// The three pages stay open together, and each is used again after another role has acted. The
// formatted pay and price come from the stored rates once, and are then looked for on the pages of
// the client, the staff and the worker.
test('what a client asks for is booked, worked, approved, invoiced and paid, to the same cent everywhere', async () => {
  clearDesks()
  const client = await open('klant', '/aanvragen')
  const shift = await requestShift(client)
  const worker = await open('werker', '/zoek-werk', { phone: true })
  await answer(worker)
  const staff = await open('staff', '/dashboard')
  await bookWhoAnswered(staff)
  const { firstDay, pay, price } = await workAndDeclare(worker, shift)
  await approve(client)

  await invoice(staff, firstDay, price)
  await client.getByRole('link', { name: 'Facturen' }).click()
  await isShown(client, price)

  await payOut(staff, 'Daan Vermeulen', firstDay)
  await isShown(staff, pay)
  // The day is skipped and the rest turned round: 10-03-2031 asks for maand=2031-03.
  const [, month, year] = firstDay.split('-')
  await worker.goto(app.address(`/uren/gedeclareerde-shifts?maand=${year}-${month}`))
  // Scrolling to the text is also the check: it fails when the amount is missing, and when it
  // stands there more than once.
  await worker.getByText(pay).scrollIntoViewIfNeeded()
})

test('what was agreed for a placement is what is booked, worked and invoiced', async () => {
  const database = clearDesks()
  // An existing shift of this worker and client serves as the pattern. Its id and timestamps are
  // left out, because the copy is a record of its own.
  const { id, created_at, updated_at, ...worked } = database
    .all('shifts')
    .find(({ worker_id, client_id }) => worker_id === 1 && client_id === 1)!
  const role = database.find('roles', worked.role_id)!.title.nl!
  const date = daysFrom(toApiDate(new Date()), 2)
  // The later values win over those of the pattern: the copy is open again and has no worker,
  // booking, placement or rate, so the rate can't come from the old shift. It is inserted after
  // clearDesks, which would have cancelled it.
  const shift = database.insert('shifts', {
    ...worked,
    ...{ date, starts_at: `${date} 08:00:00`, ends_at: `${date} 15:00:00`, number_of_workers: 1 },
    ...{ status: 'Open', worker_id: null, booking_id: null, placement_id: null, worker_rate: null },
  })
  const staff = await open('staff', '/administratie/plaatsingen/aanmaken?kandidaat=1&klant=1')
  await choose(staff, 'Rol', role)
  await choose(staff, 'Soort plaatsing', 'Uitzenden in loondienst')
  await staff.getByRole('radio', { name: 'Vast tarief' }).click()
  await staff.getByLabel('Gewoon uurtarief').fill('40')
  await press(staff, 'Plaatsing aanmaken')
  await staff.waitForURL(/plaatsingen\/\d+/)
  // saved once more it stays what was agreed
  await staff.getByRole('link', { name: 'Wijzigen', exact: true }).click()
  await press(staff, 'Plaatsing opslaan')
  await isShown(staff, 'Gewerkte uren')

  // The choice of worker and shift travels in the address, so the booking form opens without the
  // grid that bookWhoAnswered goes through.
  const selection = encodeBookingSelection({ all: [{ workerId: 1, shiftId: shift.id }] })
  await staff.goto(app.address(`/diensten/boeken/${selection}`))
  const rate = (name: string) => staff.getByRole('textbox', { name }).inputValue()
  await staff.getByRole('textbox', { name: 'Klanttarief' }).waitFor()
  expect([await rate('Kandidaattarief'), await rate('Klanttarief')]).toEqual(['40,00', '57,69'])
  await press(staff, /bevestigen$/)
  await staff.waitForURL('**/diensten/boeking/*')
  const worker = await open('werker', '/dashboard', { phone: true })
  const { firstDay, pay, price } = await workAndDeclare(worker, shift)
  // Seven hours at the agreed 40.00 is 280.00, and seven at 57.69 is 403.83. These are written out
  // here, because workAndDeclare only multiplies whatever rates were stored.
  expect([pay, price]).toEqual([280, 403.83].map((amount) => formatCurrency(amount)))
  await approve(await open('klant', '/uren/goedkeuren'))
  await invoice(staff, firstDay, price)
})

test('who signs up on a phone is let in, finds work, and is paid for the first shift', async () => {
  clearDesks()
  const email = 'noor@nieuw.example'
  const worker = await app.openPage('/inschrijven/aan-de-slag', { phone: true })
  await worker.getByLabel('Voornaam').fill('Noor')
  await worker.getByLabel('Achternaam').fill('Bakker')
  await worker.getByLabel('E-mailadres').fill(email)
  await worker.getByLabel('Wachtwoord').fill('zonnebloem')
  await worker.getByText('Ik ga akkoord').click()
  await press(worker, 'Inschrijven')
  // The address shows once the form has been accepted. The mails are fetched just once after this,
  // without polling, so this wait has to come first.
  await isShown(worker, email)
  const { mails } = (await app.control('mails')) as { mails: { to: string; link?: string }[] }
  // The link is taken from the latest mail to this address, as others may have been sent to other
  // people.
  await worker.goto(app.address(mails.findLast(({ to }) => to === email)?.link))
  await worker.getByLabel('Geboortedatum').fill('1998-04-12')
  await worker.getByLabel('Geslacht').click()
  await worker.getByRole('option', { name: 'Vrouw' }).click()
  await worker.getByLabel('Postcode').fill('3531AB')
  await worker.getByLabel('Huisnummer').fill('12')
  // The town is never typed: it shows once the postcode and house number have been looked up.
  await isShown(worker, 'Utrecht')
  await worker.getByRole('textbox', { name: 'Telefoonnummer' }).fill('0612345678')
  await worker.getByLabel('Beroepen').click()
  await worker.getByRole('option', { name: 'Verzorgende IG' }).click()
  await worker.keyboard.press('Escape')
  await worker.getByLabel('Kledingmaat').click()
  // A name of one letter would otherwise match any option with an m in it.
  await worker.getByRole('option', { name: 'M', exact: true }).click()
  await press(worker, 'Verder')
  await worker.getByRole('heading', { name: 'Je documenten' }).waitFor()
  const card = { name: 'id.png', mimeType: 'image/png', buffer: Buffer.from('card') }
  await worker.locator('input[type=file]').first().setInputFiles(card)
  await worker.getByLabel('Geldig tot en met').fill('2033-01-01')
  await isShown(worker, 'id.png')
  await press(worker, 'Verder')
  await press(worker, 'Naar de app')
  // Signing up is over when the address has left that part of the app. The same page is used again
  // further on, still signed in.
  await worker.waitForURL(({ pathname }) => !pathname.startsWith('/inschrijven'))

  const staff = await open('staff', '/kandidaten/nieuwe-inschrijvingen')
  await staff.getByPlaceholder('Zoeken in deze lijst').fill('Noor Bakker')
  await staff.getByText('Noor Bakker').first().click()
  await press(staff, 'Noor Bakker goedkeuren')
  await isShown(staff, 'De kandidaat is goedgekeurd')
  await staff.getByRole('link', { name: 'Tarieven' }).click()
  await press(staff, 'Kandidaattarief afspreken')
  // payOut chooses the same payout method, so the two have to stay alike. At 19.50 an hour, the
  // seven hours come to 136.50.
  await staff.getByRole('radio', { name: 'Loonadministratie' }).click()
  await staff.getByRole('radio', { name: 'Vast tarief' }).click()
  await staff.getByLabel('Gewoon uurtarief').fill('19,50')
  await press(staff, 'Opslaan')
  await isShown(staff, '€ 19,50')

  const client = await open('klant', '/aanvragen')
  const shift = await requestShift(client)
  // The worker's page was last used before the shift existed, so it goes to the list of work
  // first, where answer starts. The staff page likewise returns to the dashboard for
  // bookWhoAnswered.
  await worker.getByRole('navigation', { name: 'Snel naar' }).getByRole('link', { name: 'Zoek werk' }).click()
  await answer(worker)
  await staff.getByRole('link', { name: 'Dashboard' }).click()
  await bookWhoAnswered(staff)
  const { firstDay, pay } = await workAndDeclare(worker, shift)
  await approve(client)
  await payOut(staff, 'Noor Bakker', firstDay)
  await isShown(staff, pay)
})

test('the shifts of a new client come from a spreadsheet, are planned, and show to colleagues at once', async () => {
  const staff = await open('staff', '/klanten')
  await press(staff, 'Nieuwe klant')
  await staff.getByLabel('Naam').first().fill('Brouwerij De Kade')
  await staff.getByLabel('Postcode').fill('3531AB')
  await staff.getByLabel('Huisnummer').fill('12')
  await isShown(staff, 'Utrecht')
  await press(staff, 'Klant inschrijven')
  await staff.getByRole('heading', { name: 'Klant: Brouwerij De Kade' }).waitFor()

  await staff.goto(app.address('/diensten/importeren'))
  // The last three columns hold words of the spreadsheet itself. The import asks once for each
  // different word what it stands for, in a field named after that word, so two rows need three
  // answers. The heading isn't counted as a row.
  const rows = [
    'Datum;Begintijd;Eindtijd;Rol;Locatie;Flowconfiguratie',
    '10-03-2031;09:00;17:30;ig;kade;zorg',
    '11-03-2031;09:00;17:30;ig;kade;zorg',
  ]
  await staff.locator('input[type=file]').setInputFiles({
    name: 'rooster.csv',
    mimeType: 'text/csv',
    buffer: Buffer.from(rows.join('\r\n')),
  })
  await choose(staff, 'ig', 'Verzorgende IG')
  await choose(staff, 'kade', 'Brouwerij De Kade')
  await choose(staff, 'zorg', 'Standaard')
  await press(staff, 'Verder')
  await press(staff, '2 rijen importeren')
  await staff.waitForURL(/planning/)

  // The colleague opens the same path and query, and so the same planning. Both then show the
  // other workers as well, or the cell could be missing on one of the boards.
  const colleague = await open('beheer', new URL(staff.url()).pathname + new URL(staff.url()).search)
  for (const page of [staff, colleague]) await page.getByText('Anderen met de rol').click()
  const cell = staff.getByRole('gridcell').first()
  const name = (await cell.getAttribute('aria-label')) ?? ''
  await cell.click()
  await press(staff, 'Zet in concept')
  // Being selected is part of what is looked for, so the wait ends only when the choice of the one
  // reaches the page of the other, without a reload.
  const sameCell = colleague.getByRole('gridcell', { name, selected: true })
  await sameCell.waitFor()
  await press(staff, 'Boek selectie')
  await press(staff, /bevestigen$/)
  await staff.waitForURL('**/diensten/boeking/*')
  // what is booked leaves the board
  await sameCell.waitFor({ state: 'detached' })
})

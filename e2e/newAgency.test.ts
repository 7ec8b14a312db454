/*
 * Takes an empty agency through the browser to an invoice: installation, role, pay components,
 * client, candidate, booking, declaration and billing. Each step uses what earlier ones saved, so
 * their order can't be changed freely. Some steps are begun too early on purpose, to see that the
 * app leads to what is missing and back. The database is touched directly just to move the shift
 * into the past and to read the invoice.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { daysFrom } from '@/core/dates/days'
import { toApiDate } from '@/core/dates/parse'
import { setUpApp } from './app'

const app = setUpApp({ scale: 0.2 })

/**
 * Pages opened earlier stay in the document, so the last button of that name is taken to reach the
 * newest page.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().click()

/**
 * Typing narrows the list, and the first match is taken. The field's name is matched exactly, the
 * option's name only in part.
 */
async function choose(page: Page, field: string, option: string) {
  await page.getByRole('combobox', { name: field, exact: true }).fill(option)
  await page.getByRole('listbox').getByRole('option', { name: option }).first().click()
}

/**
 * Fields are filled one by one in the order of the object. The exact match keeps Naam from also
 * finding Achternaam or Bedrijfsnaam. Password fields have no textbox role, which is why they are
 * filled by label elsewhere.
 */
async function fill(page: Page, values: Record<string, string>) {
  for (const [field, value] of Object.entries(values)) {
    await page.getByRole('textbox', { name: field, exact: true }).fill(value)
  }
}

/** Pages that were open before stay in the document, out of sight. */
const isShown = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).filter({ visible: true }).first().waitFor()

test('an agency is set up from nothing to its first invoice, in the order in which one thinks of things', async () => {
  const page = await (await app.openDevice()).newPage()
  // The same server tells agencies apart by host name, so only the first part of the address is
  // swapped.
  const address = (path: string) => app.address(path).replace('vlot.', 'nieuw.')
  const database = app.platform.databases[2]!
  // The pattern has to match the whole address, so the form's own one, ending in /nieuw, doesn't
  // count. Once this returns the setting is saved, and the next step can rely on it.
  async function addSetting(path: string, enter: () => Promise<unknown>) {
    await page.goto(address(`/instellingen/${path}/nieuw`))
    await enter()
    await press(page, 'Opslaan')
    await page.waitForURL(`**/instellingen/${path}`)
  }

  await page.goto(address('/?installeren=demo-installatie'))
  await press(page, 'Start installatie')
  await fill(page, { Voornaam: 'Noor', Achternaam: 'Jansen' })
  await page.getByLabel('Wachtwoord').fill('acht tekens')
  await press(page, 'Ga verder')
  await page.getByText('Basis instellingen').waitFor()
  await press(page, 'Ga verder')
  await page.getByRole('button', { name: /^menu.*Noor Jansen/i }).waitFor()

  // whoever begins with a shift is led to what it needs, and back
  await page.goto(address('/diensten/aanmaken'))
  await page.getByRole('button', { name: 'Nieuwe klant' }).waitFor()
  await press(page, 'Rol toevoegen')
  await page.waitForURL('**/instellingen/rollen/nieuw')
  await fill(page, { 'Titel (Nederlands)': 'Barista' })
  await press(page, 'Opslaan')
  await page.waitForURL('**/instellingen/rollen')
  await page.getByRole('tab', { name: 'Diensten aanmaken' }).click()
  await choose(page, 'Rol', 'Barista')

  // what it adds up isn't there yet
  await addSetting('margeberekeningen', () => fill(page, { Titel: 'Marge' }))
  // Each component is titled after its kind, so that the switch for the percentage can be found by
  // that name below.
  for (const kind of ['Basisuurloon', 'Toeslag op het uurtarief', 'Bemiddeling (percentage)']) {
    await addSetting('kostencomponenten', async () => {
      await fill(page, { Titel: kind })
      await choose(page, 'Soort', kind)
    })
  }
  await page.goto(address('/instellingen/margeberekeningen/1'))
  await page.getByRole('switch', { name: 'Bemiddeling (percentage)' }).click()
  // A fifth of the hourly rate of 19.99 is 3.998, or 4.00 when rounded. Nine hours of 23.99 make
  // the 215.91 of the invoice; a fifth taken of the whole sum would have given 215.89.
  await fill(page, { Percentage: '20' })
  await press(page, 'Opslaan')
  await page.waitForURL('**/instellingen/margeberekeningen')
  await addSetting('uitbetalingsmethodes', async () => {
    await fill(page, { Titel: 'Loonadministratie' })
    await choose(page, 'Arbeidsrelatie', 'In loondienst')
    await choose(page, 'Koppeling', 'Spreadsheet')
  })
  await addSetting('flow-configuratie', () => fill(page, { Omschrijving: 'Standaard' }))

  await page.goto(address('/klanten/inschrijven'))
  await fill(page, { Naam: 'Café De Hoek', Postcode: '3531AB', Huisnummer: '12' })
  // The street was never typed: it follows from the postcode and house number. Sending the form
  // before it shows would send an incomplete address.
  await isShown(page, 'Kanaalstraat')
  await press(page, 'Klant inschrijven')
  await page.getByRole('heading', { name: 'Klant: Café De Hoek' }).waitFor()

  await page.goto(address('/kandidaten/inschrijven'))
  await fill(page, { Voornaam: 'Milan', Achternaam: 'de Wit', 'E-mailadres': 'milan@nieuw.example' })
  await page.getByLabel('Wachtwoord').fill('acht tekens')
  await page.getByRole('combobox', { name: 'Geboortedatum' }).fill('03-04-1995')
  await choose(page, 'Geslacht', 'Man')
  await fill(page, { Postcode: '3531AB', Huisnummer: '14' })
  await isShown(page, 'Kanaalstraat')
  await press(page, 'Kandidaat inschrijven')
  await page.getByRole('heading', { name: 'Kandidaat: Milan de Wit' }).waitFor()

  await page.goto(address('/diensten/aanmaken'))
  await choose(page, 'Locatie', 'Café De Hoek')
  await choose(page, 'Rol', 'Barista')
  await press(page, 'Later')
  // Days of a neighbouring month shown in the same calendar are left out, or one number could mean
  // two dates.
  await page.locator('div:not(.isOutsideView) > .number', { hasText: '17' }).last().click()
  await press(page, 'Diensten aanmaken')
  await page.getByText('Anderen met de rol').click()
  // With neither first nor last, this click fails unless there is exactly one cell: one shift
  // beside one candidate.
  await page.getByRole('gridcell').click()
  await press(page, 'Boek selectie')

  // each refusal leads to what is missing
  await page.waitForURL('**/diensten/boeken/*')
  // Kept because the booking is interrupted to add a placement type, and has to be taken up again
  // at this address.
  const review = page.url()
  await press(page, 'Bekijk de tarieven van Milan')
  await press(page, 'Kandidaattarief afspreken')
  await fill(page, { Uurtarief: '19,99' })
  await press(page, 'Opslaan')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // The mark lives in this document alone, so it would be gone after a reload.
  await page.evaluate(() => document.body.setAttribute('data-same-visit', ''))
  await page.getByRole('tab', { name: 'Kandidaten boeken' }).click()
  await press(page, 'Verversen')
  await page.getByRole('button', { name: 'Bekijk de plaatsingstypes' }).waitFor()
  // a reload would have emptied the forms in the other tabs
  expect(await page.locator('body[data-same-visit]').count()).toBe(1)
  // This loads a new page and loses the mark, so it has to come after the check.
  await addSetting('plaatingstypes', async () => {
    await fill(page, { Titel: 'Uitzenden' })
    await choose(page, 'Arbeidsrelatie', 'In loondienst')
  })
  await page.goto(review)
  await press(page, /bevestigen$/)
  await page.waitForURL('**/diensten/boeking/*')

  // the day comes, and goes
  const date = daysFrom(toApiDate(new Date()), -2)
  // A shift can't be declared before it is worked, so it is moved to two days ago. From 08:00 to
  // 17:00 without a break gives the nine hours that are invoiced.
  const worked = { date, starts_at: `${date} 08:00:00`, ends_at: `${date} 17:00:00` }
  database.update('shifts', 1, worked)
  await page.goto(address('/kandidaten/1/shifts-declararen'))
  // Approving at once spares a separate step before the shift can be invoiced.
  await page.getByRole('switch', { name: 'Meteen goedkeuren' }).click()
  await press(page, 'Declareren')
  await page.waitForURL('**/gedeclareerde-shifts')

  // only then does one think of how to invoice them
  await page.goto(address('/administratie/factuur-batches/start'))
  await isShown(page, '1 gewerkte dienst past bij geen enkele facturatiemethode')
  await addSetting('facturatiemethodes', async () => {
    await fill(page, { Titel: 'Facturen' })
    await choose(page, 'Koppeling', 'Dovrania')
    await fill(page, { Bedrijfsnaam: 'Nieuw', Adres: 'Biltstraat 1, Utrecht', IBAN: 'NL91ABNA0417164300' })
    await fill(page, { 'Btw-nummer': 'NL001234567B01', 'KvK-nummer': '12345678' })
  })
  await page.goto(address('/administratie/factuur-batches/start'))
  await press(page, '1 dienst factureren')
  // Waiting for the link makes sure the invoice exists before the database is read. VAT of 21%
  // over 215.91 is 45.3411, so 45.34, and together they make 261.25.
  await page.getByRole('link', { name: /^Factuur 2/ }).waitFor()
  // nine hours of € 19.99 and a fifth of it, with VAT over all of it
  expect(database.all('invoices')).toMatchObject([
    { total_amount: 215.91, vat_amount: 45.34, total_amount_including_vat: 261.25 },
  ])
})

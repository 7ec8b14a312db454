/*
 * Works through the client pages at a desk: making a client with what belongs to it, merging one
 * that signed itself up, and reaching the save button in a low window. The steps of the long test
 * build on each other, since the favourites, the invoice preference and the second location are
 * added to the client made at its start. What the pages show is checked beside the records of the
 * platform.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp } from './app'

const app = setUpApp()

const database = () => app.platform.databases[0]!

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const open = (page: Page, name: string) => page.getByRole('link', { name, exact: true }).click()
/**
 * The same text may also stand in a hidden element, and waiting for that one would run out of
 * time, so hidden ones are filtered out before `first()`.
 */
const told = (page: Page, text: string) => page.getByText(text).filter({ visible: true }).first().waitFor()

test('a client is made with an address that was looked up, and gets favourites, an invoice preference and a second location', async () => {
  const page = await app.openDesk('/klanten')
  await press(page, 'Nieuwe klant')
  await page.getByLabel('Naam').first().fill('Brouwerij De Kade')

  // the address service is away for a while: what was typed stays, and can be sent again
  await page.route('**/locatieserver/**', (route) => route.abort())
  await page.getByLabel('Postcode').fill('3531AB')
  await page.getByLabel('Huisnummer').fill('12')
  const retry = page.getByRole('button', { name: 'Probeer opnieuw' })
  await retry.waitFor()
  await press(page, 'Klant inschrijven')
  // The field puts the space in itself: "3531AB" was typed.
  expect(await page.getByLabel('Postcode').inputValue()).toBe('3531 AB')
  expect(await page.getByLabel('Naam').first().inputValue()).toBe('Brouwerij De Kade')
  await page.unroute('**/locatieserver/**')
  await retry.click()
  // The city was never typed, so it must come from the address service.
  await told(page, 'Utrecht')
  await press(page, 'Klant inschrijven')

  await page.getByRole('heading', { name: 'Klant: Brouwerij De Kade' }).waitFor()
  // The newest record comes last, which makes this the client that was just saved.
  const client = database().all('clients').at(-1)
  const location = database()
    .all('locations')
    .find(({ client_id }) => client_id === client?.id)
  expect(database().find('addresses', location?.address_id)).toMatchObject({
    house_number: 12,
    city: 'Utrecht',
  })

  await open(page, 'Favoriete kandidaten')
  await press(page, 'Favorieten toevoegen')
  const adding = page.getByRole('dialog')
  await adding.getByLabel('Kandidaten').fill('Daan')
  await page.getByRole('option', { name: 'Daan' }).first().click()
  // the menu stays open for more
  await page.keyboard.press('Escape')
  await adding.getByRole('button', { name: 'Favorieten toevoegen' }).click()
  await adding.waitFor({ state: 'detached' })
  // Both have to stand in one row: the name, and that the favourite holds for all locations, as
  // none was picked.
  await page.getByRole('row', { name: /Daan.*Alle locaties/ }).waitFor()

  await open(page, 'Facturen')
  const card = page.getByRole('region', { name: 'Factuurvoorkeuren van Brouwerij De Kade' }).first()
  await card.getByRole('button', { name: 'Factuurvoorkeur toevoegen' }).click()
  const preference = page.getByRole('dialog')
  await preference.getByLabel('Automatisch factureren').click()
  await page.getByRole('option', { name: 'Elke maand' }).click()
  await preference.getByRole('button', { name: 'Opslaan' }).click()
  await preference.waitFor({ state: 'detached' })
  await card.getByText('Alle diensten van Brouwerij De Kade').waitFor()
  await card.getByText('Elke maand').waitFor()

  await open(page, 'Locaties')
  await press(page, 'Locatie toevoegen')
  await page.getByRole('combobox', { name: 'Naam' }).fill('Terras aan de kade')
  await press(page, 'Locatie aanmaken')
  await page.getByRole('heading', { name: 'Locatie: Terras aan de kade' }).waitFor()
  expect(database().all('locations').at(-1)).toMatchObject({ client_id: client?.id })
})

test('a client that signed itself up turns out to be one that was there, and goes up in it', async () => {
  const page = await app.openDesk('/klanten/nieuwe-inschrijvingen')
  await page.getByText('Noor Dekker').click()
  await told(page, 'Wacht op goedkeuring')
  await press(page, 'Klanten samenvoegen')

  const plan = page.getByRole('dialog')
  await plan.getByText('Wordt contactpersoon van Keuken van Loon en kan meteen aan de slag').waitFor()
  await plan.getByText('Dit kun je niet terugdraaien.').waitFor()
  // A function, because the answer is wanted before and after the merge. The full name with "B.V."
  // tells the client that goes from the one that stays, whose heading reads without it.
  const isThere = () =>
    database()
      .all('clients')
      .some(({ name }) => name === 'Keuken van Loon B.V.')
  // Opening the plan must not have merged anything yet.
  expect(isThere()).toBe(true)
  await plan.getByRole('button', { name: 'Klanten samenvoegen' }).click()

  await page.getByRole('heading', { name: 'Klant: Keuken van Loon', exact: true }).waitFor()
  expect(isThere()).toBe(false)
})

test.each(['/klanten/1/wijzigen', '/klanten/locaties/2/wijzigen'])(
  'the form at %s scrolls to the button that saves it',
  async (path) => {
    const page = await app.openDesk(path)
    const save = page.getByRole('button', { name: 'Opslaan', exact: true })
    await save.waitFor()
    await page.setViewportSize({ width: 1280, height: 640 })
    // A wheel scrolls what lies under the pointer, so the pointer is first put over the page. The
    // window is 640 high, and a top edge above 620 means that the button has come into sight.
    await page.mouse.move(640, 240)
    await page.mouse.wheel(0, 10_000)
    await expect.poll(async () => (await save.boundingBox())?.y).toBeLessThan(620)
  },
)

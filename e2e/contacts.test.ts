/*
 * Plays out what people do with a client's contacts in browser pages, and compares the outcome
 * with the data behind them. Records are looked up by name or e-mail address in the app's first
 * database, since their ids go into the paths to open. One test carries a new login over to a
 * separate device; the other keeps two signed-in pages open and saves them in turn.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp({ scale: 0.2 })

async function openAs(name: string, path?: string, password?: string) {
  const page = await app.openPage(path)
  await signIn(page, name, password)
  return page
}

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()
const fill = (page: Page, field: string, text: string) => page.getByLabel(field, { exact: true }).fill(text)

async function choose(page: Page, field: string, option: string) {
  await page.getByRole('combobox', { name: field }).click()
  await page.getByRole('option', { name: option }).click()
}

const database = () => app.platform.databases[0]!

test('a new contact may edit at one of two locations, and sees only that one', async () => {
  const client = database()
    .all('clients')
    .find(({ name }) => name === 'Zorgcentrum De Linde')!
  const page = await openAs('staff', `/klanten/${client.id}/contactpersonen`)

  await press(page, 'Contactpersoon toevoegen')
  await fill(page, 'Voornaam', 'Nora')
  await fill(page, 'Achternaam', 'Bos')
  await fill(page, 'E-mailadres', 'nora@vlot.example')
  // This password has to be refused, or the wait for an invalid field runs out.
  await fill(page, 'Wachtwoord', 'kort')
  await page.getByRole('switch', { name: 'Afdeling West' }).click()
  await press(page, 'Contactpersoon toevoegen')
  // a refused form keeps what was typed
  await page.locator('[aria-invalid]').waitFor()
  await fill(page, 'Wachtwoord', 'geheim-genoeg')
  await press(page, 'Contactpersoon toevoegen')
  await page.getByText('De contactpersoon is toegevoegd').waitFor()
  await page.getByText('nora@vlot.example').waitFor()

  const device = await app.openDevice()
  const portal = await device.newPage()
  // Listening starts before the page opens, because an answer that came earlier would be missed.
  // Failed answers are passed over, so this settles on the first sync that succeeded.
  const synced = portal.waitForResponse((response) => /\/sync\b/.test(response.url()) && response.ok())
  await portal.goto(app.address())
  await signIn(portal, 'nora', 'geheim-genoeg')
  const { locations } = (await (await synced).json()).resources
  expect(locations.map(({ name }: { name: string }) => name)).toEqual(['Afdeling West'])
})

test('two colleagues change the roles of one contact at a time: both changes stand', async () => {
  const person = database()
    .all('users')
    .find(({ email }) => email === 'klant@vlot.example')
  const contact = database()
    .all('clientContacts')
    .find(({ user_id }) => user_id === person?.id)!
  // Reads the roles anew at each call. Locations without an entry drop out, and each pair starts
  // with whether it is Afdeling West: with ['View'] there it gives [true, ['View']].
  const readRoles = () => {
    const roles = database().find('clientContacts', contact.id)?.location_roles ?? {}
    return database()
      .all('locations')
      .filter(({ id }) => roles[id])
      .map(({ id, name }) => [name === 'Afdeling West', roles[id]])
  }
  const contactsPath = `/klanten/${contact.client_id}/contactpersonen`
  const [one, other] = await Promise.all([
    openAs('staff', `${contactsPath}/${contact.id}?sectie=rechten`),
    openAs('beheer', `${contactsPath}?view=rollen`),
  ])
  await one.getByRole('radio', { name: 'Per locatie' }).click({ force: true })
  await choose(one, 'Toegang: Afdeling West', 'Meekijken')

  await press(other, 'Karin Hofman, Zorgcentrum De Linde')
  await other.getByRole('switch', { name: 'Keurt uren goed' }).click()
  await press(other, 'Opslaan')
  await other.getByText('De rechten zijn opgeslagen').waitFor()

  // the form takes it over at once
  await one.getByRole('row', { name: 'Zorgcentrum De Linde' }).getByText('Nee').waitFor()
  // This save comes after the colleague's, so sending the roles as they were first loaded would
  // put the old ones back.
  await press(one, 'Opslaan')
  await one.getByText('De contactpersoon is opgeslagen').waitFor()
  // Other locations may be there too, in any order, but the roles within a pair must match in
  // order.
  expect(readRoles()).toEqual(
    expect.arrayContaining([
      [true, ['View']],
      [false, ['View', 'Edit', 'PrimaryContact', 'FinancialContact']],
    ]),
  )
})

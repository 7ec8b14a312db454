/*
 * Follows workers through the staff's screens: finding one, reading their history, taking them out
 * of a pool, approving, signing up, changing and deleting them. The steps go through the browser,
 * while the test database is used to pick a fitting worker, to add a saved view and to check what
 * was really stored. The tests work on the same database, so they look records up instead of
 * relying on fixed ids.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getWorkerName } from '@/core/titles/personName'
import { setUpApp, signIn } from './app'

const app = setUpApp()

const database = () => app.platform.databases[0]!

/**
 * A string matches part of a button's name here, whatever its case, whereas `open` wants the whole
 * name of the link.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()
const open = (page: Page, name: string) => page.getByRole('link', { name, exact: true }).click()

async function findWorker(page: Page, name: string) {
  await page.getByPlaceholder('Zoeken in deze lijst').fill(name)
  // The search may leave more than one match, so the heading is awaited to be sure that the right
  // worker opened.
  await page.getByText(name).first().click()
  await page.getByRole('heading', { name: `Kandidaat: ${name}` }).waitFor()
}

test('the page of a worker tells where they have worked, who won’t have them, and which papers there are', async () => {
  const blacklists = database()
    .all('pools')
    .filter(({ pool_type }) => pool_type === 'Blacklist')
    .map(({ id }) => id)
  // Workers with at least one relationship. A `Set` drops the repeats of those who have several.
  const known = new Set(
    database()
      .all('relationships')
      .map(({ worker_id }) => worker_id),
  )
  // The worker needs both a blacklist and a relationship, or one of the two lists on the page
  // would be empty and there would be nothing to check.
  const membership = database()
    .all('poolMembers')
    .find(({ pool_id, worker_id }) => blacklists.includes(pool_id) && known.has(worker_id))!
  const worker = database().find('workers', membership.worker_id)!
  const name = getWorkerName({ ...worker, user: database().find('users', worker.user_id) })

  const page = await app.openDesk('/kandidaten')
  await findWorker(page, name)
  await open(page, 'Reputatie')
  const worked = database()
    .all('relationships')
    .filter(({ worker_id }) => worker_id === worker.id)
  const relationships = page.getByRole('region', { name: 'Relaties' })
  await relationships.getByRole('listitem').first().waitFor()
  // `count()` doesn't wait, which is why the first item is awaited above.
  expect(await relationships.getByRole('listitem').count()).toBe(worked.length)

  const pools = page.getByRole('region', { name: 'Pools' })
  const blacklist = pools.getByRole('listitem').filter({ hasText: 'Zwarte lijst' }).first()
  await blacklist.getByRole('button', { name: 'Uit deze pool halen' }).click()
  // The membership is removed after the click returns, so the database is polled until the record
  // is gone.
  await expect.poll(() => database().find('poolMembers', membership.id)).toBeUndefined()

  await open(page, 'Documenten')
  await page.getByRole('button', { name: 'Document toevoegen' }).waitFor()
  await page.getByText('Identiteitsbewijs').first().waitFor()
})

test('who is signing up gets in as soon as staff approve them', async () => {
  // The newcomer's page stays open during the approval and isn't reloaded, so it has to find out
  // by itself that it may leave the sign-up screens.
  const newcomer = await app.openPage('/', { phone: true })
  await signIn(newcomer, 'inschrijving')
  await newcomer.getByRole('heading', { name: 'Je documenten' }).waitFor()

  const page = await app.openDesk('/kandidaten/nieuwe-inschrijvingen')
  await findWorker(page, 'Yara Prins')
  await press(page, 'Yara Prins goedkeuren')
  await page.getByText('De kandidaat is goedgekeurd').waitFor()
  // The button has to go as well: the message alone doesn't show that the worker has left the
  // list.
  await page.getByRole('button', { name: 'Yara Prins goedkeuren' }).waitFor({ state: 'detached' })

  await newcomer.waitForURL(({ pathname }) => !pathname.startsWith('/inschrijven'))
  await newcomer.getByRole('button', { name: 'Meer', exact: true }).waitFor()
})

test('a worker is signed up by staff, changed and deleted', async () => {
  const page = await app.openDesk('/kandidaten')
  await press(page, 'Nieuwe kandidaat')
  await page.getByLabel('Voornaam').fill('Noor')
  await page.getByLabel('Achternaam').fill('Bakker')
  // An address that staff already use, to get the error on purpose. Afterwards only this field is
  // filled in again, so the form has to have kept the rest.
  await page.getByLabel('E-mailadres').fill('staff@vlot.example')
  await page.getByLabel('Wachtwoord').fill('zonnebloem')
  await page.getByLabel('Geboortedatum').fill('1998-04-12')
  await page.getByLabel('Geslacht').click()
  await page.getByRole('option', { name: 'Vrouw' }).click()
  await page.getByLabel('Postcode').fill('3531AB')
  await page.getByLabel('Huisnummer').fill('12')
  await press(page, 'Kandidaat inschrijven')
  await page.getByText('Dit e-mailadres is al in gebruik.').first().waitFor()
  await page.getByLabel('E-mailadres').fill('noor@vlot.example')
  await press(page, 'Kandidaat inschrijven')
  await page.getByRole('heading', { name: 'Kandidaat: Noor Bakker' }).waitFor()

  await open(page, 'Wijzigen')
  await page.getByLabel('Achternaam').fill('Bakker-Smit')
  await press(page, 'Gegevens opslaan')
  await page.getByRole('heading', { name: 'Kandidaat: Noor Bakker-Smit' }).waitFor()

  await open(page, 'Verwijderen')
  await press(page, 'Noor Bakker-Smit verwijderen')
  await page.getByText('Kandidaat verwijderd').waitFor()
  await page.waitForURL('**/kandidaten')
  // Looks among the users rather than the workers: deleting a worker has to take their account
  // along.
  expect(
    database()
      .all('users')
      .some(({ email }) => email === 'noor@vlot.example'),
  ).toBe(false)
})

test('on a small laptop a saved view with a long name can be changed', async () => {
  // Put straight into the database, because the test is about changing a view and not about making
  // one. Its id in the address opens the list with that view.
  const { id } = database().insert('views', {
    type: 'Worker',
    title: { nl: 'Verpleegkundigen regio Utrecht met auto' },
    is_private: false,
    filter: { q: [] },
    sort_order: 1,
  })
  const page = await app.openDesk(`/kandidaten?view=${id}`)
  // The size is set before the button is pressed, so a long title that pushed it out of reach
  // would make the click fail.
  await page.setViewportSize({ width: 1024, height: 768 })
  await press(page, 'Wijzigen')
  await page.getByPlaceholder('Geef de weergave een naam').first().waitFor()
})

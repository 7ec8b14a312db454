/*
 * Drives the staff's screens in a browser to check what a page shows while its data lags behind.
 * One test makes syncs fail around a save and follows the notice about old data until it goes; the
 * other edits in one window and watches a second window of the same browser context.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp()

async function openAsStaff(path: string) {
  const page = await app.openPage(path)
  await signIn(page, 'staff')
  return page
}

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
/**
 * Without `exact` part of a heading is enough, so "Vacature" also finds a longer one that contains
 * it.
 */
const heading = (page: Page, name: string) => page.getByRole('heading', { name })

test('a record that was just saved is waited for while syncs fail, and old records say that they are old', async () => {
  const page = await openAsStaff('/vacatures/aanmaken')
  await page.getByLabel('Titel').first().fill('Kok voor het weekend')
  await page.getByLabel('Klant', { exact: true }).fill('Zorgcentrum De Linde')
  await page.getByRole('option', { name: 'Zorgcentrum De Linde' }).first().click()
  // The failures are set up before the save, so that the syncs after it run into them.
  for (let count = 0; count < 4; count++) await app.control('fail_next', { status: 500, path: '/sync' })
  await press(page, 'Opslaan')
  await page.getByText('Opgeslagen!').waitFor()
  const notice = page.getByText('Deze gegevens zijn misschien verouderd.')
  await notice.waitFor()
  // `count()` doesn't wait, so this looks at the moment the notice has appeared.
  expect(await page.getByText('Deze pagina bestaat niet').count()).toBe(0)
  await heading(page, 'Vacature: Kok voor het weekend').waitFor()
  await notice.waitFor({ state: 'detached' })
})

test('what is saved in one window shows in the other windows of the user', async () => {
  const page = await openAsStaff('/vacatures/4/wijzigen')
  const title = page.getByLabel('Interne titel')
  await title.waitFor()
  const other = await page.context().newPage()
  await other.goto(app.address('/vacatures/4'))
  await heading(other, 'Vacature').first().waitFor()
  await title.fill('Avondploeg De Linde')
  await press(page, 'Opslaan')
  await heading(other, 'Avondploeg De Linde').waitFor()
})

/*
 * Checks the editor in which staff put together a signup form, and what others then see of it. The
 * first test changes all three steps, looks at them in the preview, saves once, and opens the form
 * as a visitor and as two people who had stopped halfway. The second has two colleagues change the
 * same form at the same time. Both work on forms that exist in the data, and read the saved record
 * to see what was kept.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp({ scale: 0.2 })

/** In the section that is open: the others lie above and below it. */
const press = (page: Page, name: string) =>
  page.locator(':not([inert] *)').and(page.getByRole('button', { name })).click()

async function choose(page: Page, field: string, option: string) {
  // Typing narrows the list down, so the option can be clicked without scrolling to it.
  await page.getByRole('combobox', { name: field }).fill(option)
  await page.getByRole('option', { name: option }).click()
}

/** Someone who stopped halfway signing up, at the step that comes next. */
async function goOnSigningUp(name: string) {
  // The start page is enough: someone who hasn't finished signing up is led to the step where they
  // stopped.
  const page = await app.openPage('/', { phone: true })
  await signIn(page, name)
  return page
}

/** Whether one text stands above the other. */
async function areInOrder(page: Page, first: string, second: string) {
  const text = await page.locator('body').innerText()
  // A text that is missing has index -1, which would count as standing above everything, hence the
  // check on the first one. If the second is missing the comparison fails by itself, since no
  // index is below -1.
  return text.includes(first) && text.indexOf(first) < text.indexOf(second)
}

test('staff change what a signup asks, try it, and visitors on a phone meet it', async () => {
  const page = await app.openPage('/instellingen/inschrijfformulieren/1')
  await signIn(page, 'beheer')
  // who looks at the other kind of signup and returns keeps the contract
  for (const kind of ['Klant', 'Kandidaat']) await page.getByRole('radio', { name: kind }).click()
  await press(page, 'Verder naar 1. Account')
  await page.getByLabel('Titel (Nederlands)').first().fill('Werk waar je blij van wordt')
  // Nothing has been saved yet, so the preview has to show what stands in the form at this moment.
  await press(page, 'Voorbeeld')
  await page.getByRole('heading', { name: 'Werk waar je blij van wordt' }).waitFor()

  await press(page, 'Verder naar 2. Gegevens')
  // the size comes after the new field
  await page.getByRole('row', { name: 'Kledingmaat' }).getByRole('button').click()
  // The clothing size was just removed from its row and is added again after the new field, so the
  // order becomes experience first and size second. The signup page is checked for that same order
  // below.
  await choose(page, 'Veld toevoegen', 'Jaren ervaring')
  await choose(page, 'Veld toevoegen', 'Kledingmaat')
  await press(page, 'Verder naar 3. Documenten')
  await choose(page, 'Document toevoegen', 'Verklaring omtrent gedrag')
  await press(page, 'Voorbeeld')
  await page.getByRole('heading', { name: 'Verklaring omtrent gedrag' }).waitFor()
  // only staff are asked this
  expect(await page.getByText('Dit document is gecontroleerd').count()).toBe(0)
  await press(page, 'Opslaan')
  await page.waitForURL('**/instellingen/inschrijfformulieren')
  // Switching to 'Klant' and back may not have emptied the contract type, which isn't touched
  // anywhere else in this test.
  expect(app.platform.databases[0]?.find('signupFlows', 1)?.contract_type_id).toBe(1)

  const visitor = await app.openPage('/inschrijven/aan-de-slag', { phone: true })
  await visitor.getByRole('heading', { name: 'Werk waar je blij van wordt' }).waitFor()
  // A visitor sees only the first step, so accounts that had stopped at the second and third step
  // are used to see the changes there.
  const atDetails = await goOnSigningUp('inschrijving-gegevens')
  await atDetails.getByLabel('Jaren ervaring').waitFor()
  expect(await areInOrder(atDetails, 'Jaren ervaring', 'Kledingmaat')).toBe(true)
  const atDocuments = await goOnSigningUp('inschrijving')
  await atDocuments.getByRole('heading', { name: 'Verklaring omtrent gedrag' }).waitFor()
})

test('a form that is open doesn’t undo what a colleague saves', async () => {
  const openFlow = async (name: string) => {
    const page = await app.openPage('/instellingen/inschrijfformulieren/2')
    await signIn(page, name)
    return { page, address: page.getByLabel('Adres', { exact: true }) }
  }
  const own = await openFlow('beheer')
  // This title isn't saved yet when the colleague saves the address, so the form has to take in
  // the new address without losing the title.
  await own.page.getByLabel('Titel', { exact: true }).fill('Nieuwe klanten')
  const other = await openFlow('staff')
  await other.address.fill('voor-bedrijven')
  await press(other.page, 'Opslaan')
  await expect.poll(() => own.address.inputValue()).toBe('voor-bedrijven')
  // Saves after the colleague did. If the form still held the old address, this would write it
  // back over 'voor-bedrijven'.
  await press(own.page, 'Opslaan')
  await own.page.waitForURL('**/instellingen/inschrijfformulieren')
  expect(app.platform.databases[0]?.find('signupFlows', 2)).toMatchObject({
    title: 'Nieuwe klanten',
    slug: 'voor-bedrijven',
  })
})

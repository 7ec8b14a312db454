/*
 * Builds a report configuration in the settings, downloads it as a spreadsheet and compares each
 * row with what the database holds. It then downloads again with an extra condition, which must
 * narrow that one download without changing the saved report. The expected rows are made by
 * rowsOf, in the order of the columns ticked in the form.
 */
import { readFile } from 'node:fs/promises'
import { readXlsx } from 'hucre/xlsx'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp()

/**
 * The exact group name matters, as the same column name can occur under several joined tables.
 */
async function tick(page: Page, group: string, ...names: string[]) {
  for (const name of names) {
    await page
      .getByRole('group', { name: group, exact: true })
      .getByText(name, { exact: true })
      .first()
      .click()
  }
}

async function choose(page: Page, field: string, text: string) {
  await page.getByRole('combobox', { name: field, exact: true }).fill(text)
  await page.getByRole('option').first().click()
}

async function download(page: Page) {
  // The wait starts together with the click; begun afterwards, it could miss a quick download.
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: 'Rapport downloaden' }).click(),
  ])
  const { sheets } = await readXlsx(await readFile(await file.path()))
  return { name: file.suggestedFilename(), rows: sheets[0]?.rows ?? [] }
}

test('a report is put together in the settings, and made with another filter', async () => {
  const database = app.platform.databases[0]!
  const declared = database.all('shifts').filter(({ status }) => status === 'Declared')
  const client = database.find('clients', declared[0]?.client_id)!
  // Follows the same joins as the report: from shift to client, and from shift through worker to
  // user.
  const rowsOf = (shifts: typeof declared) =>
    shifts.map((shift) => {
      const user = database.find('users', database.find('workers', shift.worker_id)?.user_id)
      const clientName = database.find('clients', shift.client_id)?.name
      return [shift.id, shift.client_rate, clientName, user?.last_name]
    })
  const headers = ['#', 'Klanttarief', 'Klant > Naam', 'Kandidaat > Gebruiker > Achternaam']

  const page = await app.openPage('/instellingen/rapport-configuraties/nieuw')
  await signIn(page, 'beheer')
  await page.getByLabel('Titel').fill('Überuren per week Q1')
  await choose(page, 'Basis', 'Diensten')
  const joins = page.getByRole('group', { name: 'Gekoppelde gegevens' })
  await joins
    .getByText(/^Klant$/)
    .first()
    .click()
  // The label consists of two texts, with or without space between them. The anchors keep longer
  // paths from matching.
  await joins
    .getByText(/^Kandidaat\s*Gebruiker$/)
    .first()
    .click()
  await tick(page, 'Basis', '#', 'Klanttarief')
  await tick(page, 'Klant', 'Naam')
  await tick(page, 'Kandidaat > Gebruiker', 'Achternaam')
  // Choosing a condition adds a field of that name, which the next line fills in.
  await choose(page, 'Voeg een voorwaarde toe', 'Status')
  await choose(page, 'Status', 'Gedeclareerd')
  await page.getByRole('button', { name: 'Opslaan' }).click()
  await page.getByText('Het rapport is toegevoegd').waitFor()

  await page.goto(app.address('/rapporten'))
  await page.getByRole('cell', { name: 'Überuren per week Q1' }).click()
  const all = await download(page)
  // The title becomes a file name: Ü turns into u, spaces into dashes, and Q1 is split into q-1.
  // Only the form of date and time is checked, since they differ per run.
  expect(all.name).toMatch(/^\d{8}_\d{6}-uberuren-per-week-q-1\.xlsx$/)
  // Rows are compared in order too, so the report has to keep the order of the database.
  expect(all.rows).toEqual([headers, ...rowsOf(declared)])

  await choose(page, 'Voeg een voorwaarde toe', 'Klant Naam')
  await page.getByRole('textbox', { name: 'Naam' }).fill(client.name)
  const some = await download(page)
  const ofClient = declared.filter(({ client_id }) => client_id === client.id)
  // If every declared shift were of this client, the next comparison would pass even with a filter
  // that does nothing.
  expect(ofClient.length).toBeLessThan(declared.length)
  expect(some.rows).toEqual([headers, ...rowsOf(ofClient)])
  // the report's own filter is back
  await page.getByRole('textbox', { name: 'Naam' }).waitFor({ state: 'detached' })
  await page.getByText('Gedeclareerd').waitFor()
})

/*
 * Works through the life of a job at the desk, from a refused form to deletion, then with two
 * planners in the same form, and last with a link to a view that is gone. What the pages say is
 * compared with the platform's database, which the tests share. The first test removes the job
 * that it made, and the second takes the first job in the list and deletes it at the end.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp } from './app'

const app = setUpApp({ scale: 0.2 })

/**
 * Reads the database on each call, so a check after a save sees the new state. Without an agency
 * the list is empty.
 */
const allJobs = () => app.platform.databases[0]?.all('jobs') ?? []

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()
/**
 * Exact, because a name otherwise matches on any part of a link's text.
 */
const open = (page: Page, name: string) => page.getByRole('link', { name, exact: true }).click()
const told = (page: Page, text: string) => page.getByText(text).waitFor()

async function choose(page: Page, field: string, option: string) {
  await page.getByLabel(field, { exact: true }).fill(option)
  await page.getByRole('option', { name: option }).first().click()
}

test('a job is made, changed, put away, taken back and deleted', async () => {
  const page = await app.openDesk('/vacatures')
  await press(page, 'Nieuwe vacature')

  const title = page.getByLabel('Titel').first()
  await title.fill('Kok')
  await choose(page, 'Klant', 'Zorgcentrum De Linde')
  await press(page, 'Opslaan')
  // a refused form keeps what was typed
  await page.locator('[aria-invalid]').waitFor()
  expect(await title.inputValue()).toBe('Kok')
  // The refusal also has to hold on the platform: no job with this title may have been stored.
  expect(allJobs().some((job) => job.title.nl === 'Kok')).toBe(false)

  await title.fill('Kok voor het weekend')
  // how workers will see it follows what is typed
  await page.getByRole('heading', { name: 'Kok voor het weekend' }).waitFor()
  await press(page, 'Opslaan')
  await page.getByRole('heading', { name: 'Vacature: Kok voor het weekend' }).waitFor()
  const preview = page.getByRole('region', { name: 'Zo ziet een kandidaat het' })
  await preview.getByText('Zorgcentrum De Linde').first().waitFor()
  // The database is searched by the title that was typed, and the address must then hold the id of
  // that very job.
  const job = allJobs().find(({ title }) => title.nl === 'Kok voor het weekend')
  expect(new URL(page.url()).pathname).toBe(`/vacatures/${job?.id}`)

  await open(page, 'Wijzigen')
  await page.getByLabel('Interne titel').fill('Kok De Linde')
  await press(page, 'Opslaan')
  await page.getByRole('heading', { name: 'Kok De Linde' }).waitFor()

  await open(page, 'Archiveren')
  await press(page, 'Archiveer')
  await told(page, 'De vacature is gearchiveerd')
  // the same page now takes it back
  await press(page, 'Zet terug')
  await told(page, 'De vacature is teruggezet')

  await open(page, 'Verwijderen')
  await press(page, /^Verwijder Kok/)
  await told(page, 'De vacature is verwijderd')
  await page.waitForURL('**/vacatures')
  expect(allJobs().some(({ id }) => id === job?.id)).toBe(false)
})

test('two planners change one job at a time: both changes stand, and a deleted job keeps what was typed', async () => {
  const [job] = allJobs()
  const readJob = () => allJobs().find(({ id }) => id === job?.id)
  const path = `/vacatures/${job?.id}/wijzigen`
  // Both forms are open before either planner types, so each starts from the same state of the
  // job.
  const [one, other] = await Promise.all([app.openDesk(path), app.openDesk(path, 'beheer')])
  const costCenter = one.getByLabel('Kostenplaats')
  await costCenter.fill('K-100')
  await other.getByLabel('Interne titel').fill('Van de ander')
  await press(other, 'Opslaan')
  await told(other, 'Opgeslagen')
  // Waits until the colleague's title has arrived in the form that is still open. Saving before
  // that could send the old title along and undo their change.
  await one.getByLabel('Interne titel').and(one.locator('[value="Van de ander"]')).waitFor()
  await press(one, 'Opslaan')
  await told(one, 'Opgeslagen')
  // The cost center was typed before the colleague saved, so it must have survived the update of
  // the form as well.
  expect(readJob()).toMatchObject({ internal_title: 'Van de ander', cost_center: 'K-100' })

  await open(one, 'Wijzigen')
  await costCenter.fill('K-200')
  // The colleague deletes the job while the other form is open with a change that isn't saved.
  await open(other, 'Verwijderen')
  await press(other, /^Verwijder /)
  await told(one, 'Dit is intussen verwijderd')
  // The text stays in its field after the notice, so that the planner can still copy it elsewhere.
  expect(await costCenter.inputValue()).toBe('K-200')
})

test('a link to a deleted view shows all jobs, and says so', async () => {
  const page = await app.openDesk('/vacatures?view=98765')
  await told(page, 'Deze weergave bestaat niet meer, of is alleen voor een collega.')
  await press(page, 'Begrepen')
  await page.getByText('Deze weergave bestaat niet meer').waitFor({ state: 'detached' })
  // The id has to leave the address too, or a reload would ask for the same view again.
  expect(page.url()).not.toContain('98765')
})

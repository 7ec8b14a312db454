/*
 * Goes through the settings pages as staff do, and checks in the database or in a reloaded form
 * what was saved. Two tables drive the plain cases: one lists pages where a record is made,
 * changed and deleted, the other pages of records that are only changed. The remaining tests each
 * cover a form or list with behaviour of its own. They all share one app and database, so records
 * that are made through a form are deleted again in the same test.
 */
import { wordType, writeWordFile } from '@platform/data/wordFile'
import { sortBy } from 'es-toolkit'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { SyncedResourceName } from '@/core/store/record'
import { drag, setUpApp } from './app'

const app = setUpApp({ scale: 0.2 })

const openPage = (path: string) => app.openDesk(path, 'beheer')

const press = (page: Page, name: string) => page.getByRole('button', { name }).click()

async function choose(page: Page, field: string, option: string) {
  await page.getByRole('combobox', { name: field, exact: true }).fill(option)
  await page.getByRole('option', { name: option }).first().click()
}

/**
 * One run of the test that makes, changes and deletes. The path is both the address of the list
 * and part of that of each record, and the table is where the test looks for what was stored.
 */
interface SettingsPage {
  path: string
  table: SyncedResourceName
  /** The button of the list. */
  add: string
  /** The button of the form for a new one. */
  create?: string
  /** The field that the list shows, in place of the title. */
  title?: string
  /** What a new record needs beside its title. */
  fill?: (page: Page) => Promise<unknown>
}

const settingsPages: SettingsPage[] = [
  {
    path: 'kostencomponenten',
    table: 'costComponents',
    add: 'Kostencomponent toevoegen',
    async fill(page) {
      await choose(page, 'Soort', 'Onkosten')
      await choose(page, 'Invoer', 'Aantal')
      await page.getByLabel('Eenheid', { exact: true }).fill('km')
      await page.getByLabel('Bedrag per eenheid').fill('0,23')
    },
  },
  {
    path: 'facturatiemethodes',
    table: 'invoiceMethods',
    add: 'Facturatiemethode toevoegen',
    async fill(page) {
      await choose(page, 'Koppeling', 'Dovrania')
      await page.getByLabel('Bedrijfsnaam').fill('Vlot')
      await page.getByLabel('Adres', { exact: true }).fill('Biltstraat 101, Utrecht')
      await page.getByLabel('IBAN', { exact: true }).fill('NL91ABNA0417164300')
      await page.getByLabel('Btw-nummer').fill('NL001234567B01')
      await page.getByLabel('KvK-nummer').fill('12345678')
    },
  },
  {
    path: 'uitbetalingsmethodes',
    table: 'payoutMethods',
    add: 'Uitbetalingsmethode toevoegen',
    async fill(page) {
      await choose(page, 'Arbeidsrelatie', 'Zzp')
      await choose(page, 'Koppeling', 'Easyflex')
    },
  },
  { path: 'margeberekeningen', table: 'marginFormulas', add: 'Margeberekening toevoegen' },
  { path: 'tariefhuizen', table: 'salaryHouses', add: 'Nieuw tariefhuis' },
  { path: 'rollen', table: 'roles', add: 'Rol toevoegen' },
  {
    path: 'diensttype-sets',
    table: 'shiftTypeSets',
    add: 'Set diensttypen toevoegen',
    async fill(page) {
      await page.getByLabel('Code', { exact: true }).fill('N')
      // The set has a title of its own, which comes first and is filled in by the test. The last
      // one belongs to the shift type within it.
      await page.getByLabel('Titel', { exact: true }).last().fill('Nacht')
      await page.getByLabel('Begintijd', { exact: true }).fill('22:00')
      await page.getByLabel('Eindtijd', { exact: true }).fill('07:00')
    },
  },
  {
    path: 'document-types',
    table: 'documentTypes',
    add: 'Documenttype toevoegen',
    async fill(page) {
      await choose(page, 'Van wie is zo’n document?', 'Kandidaat')
      await choose(page, 'Categorie', 'Opleiding')
    },
  },
  {
    path: 'plaatingstypes',
    table: 'placementTypes',
    add: 'Plaatsingstype toevoegen',
    fill: (page) => choose(page, 'Arbeidsrelatie', 'Zzp'),
  },
  {
    path: 'signeermethodes',
    table: 'signingMethods',
    add: 'Ondertekenmethode toevoegen',
    async fill(page) {
      await choose(page, 'Koppeling', 'Dovrania')
      await choose(page, 'Wie ondertekent namens het bureau?', 'Sanne')
    },
  },
  {
    path: 'rapport-configuraties',
    table: 'reportConfigurations',
    add: 'Rapport toevoegen',
    fill: (page) => choose(page, 'Basis', 'Vacatures'),
  },
  {
    path: 'dovrania-gebruikers',
    table: 'users',
    add: 'Collega toevoegen',
    create: 'Collega toevoegen',
    title: 'Achternaam',
    // The last name is left to the test, which fills it in as the title. The list is searched for
    // part of a text, so a first name beside it does no harm.
    async fill(page) {
      await page.getByLabel('Voornaam').fill('Eva')
      await page.getByLabel('E-mailadres').fill('eva@vlot.example')
      await page.getByLabel('Wachtwoord').fill('geheim99')
    },
  },
]

// The form is first sent empty, to see that it is refused, and then filled in. After that the
// record is found by its title in the list, renamed and deleted. A new entry in the table has to
// be valid with just a title and what its fill adds.
test.each(settingsPages)('staff make, change and delete a record under $path', async (settings) => {
  const { path, table, add, create = 'Opslaan', fill } = settings
  // The whole table is read as one text, so the title is found wherever a record keeps it, whether
  // as a plain field, in one of several languages or as a last name.
  const readStored = () => JSON.stringify(app.platform.databases[0]?.all(table))
  const page = await openPage(`/instellingen/${path}`)
  await press(page, add)
  await page.waitForURL('**/nieuw')
  await press(page, create)
  // a refused form stays
  await page.locator('[aria-invalid]').first().waitFor()
  // of a title in several languages the Dutch one
  const title = page.getByLabel(settings.title ?? /^Titel( \(Nederlands\))?$/).first()
  await title.fill('Proefstuk')
  await fill?.(page)
  await press(page, create)

  await page.getByText('Proefstuk').click()
  // A locator is looked up again at each use, so the one made for the new record also finds the
  // field in the form of the existing one.
  await title.fill('Proefstuk twee')
  // Going to another tab and back before saving shows that what was typed isn't lost on the way.
  await page.getByRole('tab', { name: 'Verwijderen' }).click()
  // The tab of the form isn't called the same everywhere: its name contains "wijzigen" or is just
  // "gegevens".
  await page.getByRole('tab', { name: /wijzigen|^gegevens$/i }).click()
  await press(page, 'Opslaan')
  // the form shows the title too
  await page.waitForURL(`**/instellingen/${path}`)
  await page.getByText('Proefstuk twee').click()
  expect(readStored()).toContain('Proefstuk twee')

  await page.getByRole('tab', { name: 'Verwijderen' }).click()
  // The tab to delete has an address of its own, with the number of the record in it.
  expect(new URL(page.url()).pathname).toMatch(new RegExp(`/${path}/\\d+/(verwijderen|delete)$`))
  await press(page, 'Ja, verwijder')
  await page.waitForURL(`**/instellingen/${path}`)
  expect(readStored()).not.toContain('Proefstuk twee')
})

/**
 * One run of the test for records that can't be made or deleted here. The form has to refuse the
 * wrong value and save the right one.
 */
interface FixedSettings {
  path: string
  field: string
  wrong: string
  right: string
}

/** Pages of records that are always there. */
const fixedSettings: FixedSettings[] = [
  {
    path: 'applicatie-instellingen/Privacy',
    field: 'Adres van de privacyverklaring',
    wrong: 'vlot.example/privacy',
    right: 'https://vlot.example/privacy',
  },
  { path: 'bericht-configuraties/1', field: 'Onderwerp', wrong: '', right: 'Er is werk voor je' },
  { path: 'flow-configuratie/1', field: 'Omschrijving', wrong: '', right: 'Zorg' },
  { path: 'contract-types/1', field: 'Titel', wrong: 'Kort', right: 'Overeenkomst voor uitzendkrachten' },
  { path: 'inschrijfformulieren/2', field: 'Adres', wrong: 'Onze Klanten', right: 'onze-klanten' },
]

// The wrong value goes first and has to mark a field as invalid. The same form must then accept
// the right value, so a refusal may not leave it stuck.
test.each(fixedSettings)('staff change $path', async ({ path, field, wrong, right }) => {
  const page = await openPage(`/instellingen/${path}`)
  // what the platform refuses is told in a window too
  await page.addLocatorHandler(page.getByRole('button', { name: 'Oké' }), (close) => close.click())
  const input = page.getByRole('textbox', { name: field })
  await input.fill(wrong)
  await press(page, 'Opslaan')
  await page.locator('[data-invalid], [aria-invalid]').first().waitFor()
  await input.fill(right)
  await press(page, 'Opslaan')
  // Saving leads back to the list, which is the first part of the path: contract-types for
  // contract-types/1.
  await page.waitForURL(`**/instellingen/${path.split('/')[0]}`)
  // The form is loaded again, so the value that is read comes from what was stored and not from
  // what was typed.
  await page.goto(app.address(`/instellingen/${path}`))
  // a formatted text has no value
  await expect
    .poll(() => input.evaluate((element) => ('value' in element ? element.value : element.textContent)))
    .toBe(right)
})

test('the form of a contract type follows what a colleague saves', async () => {
  const page = await openPage('/instellingen/contract-types/2')
  const title = page.getByRole('textbox', { name: 'Titel' })
  // The form has to be on the screen before the record changes, or it would simply open with the
  // new title and show nothing about following.
  await title.waitFor()
  app.platform.databases[0]?.update('contractTypes', 2, { title: 'Van een collega' })
  await expect.poll(() => title.inputValue()).toBe('Van een collega')
})

test('a party of a contract type that is chosen again has its signing fields back', async () => {
  // Reads the record anew at each call, to compare the fields from before the changes with those
  // after saving.
  const findFields = () => app.platform.databases[0]?.find('contractTypes', 1)?.template_fields
  const fields = findFields()
  // Without a field for the worker at the start, the comparison at the end would hold even if
  // nothing were put back.
  expect(fields?.some(({ party }) => party === 'Worker')).toBe(true)
  const page = await openPage('/instellingen/contract-types/1')
  await press(page, 'Verwijderen Kandidaat')
  await choose(page, 'Partijen', 'Kandidaat')
  // without a place to sign, no contract is made any more
  const notice = page.getByText('Partijen zonder handtekeningveld: Klant.').first()
  // The client is added only to bring up the notice, and is taken out again before saving, so that
  // the stored fields can equal those of the start.
  await choose(page, 'Partijen', 'Klant')
  await notice.waitFor()
  await press(page, 'Verwijderen Klant')
  await notice.waitFor({ state: 'detached' })
  await press(page, 'Opslaan')
  await page.waitForURL('**/instellingen/contract-types')
  expect(findFields()).toEqual(fields)
})

test('staff make a contract type of a template, section by section', async () => {
  const page = await openPage('/instellingen/contract-types')
  await press(page, 'Contracttype toevoegen')
  await page.getByLabel('Titel', { exact: true }).fill('Proefovereenkomst')
  await choose(page, 'Partijen', 'Kandidaat')
  // nothing can be saved before all has been seen
  expect(await page.getByRole('button', { name: 'Opslaan' }).count()).toBe(0)
  // Each section has a button to the next, and the button to save comes with the last one.
  await press(page, 'Verder naar Velden')
  await press(page, 'Verder naar Ondertekenen')
  await page.locator('input[type=file]').setInputFiles({
    name: 'sjabloon.docx',
    mimeType: wordType,
    // biome-ignore lint/suspicious/noTemplateCurlyInString: merge fields look like this
    buffer: Buffer.from(writeWordFile(['Beste ${worker.user.first_name},', '${worker.naam} ${worker.naam}'])),
  })
  // Each place in the text counts, not each different field: one first name and twice the same
  // worker.naam make 3.
  await page.getByText('3 samenvoegvelden in het sjabloon').waitFor()
  // biome-ignore lint/suspicious/noTemplateCurlyInString: merge fields look like this
  await page.getByText('${worker.naam}').first().waitFor()
  await press(page, 'Verder naar Tekenvelden')
  await page.getByText('Beste').first().waitFor()
  await press(page, 'Opslaan')

  await page.getByText('Proefovereenkomst').click()
  // Looked up by title at each call, once to see what was stored and once to see that it is gone.
  const findType = () =>
    app.platform.databases[0]?.all('contractTypes').find(({ title }) => title === 'Proefovereenkomst')
  expect(findType()).toMatchObject({ parties: ['Worker'], template_file_id: expect.any(Number) })
  // The form also has buttons to remove a party, whose names contain this word, so the search is
  // kept to the navigation.
  await page.getByRole('navigation').getByRole('button', { name: 'Verwijderen' }).click()
  await press(page, 'Ja, verwijder')
  await page.waitForURL('**/instellingen/contract-types')
  expect(findType()).toBeUndefined()
})

test('a background task tells when it runs next, and is never without a moment', async () => {
  const page = await openPage('/instellingen/achtergrondtaken')
  await press(page, 'Achtergrondtaak toevoegen')
  await choose(page, 'Actie', 'RemindWorkersToDeclare')
  await page.getByLabel('Dagen na de dienst').fill('3')
  await choose(page, 'Uur', '5')
  await press(page, 'Verwijderen')
  // The only moment has just been removed, yet three coming times are shown again: another moment
  // has taken its place. The third text that ends in ":00" proves that they are all there.
  await page.getByText(/:00$/).nth(2).waitFor()
  // The hour chosen before went with the removed moment, so it is chosen again.
  await choose(page, 'Uur', '5')
  await choose(page, 'Weekdag', 'zondag')
  // With one weekday and one hour, all three coming times have to be a Sunday at 05:00. They are
  // counted by polling, as they change after the choice.
  await expect.poll(() => page.getByText(/^zo .* 05:00$/).count()).toBe(3)
  await press(page, 'Opslaan')

  // The list shows the moment as a cron expression: minute 0 of hour 5, on any date, on weekday 0,
  // which is Sunday.
  await page.getByText('0 5 * * 0').click()
  expect(await page.getByLabel('Dagen na de dienst').inputValue()).toBe('3')
  await page.getByRole('tab', { name: 'Verwijderen' }).click()
  await press(page, 'Ja, verwijder')
  await page.waitForURL('**/instellingen/achtergrondtaken')
  // Another task has to be in the list before the count. A list that isn't drawn yet has no rows
  // either, and would pass for one from which the task is gone.
  await page.getByText('AutoApproveDeclarations').waitFor()
  expect(await page.getByText('0 5 * * 0').count()).toBe(0)
})

// Each row has a path, a text to click there, and a text that has to appear after the click.
test.each([
  ['instellingen/gebruikers', 'Daan Vermeulen', 'Naar het profiel van de kandidaat'],
  ['instellingen/actie-log', 'CreateShiftBatch', 'Verstuurde berichten'],
  ['mijn-dovrania', 'Gebruik per maand', 'Inclusief BTW'],
])('staff look things up in %s', async (path, name, detail) => {
  const page = await openPage(`/${path}`)
  await page.getByText(name).first().click()
  await page.getByText(detail).waitFor()
})

test('in a narrow window the last of many rules can be reached, and dragged to go before others', async () => {
  const database = app.platform.databases[0]!
  const [formula] = database.all('marginFormulas')
  // Twelve copies of an existing rule make the list longer than the window. Each drops the id of
  // its example, and their order runs from 101 to 112, so that Regel 12 comes last among them.
  for (let count = 1; count <= 12; count++) {
    const rule = { ...formula!, id: undefined, title: `Regel ${count}`, sort_order: 100 + count }
    database.insert('marginFormulas', rule)
  }
  const page = await openPage('/instellingen/margeberekeningen')
  await page.setViewportSize({ width: 390, height: 844 })
  const last = page.getByText('Regel 12', { exact: true })
  await last.waitFor()
  // The wheel scrolls whatever is under the pointer, so the mouse is first put over the list.
  await page.mouse.move(200, 500)
  await page.mouse.wheel(0, 10_000)
  // The window is 844 high, so above 760 the rule is clear of the bottom edge. The position is
  // polled, because scrolling takes a moment to have its effect.
  await expect.poll(async () => (await last.boundingBox())?.y).toBeLessThan(760)

  const handles = page.getByRole('button', { name: /^Verplaats rij/ })
  // The last three are 10, 11 and 12. Dropped on the third from the end, Regel 12 goes before the
  // other two, which keep their own order.
  await drag(page, handles.last(), handles.nth(-3))
  await press(page, 'Volgorde opslaan')
  // The table isn't kept in the order of the list, so the rules are sorted by the number that
  // saving the order gives them.
  const readOrder = () => sortBy(database.all('marginFormulas'), ['sort_order']).map(({ title }) => title)
  await expect.poll(() => readOrder().slice(-3)).toEqual(['Regel 12', 'Regel 10', 'Regel 11'])
})

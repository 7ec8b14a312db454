/*
 * Imports spreadsheets as staff do: upload a file, match its words to what the platform knows,
 * correct or skip the rows that are refused, and look in the database for the result. One test
 * brings in declared hours for shifts that it planned beforehand, with a stubbed model to match
 * the names. The other brings in new shifts, and then offers the same file again to see that
 * nothing is doubled. Both share one app and its first database.
 */
import { withDeclarationSettings } from '@platform/declarationSettings'
import { countBy, omit } from 'es-toolkit'
import { writeXlsx } from 'hucre/xlsx'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { formatPersonName } from '@/core/titles/personName'
import { getDeclaredFigures } from '@/domain/declarations/declaredFigures'
import { setUpApp, signIn } from './app'

const app = setUpApp()

function readDatabase() {
  const [database] = app.platform.databases
  if (!database) throw new Error('There is no agency')
  return database
}

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()

async function openImport(path: string, file: { name: string; mimeType: string; buffer: Buffer }) {
  const page = await app.openPage(path)
  await signIn(page, 'staff')
  await page.locator('input[type=file]').setInputFiles(file)
  return page
}

const workday = '2024-03-04'

/** A shift on one day for each of two hundred workers, with the name that a spreadsheet has for them. */
function planWorkers() {
  const database = readDatabase()
  const parking = database.all('costComponents').find(({ title }) => title === 'Parkeerkosten')?.id
  // A declared shift on which parking costs may be claimed. Its copies inherit that, without which
  // the column with parking costs could not be imported.
  const example = database
    .all('shifts')
    .find(
      (shift) =>
        shift.status === 'Declared' &&
        withDeclarationSettings(database, shift).declaration_settings?.declarable_expenses.some(
          ({ cost_component_id }) => cost_component_id === parking,
        ),
    )!
  const named = database
    .all('workers')
    .map(({ id, user_id }) => [formatPersonName(database.find('users', user_id)), id] as const)
  // a name alone doesn't say which of its workers is meant
  const counts = countBy(named, ([name]) => name)
  const names = named.filter(([name]) => counts[name] === 1)
  // Takes at most 200 workers. The test counts on exactly that number, so the platform has to hold
  // as many with a name of their own.
  return names.slice(0, 200).map(([name, worker_id]) => {
    const shift = database.insert('shifts', {
      ...omit(example, ['id']),
      ...{ worker_id, status: 'Booked', date: workday },
      ...{ starts_at: `${workday} 08:00:00`, ends_at: `${workday} 16:30:00`, hours_breaktime: 0.5 },
    })
    return { name, worker_id, shift }
  })
}

/** In place of the outside service: knows who is meant by a name. */
const answerAsModel = (page: Page, workerIds: ReadonlyMap<string, number>) =>
  page.route('**/chat/completions', async (route) => {
    // The prompt consists of paragraphs with a blank line between them, and the second one is the
    // JSON with the names. A change in how the app builds its prompt has to be followed here.
    const [, question = ''] = route.request().postDataJSON().messages[0].content.split('\n\n')
    // A name that is not in the map gets an undefined targetValue, which JSON.stringify leaves out
    // of the answer.
    const answer = JSON.parse(question).sourceValues.map((sourceValue: string) => ({
      ...{ sourceValue, targetValue: workerIds.get(sourceValue), confidence: 100 },
    }))
    // The answer is JSON inside JSON: the message's content is a string that the app parses once
    // more.
    await route.fulfill({ json: { choices: [{ message: { content: JSON.stringify(answer) } }] } })
  })

test('the hours of two hundred workers come from a spreadsheet, with its mistakes corrected', async () => {
  const workers = planWorkers()
  const rows = workers.map(({ name }) => [name, '04-03-2024', '08:00', '17:00', 30, '7,50'])
  // Two mistakes on purpose. The header is not counted, so index 1 is what the page calls "Rij 2"
  // and index 3 is "Rij 4".
  rows[1]![1] = '05-03-2024'
  rows[3]![5] = '750,00'
  const headers = ['Naam', 'Datum', 'Van', 'Tot', 'Pauze', 'Parkeerkosten']
  const page = await openImport(staffRoutes.administration.importDeclarations, {
    name: 'uren.xlsx',
    mimeType: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
    buffer: Buffer.from(await writeXlsx({ sheets: [{ name: 'Uren', rows: [headers, ...rows] }] })),
  })
  // Has to be in place before the button for AI is pressed, or the request would go out to the
  // real service.
  await answerAsModel(page, new Map(workers.map(({ name, worker_id }) => [name, worker_id])))
  await press(page, 'Waarden koppelen met AI')
  await press(page, 'Verder')
  await press(page, '200 rijen importeren')
  // the platform knows no shift on that day, and no parking place at that price
  await page.getByText('Fout 1 / 2').waitFor()
  await page.getByLabel('Datum, Rij 2').fill('04-03-2024')
  await page.getByLabel(/^Parkeerkosten.*, Rij 4$/).fill('7,50')
  await press(page, '200 rijen importeren')
  await page.getByText('200 declaraties geïmporteerd').waitFor()
  await page.waitForURL(/administratie\/declaraties\//)

  const database = readDatabase()
  const shiftIds = new Set(workers.map(({ shift }) => shift.id))
  const declarations = database
    .all('declarations')
    .filter(({ shift_id }) => shiftIds.has(shift_id))
    .map(({ components, worker_id }) => ({
      worker_id,
      components: components.map((component) => ({
        ...component,
        cost_component: database.find('costComponents', component.cost_component_id),
      })),
    }))
  expect(declarations).toHaveLength(200)
  // Two hundred declarations could still hold one worker twice and miss another; the set of ids
  // rules that out.
  expect(new Set(declarations.map(({ worker_id }) => worker_id)).size).toBe(200)
  // From 08:00 to 17:00 less 30 minutes is 8.5 hours, and 200 times that is 1700; 200 times 7,50
  // makes 1500. The planned end was 16:30, so 1600 hours would mean that the plan was taken over
  // and not the file.
  expect(getDeclaredFigures(declarations)).toMatchObject({ worked_hours: 1700, expenses_amount: 1500 })
})

test('shifts from a text file stand on the planning', async () => {
  const database = readDatabase()
  // Made before the page opens, so that there is a place to match the word "kade" with. Its id
  // also sets the shifts of this test apart from all others.
  const location = database.insert('locations', {
    name: 'Kade 9',
    client_id: database.all('clients')[0]?.id ?? 0,
  })
  const headers = 'Datum;Begintijd;Eindtijd;Pauze;Aantal kandidaten;Rol;Locatie;Flowconfiguratie'
  // The file holds this row twice. Equal rows become one shift with their workers added up, 2 + 2
  // = 4, and the break of 30 minutes is stored as 0.5 hours.
  const shift = '04-03-2031;09:00;17:30;30;2;barhulp;kade;gewoon'
  const file = {
    name: 'diensten.csv',
    mimeType: 'text/csv',
    buffer: Buffer.from([headers, shift, shift].join('\r\n')),
  }
  const page = await openImport(staffRoutes.shifts.import, file)
  // Ties a word from the file to something that the platform knows.
  async function match(word: string, meaning: string) {
    await page.getByRole('combobox', { name: word }).fill(meaning)
    await page.getByRole('option', { name: meaning }).first().click()
  }
  await match('barhulp', 'Barmedewerker')
  await match('kade', 'Kade 9')
  await match('gewoon', 'Standaard')
  await press(page, 'Verder')
  await press(page, '2 rijen importeren')
  await page.getByText('1 dienst aangemaakt').waitFor()
  await page.waitForURL(/planning/)
  await page.getByText('0 / 4').waitFor()
  const listShifts = () => database.all('shifts').filter(({ location_id }) => location_id === location.id)
  expect(listShifts()).toMatchObject([
    {
      starts_at: '2031-03-04 09:00:00',
      ends_at: '2031-03-04 17:30:00',
      hours_breaktime: 0.5,
      number_of_workers: 4,
    },
  ])
  // shifts of long ago are elsewhere, and whoever imports those is told so
  await page.goto(page.url().replace('2031-03-04', '2024-03-04'))
  await page.getByText('Niet alle diensten van vóór').waitFor()

  // the same rows once more, as after an answer that got lost, and one with the year in which it was typed
  const mistyped = `${shift.replace('2031', '2024')}\r\n`
  // Replacing a string changes its first occurrence only, so the file now has three rows: one in
  // 2024 and the two of 2031 as before.
  await page.goto(new URL(staffRoutes.shifts.import, page.url()).href)
  await page
    .locator('input[type=file]')
    .setInputFiles({ ...file, buffer: Buffer.from(file.buffer.toString().replace(shift, mistyped + shift)) })
  // another client may fill in the same form, and call a place so too
  await match('kade', 'Kade 9')
  await press(page, 'Verder')
  await press(page, '3 rijen importeren')
  await page.getByText('De dag van 1 rij is al voorbij.').waitFor()
  // Saying no turns the row of 2024 into an error, which can then be skipped. That leaves the two
  // rows that were imported earlier.
  await press(page, 'Nee')
  await press(page, '1 rij met een fout overslaan')
  await press(page, '2 rijen importeren')
  await page.getByText('De diensten van 2 rijen bestaan al.').waitFor()
  // The same again for rows whose shift exists already. With these skipped too nothing is left to
  // import, and the count below stays at one.
  await press(page, 'Nee')
  await press(page, '2 rijen met een fout overslaan')
  expect(listShifts()).toHaveLength(1)
})

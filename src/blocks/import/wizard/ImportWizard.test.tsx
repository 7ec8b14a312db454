// @vitest-environment jsdom
import { act, cleanup, fireEvent, screen, waitFor, within } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { ReadCacheProvider } from '@/core/actions/ReadCacheProvider'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { httpClient } from '@/core/api/client'
import { setTenantUrlPrefix } from '@/core/api/url'
import { LocaleProvider, useLocale } from '@/core/i18n/locale'
import { type SelectedTenant, TenantContext } from '@/core/tenant/context'
import { renderForUser } from '@/domain/display/testSurroundings'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { dropStrayPresses } from '@/ui/overlays/strayPresses'
import { clickAt } from '@/ui/overlays/testClicks'
import { breaktimeColumn } from '../breaktimeColumn'
import type { ImportAction, ImportTemplate } from '../importTypes'
import { ImportProvider } from '../state/ImportProvider'
import { ImportWizard } from './ImportWizard'

// in a window without sizes no row is in view
beforeEach(() => {
  // jsdom does no layout and gives 0 for these sizes. With 60 for an element in a height of 600,
  // ten rows fit at once.
  vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(60)
  vi.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(600)
  // jsdom has no ResizeObserver either, so this one reports a fixed size once for each element it
  // is told to observe.
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(private readonly report: (entries: object[]) => void) {}
      observe(target: Element) {
        // Reports after `observe` has returned, as a browser does. A call straight away could
        // reach the callback before its owner is set up.
        queueMicrotask(() => this.report([{ target, contentRect: { width: 1000, height: 600 } }]))
      }
      unobserve() {}
      disconnect() {}
    },
  )
})

vi.mock('../ai/useAiImportSettings', () => ({
  useAiImportSettings: () => ({ aiSettings: {}, openAiIsAvailable: true }),
}))
// The answer is fixed: "keuken" becomes role 1, Kok. It says nothing about the empty cell, so that
// one is left for the user to settle.
vi.mock('../ai/mapImportValuesWithAi', () => ({
  mapImportValuesWithAi: async () => ({ valueMap: { keuken: 1 }, comments: { keuken: 'Of de afwas?' } }),
}))

/**
 * Made to leave work for the user: "Rol" is called "Functie" in the sheet, and the required note
 * has no column there at all. The dot in `details.note` makes it a nested object in what is sent.
 */
const template: ImportTemplate = {
  key: 'Shift',
  columns: [
    { name: 'date', type: 'date', label: 'Datum', isRequired: true },
    { name: 'role_id', type: 'modelId', label: 'Rol', resource: 'roles', isRequired: true },
    { name: 'number_of_workers', type: 'number', label: 'Aantal', minValue: 0, maxValue: 30 },
    { name: 'pool_id', type: 'modelId', label: 'Pool', resource: 'pools' },
    { name: 'details.note', type: 'text', label: 'Notitie', isRequired: true },
  ],
}
/**
 * Pools are empty on purpose, for the test where there is nothing to choose from. Role 3 has the
 * very word of the sheet as its title, but is archived, so by default "keuken" finds no match.
 */
const records = {
  tenantSettings: [],
  pools: [],
  roles: [
    { id: 1, title: { nl: 'Kok' }, is_archived: false },
    { id: 2, title: { nl: 'Barista' }, is_archived: false },
    { id: 3, title: { nl: 'Keuken' }, is_archived: true },
  ],
}
/**
 * The first row holds the headers; "Rij 1" in the tests is the row below it. Row 2 has a word
 * where a number belongs, and row 3 has no role.
 */
const rows = [
  ['Datum', 'Functie', 'Aantal'],
  ['05-03-2027', 'keuken', 2],
  ['06-03-2027', 'keuken', 'een paar'],
  ['07-03-2027', null, 4],
]
/**
 * Tests put their own sheets in front with `mockReturnValueOnce`. Each reading uses up one of
 * them, and after that these rows come back.
 */
const readRows = vi.fn(() => rows)
// `readRows` is called only when a workbook is read. Using it directly in the factory would fail,
// since the factory can run before the constant has its value.
vi.mock('../source/readWorkbook', () => ({
  readWorkbook: async () => [{ name: 'Blad1', lastRow: 4, rows: readRows() }],
}))

/**
 * Gives a test a way to change the language while the wizard is open, as the locale can only be
 * switched from inside its provider.
 */
function SwitchToEnglish() {
  const { switchLocale } = useLocale()
  return <button type="button" aria-label="English" onClick={() => switchLocale('en')} />
}

/**
 * Mounts the wizard with fresh providers. Called again after `cleanup()` it plays a new visit: the
 * React state is gone, but `localStorage` still has what the last import left. Tests that must not
 * start from that clear it first.
 */
function show(action: ImportAction, used = template, known: Record<string, object[]> = records) {
  renderForUser(
    <TenantContext value={{ tenant: { id: 3 } } as SelectedTenant}>
      <LocaleProvider>
        <SwitchToEnglish />
        <FeedbackProvider>
          <ReadCacheProvider>
            <ImportProvider template={used} action={action} confirmRepeat={async () => {}}>
              <ImportWizard />
            </ImportProvider>
          </ReadCacheProvider>
        </FeedbackProvider>
      </LocaleProvider>
    </TenantContext>,
    known,
  )
}

/**
 * What is in the file doesn't matter, since `readWorkbook` is replaced. Nothing is awaited here,
 * so callers wait for something on the screen before they go on.
 */
const chooseFile = () =>
  fireEvent.change(screen.getByLabelText('Excel- of CSV-bestand'), {
    target: { files: [new File(['x'], 'diensten.csv')] },
  })

/**
 * Throws when there is no such button or more than one, so a press also checks what is on the
 * screen. A string has to be the whole name; a pattern may match part of it.
 */
const press = (name: string | RegExp) => userEvent.click(screen.getByRole('button', { name }))

async function choose(select: string, option: string) {
  await userEvent.click(screen.getByRole('combobox', { name: select }))
  await userEvent.click(screen.getByRole('option', { name: option }))
}

const readStep = () => document.querySelector('[aria-current="step"]')?.textContent

/**
 * Gives the required note that the sheet has no column for. Without it the mapping stays
 * incomplete.
 */
async function giveNote() {
  await press('Vaste waarde toevoegen')
  const dialog = within(screen.getByRole('dialog'))
  await userEvent.click(dialog.getByRole('combobox', { name: 'Kolom' }))
  // Looked up in the whole screen and not in the dialog, so it is found wherever the list of
  // options is rendered.
  await userEvent.click(screen.getByRole('option', { name: /Notitie/ }))
  await userEvent.type(dialog.getByLabelText('Waarde'), 'Import')
  await userEvent.click(dialog.getByRole('button', { name: 'Toevoegen' }))
}

/**
 * Takes a sheet from file to complete mapping, and ends before "Verder" is pressed. It needs a
 * column "Functie" with exactly two different values, "keuken" and an empty cell, and no earlier
 * mapping that already fits.
 */
async function mapColumns() {
  chooseFile()
  await screen.findByText('Er ontbreken nog kolommen')
  await choose('Functie', 'Rol')
  await giveNote()
  // the empty cell is a value too, which can stand for nothing
  expect(screen.getByText('Rol (0 / 2)')).toBeTruthy()
  await press('Waarden koppelen met AI')
  // The comment is the sign that the answer of the AI has arrived. Only the empty cell is open
  // after that.
  expect(await screen.findByText('Of de afwas?')).toBeTruthy()
  await choose('Lege cellen', 'Leeg laten')
}

test('a file is matched, corrected and sent; refused rows are marked and sent once more', async () => {
  // The server names the refused row by `row_number`, two errors deep. Here that is row 2.
  const refusal = {
    error: { meta: { errors: [{ message: 'Te laat', error: { meta: { row_number: 2 } } }] } },
  }
  // The first text shows when the write fails, the second is the question before the same rows are
  // sent again.
  const unanswered = new UnansweredWrite('Geen antwoord', 'Toch nog eens?', { cause: undefined })
  // Three answers in order: a refusal, no answer, and success. The checks of the wizard itself
  // come before the first of them, so they must not use one up.
  const action = vi
    .fn<ImportAction>()
    .mockRejectedValueOnce(refusal)
    .mockRejectedValueOnce(unanswered)
    .mockResolvedValueOnce(undefined)
  show(action)
  await mapColumns()
  await press('Verder')
  expect(readStep()).toBe('Controleren')

  // a row with a mistake doesn't hold up the others once it is left out
  const day = await screen.findByLabelText('Datum, Rij 1')
  await userEvent.clear(day)
  // There is no 31st of February, so the press that follows shows an error for row 1 and sends
  // nothing.
  await userEvent.type(day, '31-02{Tab}')
  await press('3 rijen importeren')
  expect(await screen.findByText(/^Rij 1, Datum/)).toBeTruthy()
  // Row 1 is left out, which brings the count on the button from 3 to 2.
  await userEvent.click(screen.getByRole('switch', { name: 'Rij 1' }))
  // nor is what the sheet says dropped where it is no number
  await press('2 rijen importeren')
  expect(await screen.findByText(/^Aantal: \[format\]/)).toBeTruthy()
  expect(action).not.toHaveBeenCalled()
  // The word from the sheet is still in the field, so the user can see what has to be corrected.
  const amount = await screen.findByLabelText<HTMLInputElement>('Aantal, Rij 2')
  expect(amount.value).toBe('een paar')
  await userEvent.clear(amount)
  // Enter goes down a row and sends nothing
  await userEvent.type(amount, '12{Enter}')
  // Enter has moved the focus to the amount of row 3. Its 4 is selected and replaced by 13, which
  // is why row 3 is sent with 13 below.
  await userEvent.keyboard('{Control>}a{/Control}13')
  expect(action).not.toHaveBeenCalled()
  await press('2 rijen importeren')
  // What both rows share: the role that the AI gave for "keuken", and the fixed note as a nested
  // object.
  const row = { role_id: 1, details: { note: 'Import' } }
  // Rows keep the number they have in the sheet, so these are 2 and 3 although row 1 isn't sent.
  // In row 3 the null has to come after the spread to replace role 1; its cell was empty and "Leeg
  // laten" was chosen.
  const sent = [
    { ...row, row_number: 2, date: '2027-03-06', number_of_workers: 12 },
    { ...row, row_number: 3, date: '2027-03-07', number_of_workers: 13, role_id: null },
  ]
  expect(action.mock.lastCall?.[0]).toEqual(sent)
  // The message of the refusal becomes a mark on the row with the number it named.
  const mark = await screen.findByRole('button', { name: 'Te laat' })
  expect(mark.closest('[role="row"]')?.textContent).toContain('2')

  // Leaves out the marked row 2, so that row 3 is the only one in the next two attempts.
  await press('1 rij met een fout overslaan')
  await press('1 rij importeren')
  expect(await screen.findByText('Geen antwoord')).toBeTruthy()
  // it may be there already
  await press('1 rij importeren')
  expect(await screen.findByText('Toch nog eens?')).toBeTruthy()
  // Pressing the button has only brought up the question. The third call comes after "Ja".
  expect(action).toHaveBeenCalledTimes(2)
  await press('Ja')
  expect(await screen.findByText('De import is klaar')).toBeTruthy()
  // Only row 3 went along in the end: `sent.slice(1)` drops the refused row 2.
  expect(action.mock.lastCall?.[0]).toEqual(sent.slice(1))
})

// Going back and forth between the steps must not make the wizard forget that the rows may have
// arrived, or they could be imported twice without a question.
test('rows that may be there already are asked about after a step back too, until the answer is yes', async () => {
  // The default sheet without its faulty row, so that nothing but the missing answer stands in the
  // way.
  readRows.mockReturnValueOnce([rows[0]!, ['05-03-2027', 'keuken', 2], ['07-03-2027', null, 4]])
  const unanswered = new UnansweredWrite('Geen antwoord', 'Toch nog eens?', { cause: undefined })
  const action = vi.fn<ImportAction>().mockRejectedValueOnce(unanswered).mockResolvedValueOnce(undefined)
  show(action)
  await mapColumns()
  await press('Verder')
  await press('2 rijen importeren')
  expect(await screen.findByText('Geen antwoord')).toBeTruthy()
  await press('Kolommen koppelen')
  await press('Verder')
  for (const answer of ['Nee', 'Ja']) {
    await press('2 rijen importeren')
    expect(await screen.findByText('Toch nog eens?')).toBeTruthy()
    // Checked before each answer. In the second round it proves that "Nee" sent nothing and that
    // the question comes back.
    expect(action).toHaveBeenCalledTimes(1)
    await press(answer)
  }
  expect(await screen.findByText('De import is klaar')).toBeTruthy()
})

// The template has a column for pools, but `records` holds none, so the list for "keuken" has no
// record to offer.
test('where there is nothing to choose from, the values can be left empty', async () => {
  show(vi.fn())
  chooseFile()
  await screen.findByText('Er ontbreken nog kolommen')
  await choose('Functie', 'Pool')
  await choose('keuken', 'Leeg laten')
  expect(screen.getByText('Leeg laten')).toBeTruthy()
})

test('what was worked under a role that is archived by now still finds it', async () => {
  // With `withArchived` role 3 takes part in the matching. In the other tests it doesn't, and
  // "keuken" stays open.
  const columns = template.columns.map((column) => ({ ...column, withArchived: true }))
  show(vi.fn(), { ...template, columns })
  chooseFile()
  await screen.findByText('Er ontbreken nog kolommen')
  await choose('Functie', 'Rol')
  // `findByText` minds capitals, and the sheet says "keuken". So this is the title of the matched
  // role and not the cell.
  expect(await screen.findByText('Keuken')).toBeTruthy()
})

test('without a row nothing is sent; going back starts from the last mapping, or afresh', async () => {
  const action = vi.fn<ImportAction>()
  show(action)
  expect(screen.queryByRole('switch')).toBeNull()
  await mapColumns()
  await press('Verder')
  // Turns off the rows one at a time, until the button counts 0.
  for (const row of [1, 2, 3])
    await userEvent.click(await screen.findByRole('switch', { name: `Rij ${row}` }))
  await press('0 rijen importeren')
  expect(await screen.findByText('Zet minstens één rij aan om te importeren.')).toBeTruthy()
  expect(action).not.toHaveBeenCalled()

  await press('Kolommen koppelen')
  // The switched rows are changes that a step back would undo, so the wizard asks first. Where
  // nothing was changed it goes back without a question, as the next test shows.
  const question = within(await screen.findByRole('dialog'))
  expect(question.getByText(/gaat verloren/)).toBeTruthy()
  await userEvent.click(question.getByRole('button', { name: 'Oké' }))
  // Only the changes to the rows are lost. The mapping is still complete, since "Verder" is there.
  expect(await screen.findByRole('button', { name: 'Verder' })).toBeTruthy()
  await press('Bestand kiezen')
  // With this switch off, the same file is no longer completed from the last mapping and required
  // columns are missing again.
  await userEvent.click(screen.getByRole('switch', { name: /vorige keer/ }))
  chooseFile()
  await waitFor(() => expect(screen.getByText('Er ontbreken nog kolommen')).toBeTruthy())
})

// Covers choices within one visit, so it starts with empty storage.
test('what was matched stays when another file is chosen, or the rows are left again', async () => {
  localStorage.clear()
  show(vi.fn())
  await mapColumns()
  // The button to go on is there only once the mapping is complete, which makes it the test for
  // that.
  const isReady = () => screen.findByRole('button', { name: 'Verder' })
  await isReady()
  await press('Bestand kiezen')
  // A sheet that shares no column with the first one. It must come out incomplete, without wiping
  // what was chosen for the other.
  readRows.mockReturnValueOnce([['Naam'], ['Anna']])
  chooseFile()
  await screen.findByText('Er ontbreken nog kolommen')
  await press('Bestand kiezen')
  // The default rows again: the earlier choices come back and complete the mapping at once.
  chooseFile()
  await isReady()

  await press('Bestand kiezen')
  await userEvent.click(screen.getByRole('switch', { name: /vorige keer/ }))
  await mapColumns()
  await press('Verder')
  // No row was touched, so there is no question here, and the mapping is as it was left.
  await press('Kolommen koppelen')
  await isReady()
})

// A fixed value belongs to the sheets it was given for. Taking it along to a sheet with other
// headers would put the note of one client on the rows of another.
test('what was given for the sheets of one client is asked for another, and is there for the next of its own', async () => {
  const lastMapping = {
    ...{ templateKey: 'Shift', connectionKey: 'excel', connectionSettings: {} },
    defaultValues: { 'details.note': 'Import' },
    columns: [
      { index: 0, label: 'Datum', mapTo: 'date' },
      { index: 1, label: 'Functie', mapTo: 'role_id', valueMap: { keuken: 1, null: null } },
    ],
  }
  // Stored the way an earlier import leaves it, under a key that ends in the key of the template.
  // In `valueMap` the entry `null` stands for the empty cell, here left empty.
  localStorage.setItem('T3:LastUsedImporter:v1:Shift', JSON.stringify(lastMapping))
  // "Dag" instead of "Datum" makes this a different sheet from the stored one.
  readRows.mockReturnValueOnce([
    ['Dag', 'Functie'],
    ['05-03-2027', 'keuken'],
  ])
  show(vi.fn())
  chooseFile()
  await screen.findByText('Er ontbreken nog kolommen')
  await choose('Dag', 'Datum')
  // Date and role are settled by now. What is missing is the note, although the stored mapping has
  // one.
  expect(screen.queryByRole('button', { name: 'Verder' })).toBeNull()
  // a second reading leaves what was chosen
  await press('Instellingen van het bestand')
  await press('Toepassen')
  await screen.findByText('Er ontbreken nog kolommen')
  await giveNote()
  // Giving the note was enough, so the choice for "Dag" has survived the second reading.
  expect(screen.getByRole('button', { name: 'Verder' })).toBeTruthy()

  // The default rows have the stored headers "Datum" and "Functie", so the stored note fits them
  // and nothing is left to ask.
  await press('Bestand kiezen')
  chooseFile()
  expect(await screen.findByRole('button', { name: 'Verder' })).toBeTruthy()
})

// Each case has the text in the sheet, what the user types in English, and what the field shows
// then. In the third, 4-3-2027 is a piece of the sheet's own text and is read as the sheet writes
// it: the 4th of March, shown in English as 03/04/2027. In the first, 03/05/2027 isn't from the
// sheet and keeps the English order.
test.each([
  ['31-02-2027', '03/05/2027', '03/05/2027'],
  // the other dates have the day first
  ['03/31/2027', '03/31/2027', '03/31/2027'],
  // what is left of the sheet's own text has it too
  ['4-3-2027 t/m 8-3-2027', '4-3-2027', '03/04/2027'],
])('of the date %s, which the sheet has wrong, %s then shows as %s', async (inSheet, typed, shown) => {
  localStorage.clear()
  // The date in the second row can only have the day first, which settles the order for the sheet.
  // The null gives `mapColumns` the empty cell it counts on.
  readRows.mockReturnValueOnce([
    ['Datum', 'Functie', 'Aantal'],
    [inSheet, 'keuken', 2],
    ['30-03-2027', null, 2],
  ])
  show(vi.fn())
  await mapColumns()
  await press('Verder')
  await screen.findByLabelText('Datum, Rij 1')
  // Switched after the rows have appeared, so the sheet was read in Dutch and the typing happens
  // in English.
  await press('English')
  await userEvent.hover(screen.getByText(inSheet))
  // The faulty text must still be in the field as it stands in the sheet, also after the change of
  // language.
  const day = screen.getByDisplayValue(inSheet)
  await userEvent.clear(day)
  await userEvent.type(day, `${typed}{Tab}`)
  expect(screen.getByRole('combobox', { name: 'Datum, Rij 1' })).toHaveProperty('value', shown)
})

// Role 3 exists but is archived, and role 9 isn't in `records` at all. Neither may be taken over
// from the stored mapping.
test.each([
  ['archived', 3],
  ['deleted', 9],
])('a role that was %s since the last import is asked for anew', async (_, keuken) => {
  const lastMapping = {
    ...{ templateKey: 'Shift', connectionKey: 'excel', connectionSettings: {} },
    defaultValues: { 'details.note': 'Import' },
    columns: [
      { index: 0, label: 'Datum', mapTo: 'date' },
      { index: 1, label: 'Functie', mapTo: 'role_id', valueMap: { keuken, null: null } },
    ],
  }
  localStorage.setItem('T3:LastUsedImporter:v1:Shift', JSON.stringify(lastMapping))
  show(vi.fn())
  chooseFile()
  // Of the two stored values only the empty cell still counts. "keuken" is open again, although it
  // was mapped before.
  expect(await screen.findByText('Rol (1 / 2)')).toBeTruthy()
  await choose('keuken', 'Kok')
  expect(await screen.findByRole('button', { name: 'Verder' })).toBeTruthy()
})

test('a name that two have by now is asked for, whoever had it at the last import', async () => {
  localStorage.clear()
  const sheet = [
    ['Datum', 'Rol'],
    ['05-03-2027', 'Kok'],
  ]
  // One sheet for each visit, since every file chosen takes one from the queue.
  readRows.mockReturnValueOnce(sheet).mockReturnValueOnce(sheet)
  const dayAndRole = { ...template, columns: template.columns.slice(0, 2) }
  show(vi.fn(), dayAndRole)
  chooseFile()
  // Going on is possible straight away: there is one Kok, so the role is matched by its name.
  await userEvent.click(await screen.findByRole('button', { name: 'Verder' }))
  cleanup()

  // A second role with the same title. Now the name alone can't decide, and the earlier match must
  // not do so either.
  const namesake = { id: 4, title: { nl: 'Kok' }, is_archived: false }
  show(vi.fn(), dayAndRole, { ...records, roles: [...records.roles, namesake] })
  chooseFile()
  expect(await screen.findByText('Rol (0 / 1)')).toBeTruthy()
})

// A choice by hand holds as long as the name points to one person. Here two workers fit the
// abbreviated name, so the stored id 1 is dropped.
test('who was chosen by hand is asked for anew once somebody else is called like that', async () => {
  const worker = { name: 'worker_id', type: 'modelId', label: 'Kandidaat', resource: 'workers' } as const
  const columns = [
    { index: 0, label: 'Naam', mapTo: 'worker_id', valueMap: { 'F. Koster': 1, Totaal: null } },
  ]
  const lastMapping = {
    ...{ templateKey: 'Shift', connectionKey: 'excel', connectionSettings: {}, defaultValues: {} },
    columns,
  }
  localStorage.setItem('T3:LastUsedImporter:v1:Shift', JSON.stringify(lastMapping))
  readRows.mockReturnValueOnce([['Naam'], ['F. Koster'], ['Totaal']])
  // Two workers with the same name, ids 1 and 2, who differ in city and email only.
  const workers = ['Arnhem', 'Zwolle'].map((city, index) => ({
    ...{ id: index + 1, role_ids: [], labor_relations: [], address: { city } },
    user: { first_name: 'Frank', last_name: 'Koster', email: `${city}@koster.nl` },
  }))
  show(vi.fn(), { ...template, columns: [worker] }, { ...records, workers })
  chooseFile()
  // "Totaal" was set to nothing and stays so, which is the 1 of 2. The name is the one that is
  // asked for.
  expect(await screen.findByText('Kandidaat (1 / 2)')).toBeTruthy()
})

// The first sheet leaves a mapping with one "Van". The second has two columns of that name, and
// the later time must not disappear without a word.
test('a day in two parts waits for the user, also after a sheet without such days', async () => {
  localStorage.clear()
  const day = '05-03-2027'
  readRows
    .mockReturnValueOnce([
      ['Datum', 'Van'],
      [day, '07:00'],
    ])
    .mockReturnValueOnce([
      ['Datum', 'Van', 'Van'],
      [day, '07:00', '17:00'],
    ])
  const start = { name: 'start_time', type: 'time', label: 'Van' } as const
  const used = { ...template, columns: [template.columns[0]!, start] }
  const action = vi.fn<ImportAction>().mockResolvedValue(undefined)
  show(action, used)
  chooseFile()
  await userEvent.click(await screen.findByRole('button', { name: 'Verder' }))
  cleanup()

  show(action, used)
  chooseFile()
  await userEvent.click(await screen.findByRole('button', { name: 'Verder' }))
  await press('1 rij importeren')
  // Both times land in the same field of the one row. The wizard reports that and sends nothing,
  // rather than picking 07:00 or 17:00.
  expect(await screen.findByText(/^Van: Hier staat meer dan één waarde/)).toBeTruthy()
  expect(action).not.toHaveBeenCalled()
})

// The first visit stores "Van" as the start time. In the second sheet "Van" holds a date, so the
// contents have to outweigh both the stored choice and the label.
test('"Van" is a time in one sheet, and the first day of a week in the next', async () => {
  localStorage.clear()
  readRows.mockReturnValueOnce([['Van'], ['07:00']]).mockReturnValueOnce([
    ['Van', 'Starttijd'],
    ['01-03-2027', '08:00'],
  ])
  // `expectedHeaders` lets "Starttijd" match in the second sheet, where the label "Van" would
  // point to the wrong column.
  const start = { name: 'start_time', type: 'time', label: 'Van', expectedHeaders: ['starttijd'] } as const
  const action = vi.fn<ImportAction>().mockResolvedValue(undefined)
  // Two separate visits, each with the next sheet from the queue; storage is kept in between.
  for (const start_time of ['07:00', '08:00']) {
    show(action, { ...template, columns: [start] })
    chooseFile()
    await userEvent.click(await screen.findByRole('button', { name: 'Verder' }))
    await press('1 rij importeren')
    expect(action.mock.lastCall?.[0]).toMatchObject([{ start_time }])
    cleanup()
  }
})

test('a time that may be a quarter past eight, or 25 past, waits until someone types another, once for all rows', async () => {
  localStorage.clear()
  // As a decimal 8.25 is 08:15, read as hours and minutes it is 08:25. All three rows have the
  // same text, so one answer can settle them together.
  readRows.mockReturnValueOnce([['Van'], ['8.25'], ['8.25'], ['8.25']])
  const action = vi.fn<ImportAction>().mockResolvedValue(undefined)
  show(action, { ...template, columns: [{ name: 'start_time', type: 'time', label: 'Van' }] })
  chooseFile()
  await userEvent.click(await screen.findByRole('button', { name: 'Verder' }))
  const time = await screen.findByLabelText('Van, Rij 1')
  await screen.findByLabelText('Van, Rij 2')
  await userEvent.click(time)
  await userEvent.tab()
  // Passing through the field without typing is no answer. The text stays and the row keeps
  // waiting.
  expect(time).toHaveProperty('value', '8.25')
  await userEvent.clear(time)
  await userEvent.type(time, '8:15{Enter}')
  // the keyboard goes on in the row below, which is answered too
  await waitFor(() => expect(document.activeElement).toHaveProperty('value', '08:15'))
  // a change of mind is for all of them; of another row it is for that row
  await userEvent.clear(screen.getByLabelText('Van, Rij 1'))
  // Row 1 gave the shared answer, so correcting it moves row 2 along. Row 3 is then typed
  // separately and counts for itself.
  await userEvent.type(screen.getByLabelText('Van, Rij 1'), '08:25')
  await userEvent.clear(screen.getByLabelText('Van, Rij 3'))
  await userEvent.type(screen.getByLabelText('Van, Rij 3'), '08:15')
  await press('3 rijen importeren')
  const times = action.mock.lastCall?.[0].map(({ start_time }) => start_time)
  // Row 1 was changed to 08:25, row 2 followed it, and row 3 has the 08:15 of its own.
  expect(times).toEqual(['08:25', '08:25', '08:15'])
})

test('whoever says that a sheet has the month first says it once', async () => {
  localStorage.clear()
  // Each of these can be read with the day or the month first, so the sheet can't settle the order
  // by itself.
  readRows.mockReturnValueOnce([['Datum'], ['1/4/2027'], ['1/5/2027'], ['1/6/2027']])
  const action = vi.fn<ImportAction>().mockResolvedValue(undefined)
  show(action, { ...template, columns: [{ name: 'date', type: 'date', label: 'Datum' }] })
  chooseFile()
  await userEvent.click(await screen.findByRole('button', { name: 'Verder' }))
  const day = await screen.findByLabelText('Datum, Rij 1')
  await userEvent.clear(day)
  // 1/4 turns out to be the 4th of January, so the month comes first. By the same rule 1/5 and 1/6
  // become the 5th and 6th.
  await userEvent.type(day, '4 jan 2027{Enter}')
  await press('3 rijen importeren')
  const days = action.mock.lastCall?.[0].map(({ date }) => date)
  expect(days).toEqual(['2027-01-04', '2027-01-05', '2027-01-06'])
})

test('what someone types for a word counts for that row alone', async () => {
  localStorage.clear()
  // Neither word is a time, and they differ. An answer for the first says nothing about how to
  // read the second.
  readRows.mockReturnValueOnce([['Van'], ['middernacht'], ['ziek']])
  show(vi.fn(), { ...template, columns: [{ name: 'start_time', type: 'time', label: 'Van' }] })
  chooseFile()
  await userEvent.click(await screen.findByRole('button', { name: 'Verder' }))
  const time = await screen.findByLabelText('Van, Rij 1')
  await userEvent.clear(time)
  await userEvent.type(time, '0:00{Enter}')
  await waitFor(() => expect(screen.getByLabelText('Van, Rij 1')).toHaveProperty('value', '00:00'))
  // Row 2 still shows its own word and waits for its own answer.
  expect(screen.getByLabelText('Van, Rij 2')).toHaveProperty('value', 'ziek')
})

test('what was typed for all rows goes along when the next click sends them', async () => {
  localStorage.clear()
  readRows.mockReturnValueOnce([['Van'], ['8.25'], ['8.25']])
  const action = vi.fn<ImportAction>().mockResolvedValue(undefined)
  show(action, { ...template, columns: [{ name: 'start_time', type: 'time', label: 'Van' }] })
  chooseFile()
  await userEvent.click(await screen.findByRole('button', { name: 'Verder' }))
  const time = await screen.findByLabelText('Van, Rij 1')
  await userEvent.clear(time)
  // No Enter or Tab here: the field still has the focus, and the answer for all rows is not yet
  // passed on by leaving it.
  await userEvent.type(time, '8:15')
  const submit = screen.getByRole('button', { name: '2 rijen importeren' })
  // as a tap does: nothing that waits comes in between
  act(() => submit.focus())
  // `fireEvent` doesn't wait between focus and click, as `userEvent` would. The click therefore
  // has to find the typed value in both rows without any help from a pause.
  fireEvent.click(submit)
  await waitFor(() => expect(action).toHaveBeenCalled())
  // Only row 1 was typed in; row 2 must have its answer in the same call.
  expect(action.mock.lastCall?.[0]).toMatchObject([{ start_time: '08:15' }, { start_time: '08:15' }])
})

// A day given by hand belongs to one sheet. Kept for the next, it would put new rows on the old
// date.
test('of a sheet without days the next one is asked for its own', async () => {
  localStorage.clear()
  const sheet = [['Rol'], ['Kok']]
  // Three readings: the first one, one more in the same visit, and one after a new start.
  readRows.mockReturnValueOnce(sheet).mockReturnValueOnce(sheet).mockReturnValueOnce(sheet)
  const dayAndRole = { ...template, columns: template.columns.slice(0, 2) }
  // Waits until the match by name is done, so that the missing column is not just a state from
  // before the matching.
  async function chooseSheet() {
    chooseFile()
    await screen.findByText('Automatisch gekoppeld op naam')
    expect(screen.getByText('Er ontbreken nog kolommen')).toBeTruthy()
  }
  show(vi.fn(), dayAndRole)
  await chooseSheet()
  await press('Vaste waarde toevoegen')
  const dialog = within(screen.getByRole('dialog'))
  await userEvent.click(dialog.getByRole('combobox', { name: 'Kolom' }))
  await userEvent.click(screen.getByRole('option', { name: /Datum/ }))
  await userEvent.type(dialog.getByLabelText('Waarde'), '05-03-2027{Tab}')
  await userEvent.click(dialog.getByRole('button', { name: 'Toevoegen' }))
  await press('Verder')

  // The file is chosen again after its date was given and accepted, and the date is asked for once
  // more.
  await press('Bestand kiezen')
  await chooseSheet()
  cleanup()

  // The same after a new start, where only the stored mapping could have brought the old day back.
  show(vi.fn(), dayAndRole)
  await chooseSheet()
})

test('a sheet that has its day in a header is matched as the one of the day before', async () => {
  const columns = [
    { index: 0, label: 'Aantal', mapTo: 'number_of_workers' },
    { index: 1, label: '05-03-2027', mapTo: 'date' },
  ]
  // Column 1 has its value in the header: each row gets the date that stands there, and not the
  // cell below it.
  const connectionSettings = { useHeaderAsValueForColumns: [1] }
  const lastMapping = {
    templateKey: 'Shift',
    connectionKey: 'excel',
    connectionSettings,
    defaultValues: {},
    columns,
  }
  localStorage.setItem('T3:LastUsedImporter:v1:Shift', JSON.stringify(lastMapping))
  // The second header has changed from the 5th to the 6th of March. Compared by label it would be
  // a new column, yet it has to be recognised as the stored one.
  readRows.mockReturnValueOnce([
    ['Aantal', '06-03-2027'],
    [2, 'x'],
  ])
  const action = vi.fn<ImportAction>().mockResolvedValue(undefined)
  show(action, { ...template, columns: [template.columns[0]!, template.columns[2]!] })
  chooseFile()
  await userEvent.click(await screen.findByRole('button', { name: 'Verder' }))
  await press('1 rij importeren')
  // The date comes from the header of this sheet, neither from the "x" in the cell nor from the
  // stored label.
  expect(action.mock.lastCall?.[0]).toMatchObject([{ date: '2027-03-06', number_of_workers: 2 }])
})

test('a fixed value for sheets without a column fills no empty cells of the next ones that have it', async () => {
  localStorage.clear()
  const day = '05-03-2027'
  const withBreaks = [
    ['Datum', 'Pauze'],
    [day, 45],
    [day, null],
  ]
  const used = { ...template, columns: [template.columns[0]!, { ...breaktimeColumn, label: 'Pauze' }] }
  const action = vi.fn<ImportAction>().mockResolvedValue(undefined)
  // One whole visit, from file to import, that returns the break of each row sent. Only
  // `localStorage` carries over to the next call, so the order of the calls below matters.
  async function importSheet(sheet: (string | number | null)[][], giveBreak = async () => {}) {
    readRows.mockReturnValueOnce(sheet as typeof rows)
    show(action, used)
    chooseFile()
    await screen.findByRole('button', { name: 'Verder' })
    await giveBreak()
    await press('Verder')
    // A pattern, because the sheets have one or two rows and the button counts them.
    await press(/importeren/)
    cleanup()
    return action.mock.lastCall?.[0].map((row) => row.minutes_breaktime)
  }
  const giveHalfHour = async () => {
    await press('Vaste waarde toevoegen')
    const dialog = within(screen.getByRole('dialog'))
    await userEvent.click(dialog.getByRole('combobox', { name: 'Kolom' }))
    await userEvent.click(screen.getByRole('option', { name: /Pauze/ }))
    await userEvent.type(dialog.getByLabelText('Waarde'), '30')
    await userEvent.click(dialog.getByRole('button', { name: 'Toevoegen' }))
  }
  // There is no column for breaks, so the fixed 30 goes to the only row and is remembered for such
  // sheets.
  expect(await importSheet([['Datum'], [day]], giveHalfHour)).toEqual([30])
  // This sheet has the column. The empty cell stays null instead of taking the remembered 30, and
  // the second time gives the same.
  expect(await importSheet(withBreaks)).toEqual([45, null])
  expect(await importSheet(withBreaks)).toEqual([45, null])
  // Back to a sheet without the column: the 30 is still known, as the visits in between haven't
  // erased it.
  expect(await importSheet([['Datum'], [day]])).toEqual([30])
  // who gives it once more means this sheet
  expect(await importSheet(withBreaks, giveHalfHour)).toEqual([45, 30])
  // who gives it beside such a column means its empty cells
  localStorage.clear()
  // With empty storage, the 30 given beside the column fills the empty cell and leaves the 45
  // alone.
  expect(await importSheet(withBreaks, giveHalfHour)).toEqual([45, 30])
})

// The column counts in minutes, but people also think in hours. Both the fixed value and the field
// of a row have to understand that.
test('half an hour of break can be typed in hours too, for all rows and for one', async () => {
  localStorage.clear()
  const sheet = [['Datum'], ['05-03-2027'], ['06-03-2027']]
  readRows.mockReturnValueOnce(sheet)
  const action = vi.fn<ImportAction>().mockResolvedValue(undefined)
  show(action, { ...template, columns: [template.columns[0]!, { ...breaktimeColumn, label: 'Pauze' }] })
  chooseFile()
  await userEvent.click(await screen.findByRole('button', { name: 'Vaste waarde toevoegen' }))
  const dialog = within(screen.getByRole('dialog'))
  await userEvent.click(dialog.getByRole('combobox', { name: 'Kolom' }))
  await userEvent.click(screen.getByRole('option', { name: /Pauze/ }))
  // With the Dutch decimal comma this is half an hour, which is sent as 30.
  await userEvent.type(dialog.getByLabelText('Waarde'), '0,5')
  await userEvent.click(dialog.getByRole('button', { name: 'Toevoegen' }))
  await press('Verder')
  const second = await screen.findByLabelText('Pauze, Rij 2')
  await userEvent.clear(second)
  // Typed for row 2 only, as hours and minutes: 45 goes before the fixed 30, which row 1 keeps.
  await userEvent.type(second, '0:45')
  await press('2 rijen importeren')
  expect(action.mock.lastCall?.[0]).toMatchObject([{ minutes_breaktime: 30 }, { minutes_breaktime: 45 }])
})

test('a column that was no choice at the last import is matched now; what the user left out stays out', async () => {
  localStorage.clear()
  const sheet = [
    ['Datum', 'Aantal', 'Notitie'],
    ['05-03-2027', 2, 'Druk'],
  ]
  readRows.mockReturnValueOnce(sheet).mockReturnValueOnce(sheet)
  // Takes the date, the amount and the note, skipping what lies between. None is required here, so
  // the user may leave out the note and still go on.
  const [date, , count, , note] = template.columns.map((column) => ({ ...column, isRequired: false }))
  // On the first visit the template has no amount, so that column of the sheet couldn't be matched
  // with anything.
  show(vi.fn(), { key: 'Shift', columns: [date!, note!] })
  chooseFile()
  await screen.findByRole('button', { name: 'Verder' })
  await choose('Notitie', 'Niet importeren')
  await press('Verder')
  cleanup()

  // Now the amount is offered too. It has to be told apart from the note, which was also unmapped
  // but by choice.
  show(vi.fn(), { key: 'Shift', columns: [date!, note!, count!] })
  chooseFile()
  await userEvent.click(await screen.findByRole('button', { name: 'Verder' }))
  const headers = (await screen.findAllByRole('columnheader')).map(({ textContent }) => textContent)
  // Headers without text are dropped before comparing. The amount is in, and the note is still out
  // although its name matches.
  expect(headers.filter(Boolean)).toEqual(['Datum', 'Aantal'])
})

test('numbers of shifts that are too old for the store are known to the platform', async () => {
  localStorage.clear()
  setTenantUrlPrefix(3)
  // Four different values: 12 is in the store, 7 and 99 aren't, and the last is no number. The 7
  // comes as text and has to be recognised all the same.
  readRows.mockReturnValueOnce([['Dienst'], [12], ['7'], [99], ['vroeg']])
  const send = vi.spyOn(httpClient, 'send')
  // The platform knows 7 and leaves out 99, so 99 stays open.
  send.mockResolvedValue({ status: 200, headers: new Headers(), data: { data: [{ id: 7 }] } })
  const times = { date: '2027-03-05', starts_at: '2027-03-05 08:00:00', ends_at: '2027-03-05 16:00:00' }
  const shiftColumn = { name: 'shift_id', type: 'modelId', label: 'Dienst', resource: 'shifts' } as const
  show(
    vi.fn(),
    { key: 'Declaration', columns: [shiftColumn] },
    { ...records, shifts: [{ id: 12, ...times }] },
  )
  chooseFile()
  // Settled are 12, from the store, and 7, from the answer.
  expect(await screen.findByText('Dienst (2 / 4)')).toBeTruthy()
  expect(screen.getByText('#7')).toBeTruthy()
  // Both unknown numbers are asked for in one request. The 12 that the store has isn't in it, nor
  // is the word.
  expect(decodeURIComponent(send.mock.lastCall?.[0].url ?? '')).toMatch(/\[99,7\]/)
})

test('of many names, those that still need a choice are listed first', async () => {
  localStorage.clear()
  const roles = Array.from({ length: 40 }, (_, index) => ({
    ...{ id: index + 1, title: { nl: `Functie ${index + 1}` } },
    is_archived: false,
  }))
  // The first 40 names each match a role. The last one matches none and stands at the very end of
  // the sheet.
  readRows.mockReturnValueOnce([
    ['Datum', 'Rol'],
    ...[...roles.map(({ title }) => title.nl), 'Zaalhulp'].map((role) => ['05-03-2027', role]),
  ])
  show(vi.fn(), { ...template, columns: template.columns.slice(0, 2) }, { ...records, roles })
  chooseFile()
  expect(await screen.findByText('Rol (40 / 41)')).toBeTruthy()
  // The first two comboboxes choose the targets of the two columns, so the third is the first in
  // the list of values.
  const [, , first] = screen.getAllByRole('combobox')
  expect(first?.getAttribute('aria-label')).toBe('Zaalhulp')
})

test('a double click leads to the rows, and imports nothing that nobody has seen', async () => {
  // `dropStrayPresses` returns what undoes it. Handing that over here ends its effect with this
  // test, even when the test fails.
  onTestFinished(dropStrayPresses())
  // Sets the lasting answer, not just the one for the next reading as the tests above do.
  readRows.mockReturnValue([['Datum'], ['05-03-2027']])
  const action = vi.fn<ImportAction>()
  show(action, { ...template, columns: template.columns.slice(0, 1) })
  chooseFile()
  const confirm = await screen.findByRole('button', { name: 'Verder' })
  await act(async () => clickAt(5000, confirm))
  const send = await screen.findByRole('button', { name: '1 rij importeren' })
  // The second half of a double click, 150 after the first on the same clock. By then the button
  // that sends has taken the place of "Verder", and it must not react.
  await act(async () => clickAt(5150, send, 2))
  expect(action).not.toHaveBeenCalled()
  // The same button at a much later time is a press of its own, and this one does send.
  await act(async () => clickAt(9000, send))
  await waitFor(() => expect(action).toHaveBeenCalled())
})

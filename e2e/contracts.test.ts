/*
 * Checks how contracts get made and exported, and what pages of the app look like once printed.
 * The tests prepare or read records directly in the app's first database, act in a browser page,
 * and then compare the two. For paper, the page is turned into a PDF whose text is read back sheet
 * by sheet, so that rows, cards or columns missing from it show up. Contract tests also tamper
 * with answers or records midway, to see that the page neither makes a contract twice nor saves
 * something other than it shows.
 */
import { readFile } from 'node:fs/promises'
import { uniq } from 'es-toolkit'
import { getDocument, OPS } from 'pdfjs-dist/legacy/build/pdf.mjs'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setUpApp, signIn } from './app'

const app = setUpApp()

const database = () => app.platform.databases[0]!
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()
/**
 * Hidden copies of a text don't count, and first() is needed because waitFor refuses a locator
 * that matches several elements.
 */
const told = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true }).first().waitFor()

/** What is printed, by sheet: text beyond its edge isn't. */
async function readPaper(page: Page, landscape = false): Promise<string[]> {
  // pdf() gives a Node Buffer, which pdf.js refuses, hence the plain Uint8Array.
  const data = new Uint8Array(await page.pdf({ format: 'A4', landscape }))
  const paper = await getDocument({ data, verbosity: 0 }).promise
  // pdf.js counts pages from 1, so index 0 asks for page 1. The sheets are read side by side, but
  // Promise.all keeps their order: the first entry is the first sheet.
  const sheets = Array.from({ length: paper.numPages }, async (_, index) => {
    const { items } = await (await paper.getPage(index + 1)).getTextContent()
    // Items without str mark structure and hold no text. The rest is joined without spaces, so
    // words from neighbouring cells touch, which patterns on the result must allow for.
    return items.map((item) => ('str' in item ? item.str : '')).join('')
  })
  return Promise.all(sheets)
}

/** Counts a piece of text in what is drawn for the paper, and on it. */
async function expectAllOnPaper(page: Page, role: 'table' | 'main', piece: RegExp) {
  // The events are sent by hand so that the page draws what it would for printing while its text
  // can still be read. The second one ends that state before the real PDF is made.
  await page.evaluate(() => dispatchEvent(new Event('beforeprint')))
  // The pattern needs the g flag: without it match() gives the first hit and its groups, and the
  // lengths below would no longer be counts.
  const drawn = (await page.getByRole(role).textContent())?.match(piece)
  await page.evaluate(() => dispatchEvent(new Event('afterprint')))
  // Without this check a page that drew nothing could agree with paper that has nothing.
  expect(drawn?.length).toBeGreaterThan(0)
  expect((await readPaper(page)).join('').match(piece)).toHaveLength(drawn!.length)
}

test('missing contracts are made at once, each a single time, also after a failure', async () => {
  const known = new Set(
    database()
      .all('contracts')
      .map(({ id }) => id),
  )
  // Gives the contracts added since the test began, by leaving out the ids known at the start. It
  // reads the database at each call, so it can be asked again after each step.
  const listMade = () =>
    database()
      .all('contracts')
      .filter(({ id }) => !known.has(id))

  const page = await app.openDesk('/administratie/ontbrekende-contracten')
  await page.getByText('Uitzendovereenkomst').click()
  const start = page.getByRole('button', { name: /^Maak \d+ contract/ })
  // The label is the source of the number: "Maak 24 contracten" gives 24. A label without digits
  // gives NaN, which fails the next check.
  const count = Number(/\d+/.exec((await start.textContent()) ?? '')?.[0])
  expect(count).toBeGreaterThanOrEqual(20)

  // on a phone the names of two locations stand below each other, so the list doesn't slide sideways
  const size = page.viewportSize()!
  await page.setViewportSize({ width: 320, height: 640 })
  // A card whose content is wider than its box would slide sideways. This is polled, as the layout
  // may need a moment after the window changes size.
  const countTooWide = () =>
    page
      .locator('main section')
      .evaluateAll((cards) => cards.filter((card) => card.scrollWidth > card.clientWidth).length)
  await expect.poll(countTooWide).toBe(0)
  await page.setViewportSize(size)

  await app.control('fail_next', { path: '/actions/create_contract', status: 500 })
  // the answer to another one is lost, though it was saved, and the app doesn't hear of it for a while
  let requests = 0
  let hearsNews = true
  // While hearsNews is false the request still reaches the server, but the page gets its answer as
  // a 500, so it can't learn from these lists what was saved.
  await page.route(/(sync|shifts_with_missing_contracts)\?/, async (route) =>
    hearsNews ? route.continue() : route.fulfill({ response: await route.fetch(), status: 500 }),
  )
  await page.route('**/actions/create_contract', async (route) => {
    // Counts over all attempts. Request 1 meets the failure set up above and saves nothing; after
    // the restart, request 2 succeeds and request 3 is carried out but answered with a 504. That
    // is why the page speaks of 1 contract while the database has 2.
    if (++requests !== 3) return route.continue()
    hearsNews = false
    await route.fulfill({ response: await route.fetch(), status: 504 })
  })
  await start.click()
  await told(page, 'Gestopt omdat er iets misging.')
  expect(listMade()).toHaveLength(0)

  await press(page, `Maak ${count} contracten`)
  await told(page, '1 contract gemaakt')
  expect(listMade()).toHaveLength(2)
  await page.getByRole('dialog').getByRole('button').last().click()
  await start.click()
  await told(page, /^Misschien is het de vorige keer al gelukt/)
  await press(page, 'Nee')
  // From here on the lists get through again, so the page can find out that the contract with the
  // lost answer exists.
  hearsNews = true

  // Both saved contracts are off the list, also the one the page wasn't told of: with 24 at the
  // start, 22 remain.
  await press(page, `Maak ${count - 2} contracten`)
  await told(page, `${count - 2} contracten gemaakt`)
  await told(page, /^Overeenkomst van opdracht/)
  expect(listMade()).toHaveLength(count)
  // As many different workers as contracts means that no worker got two.
  expect(new Set(listMade().map(({ worker_id }) => worker_id)).size).toBe(count)
  expect(await page.getByRole('button', { name: /^Uitzendovereenkomst/ }).count()).toBe(0)
  // nothing is being filled in any more, so the list goes on being searched
  expect(new URL(page.url()).searchParams.get('type')).toBeFalsy()

  const [contract] = listMade()
  await page.goto(app.address(`/kandidaten/${contract?.worker_id}/contracten`))
  await page.getByRole('row').filter({ hasText: 'Niet ondertekend' }).getByText('Uitzendovereenkomst').click()
  await page.getByRole('heading', { name: /^Contract: Uitzendovereenkomst/ }).waitFor()
  await told(page, 'Niet ondertekend')
  await page.getByRole('navigation').getByRole('button', { name: 'Contract', exact: true }).click()
  await told(page, 'De partijen spreken het volgende af')
})

test('a spreadsheet of contracts says what the table shows, and paper has all its columns', async () => {
  const client = database()
    .all('clients')
    .find(({ name }) => name === 'Evenementenhal De Werf')
  const contracts = database()
    .all('contracts')
    .filter(({ client_id, worker_id }) => client_id === client?.id && worker_id)
  const workerIds = uniq(contracts.map(({ worker_id }) => worker_id))
  // All these workers get the same name, so that the export has to tell them apart by something
  // more.
  for (const id of workerIds) {
    const userId = database().find('workers', id)?.user_id ?? 0
    database().update('users', userId, { first_name: 'Noor', last_name_prefix: null, last_name: 'Bos' })
  }
  const page = await app.openDesk('/administratie/contracten')
  await page.getByPlaceholder('Zoeken').fill('Evenementenhal')
  await page
    .getByRole('row', { name: /Evenementenhal De Werf.*Ondertekend/ })
    .first()
    .waitFor()
  await press(page, 'Exporteren')
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('combobox').click()
  await page.getByRole('option', { name: /csv/i }).click()
  // The wait is set up before the click, or a quick download could be missed.
  const download = page.waitForEvent('download')
  await dialog.getByRole('button', { name: 'Exporteer' }).click()
  // Drops the heading line; trim() removes the last line break, which would otherwise leave an
  // empty line to check.
  const [, ...lines] = (await readFile(await (await download).path(), 'utf8')).trim().split('\r\n')
  expect(lines.length).toBeGreaterThan(0)
  for (const line of lines) {
    // Six fields with semicolons between them. The fourth may be empty but can't start with a
    // digit, so a bare id fails. The last must be a readable label: "Ondertekend" fits,
    // "FullySigned" doesn't, because of its second capital.
    expect(line).toMatch(/^[^;]+;\d\d\/\d\d\/\d{4};[^;]*;(\D[^;]*)?;Evenementenhal De Werf;[A-Z][a-z ]+$/)
  }
  // two of one name are told apart there too
  const names = lines.flatMap((line) => line.split(';')[3] || [])
  expect(uniq(names)).toHaveLength(workerIds.length)

  // the window is wider than the paper
  expect((await readPaper(page, true))[0]).toContain('Ondertekening')
  const desk = await app.openPage('/agenda/week')
  await signIn(desk, 'klant')
  await desk.getByText('zondag').waitFor()
  expect((await readPaper(desk))[0]).toContain('zondag')
})

test('paper shows a list to its last row, and the window the rows in view again', async () => {
  const page = await app.openDesk('/kandidaten')
  // the tab that one left is there too, out of sight
  const rows = page.locator('[data-index]:visible')
  await rows.nth(5).waitFor()
  const shown = await rows.count()
  const lastRow = await page.getByRole('table').getAttribute('aria-rowcount')
  // The list must be over twice as long as what is in view, or the check after printing proves
  // nothing. With 20 rows shown there have to be more than 40, and afterwards fewer than 40 may be
  // left in the page.
  expect(Number(lastRow)).toBeGreaterThan(2 * shown)
  const paper = await readPaper(page)
  expect(paper.at(-1)).toContain('Zijlstra')
  await expect.poll(() => rows.count()).toBeLessThan(2 * shown)

  // also while the list still comes to rest
  await rows.first().evaluate((row) => {
    // Scrolls every box around the row to its end, whichever of them is the one that scrolls.
    // Printing follows without a wait, and must give as many sheets as before.
    for (let box = row.parentElement; box; box = box.parentElement) box.scrollTop = box.scrollHeight
  })
  expect(await readPaper(page)).toHaveLength(paper.length)

  // the window of a large screen is wider than any paper
  const size = page.viewportSize()!
  await page.setViewportSize({ width: 2560, height: 1300 })
  await page.getByRole('columnheader', { name: 'Rollen' }).waitFor()
  expect((await readPaper(page))[0]).toContain('Rollen')
  await page.setViewportSize(size)

  // a dialog is on paper once, not on each sheet of the list behind it
  await press(page, 'Hulp en feedback')
  await page.getByText('Kennisbank').waitFor()
  expect(await readPaper(page)).toEqual([expect.stringContaining('Kennisbank')])

  // the rows of the agenda are high, and leave more of each sheet empty
  await page.goto(app.address('/diensten/agenda?groeperen=Location'))
  await rows.nth(2).waitFor()
  await expectAllOnPaper(page, 'table', /\d\d:\d\d - \d\d:\d\d/g)

  // cards that lie over their days go on on the next sheet, also from a window as high as this one
  await page.setViewportSize({ width: 1280, height: 900 })
  await page.goto(app.address('/diensten/openstaand'))
  await page.locator('[data-card]:visible').nth(2).waitFor()
  await expectAllOnPaper(page, 'main', /reacties?/g)

  // a roster has all its people
  const members = database().all('poolMembers')
  // Goes from member to worker to user for the last name. Members of other pools, and those
  // without a user, become [] and so vanish from the list.
  const people = members.flatMap(({ pool_id, worker_id }) => {
    const user = database().find('users', database().find('workers', worker_id)?.user_id)
    return pool_id === 1 && user ? user.last_name : []
  })
  await page.goto(app.address('/pools/rooster/1'))
  await page
    .getByRole('button', { name: /^Meer met deze kandidaat/ })
    .nth(5)
    .waitFor()
  const roster = (await readPaper(page)).join('')
  expect(people.filter((name) => !roster.includes(name))).toEqual([])
  await page.setViewportSize(size)

  // the open section of a record goes on below the window
  const signed = database()
    .all('contracts')
    .findLast(({ signing_status }) => signing_status === 'FullySigned')
  await page.goto(app.address(`/administratie/contracten/${signed?.id}`))
  await page.getByText('Bestanden').waitFor()
  // The digit directly after the word relies on readPaper joining the pieces without spaces.
  expect((await readPaper(page)).join('')).toMatch(/Ondertekend\d/)
})

test('paper has all that the cards of a page hold, and says where a document is printed', async () => {
  const payments = database().all('workerInvoices')
  // Puts every payment in this one batch, so that its card has the longest list the data allows.
  database().update('bankTransactionBatches', 1, { worker_invoice_ids: payments.map(({ id }) => id) })
  const page = await app.openDesk('/administratie/banktransacties/batches/1')
  await told(page, payments[0]!.invoice_number)
  const paid = (await readPaper(page)).join('')
  // Comparing what is missing with an empty list makes a failure name the payments that aren't on
  // paper.
  expect(payments.filter(({ invoice_number }) => !paid.includes(invoice_number))).toEqual([])

  const batch = database().all('invoiceBatches').at(-1)
  const billed = database()
    .all('invoices')
    .filter(({ invoice_batch_id }) => invoice_batch_id === batch?.id)
  expect(billed.length).toBeGreaterThan(50)
  await page.goto(app.address(`/administratie/factuur-batches/${batch?.id}`))
  await told(page, new RegExp(billed[0]!.invoice_number))
  const list = (await readPaper(page)).join('')
  expect(billed.filter(({ invoice_number }) => !list.includes(invoice_number))).toEqual([])

  await page.goto(app.address(`/administratie/facturen/${billed.find(({ file_id }) => file_id)?.id}`))
  await page.getByRole('region', { name: 'Document' }).waitFor()
  expect((await readPaper(page))[0]).toMatch(/Open het bestand zelf.*Declaraties/)

  // where the edges of the sheets fall differs with the width
  for (const width of [1440, 1024]) {
    await page.setViewportSize({ width, height: 900 })
    await page.goto(app.address('/kandidaten/1'))
    await told(page, 'Lopende plaatsingen')
    await expectAllOnPaper(page, 'main', /t\/m/g)
  }
})

test('one contract that is for the work of several workers is made once', async () => {
  const [assignment] = database()
    .all('contractTypes')
    .filter(({ title }) => title === 'Overeenkomst van opdracht')
  if (!assignment) throw new Error('There is no contract for assignments')
  // The id is left out of the copy, so that the new type doesn't take that of the existing one.
  // The fields are kept apart because just those of the client go along.
  const { id, template_fields, ...shared } = assignment
  const general = database().insert('contractTypes', {
    ...shared,
    title: 'Raamovereenkomst',
    parties: ['Client'],
    template_fields: template_fields.filter(({ party }) => party === 'Client'),
    settings: { auto_create_at_booking_or_placement: false, requires_valid_through_date: false },
  })
  // With "Or" either type meets the requirement, so the page has to offer a choice. An id of 4
  // would become the key "contractType:4".
  const q = [id, general.id].map((type) => ({ key: `contractType:${type}`, type: 'Contract' as const }))
  for (const type of database().all('placementTypes')) {
    database().update('placementTypes', type.id, { required_contracts: { logic: 'Or', q } })
  }

  const page = await app.openDesk('/klanten/1/ontbrekende-contracten')
  await page.getByText('Raamovereenkomst').click()
  for (const _ of [1, 2]) {
    // The locator is resolved anew in each round, so the second takes whichever box stands first
    // by then.
    await page.getByRole('combobox', { name: 'Contract' }).first().click()
    await page.getByRole('option', { name: 'Raamovereenkomst' }).click()
  }

  const listMade = () =>
    database()
      .all('contracts')
      .filter(({ contract_type_id }) => contract_type_id === general.id)
  async function choose(action: string) {
    await page.getByRole('button', { name: 'Meer acties' }).first().click()
    await page.getByText(action).click()
  }
  // without its file one that was signed on paper waits, and nobody is asked to sign it again
  await choose('Ondertekend contract uploaden')
  await press(page, 'Maak 2 contracten')
  await told(page, 'Nog niet alles klopt')
  expect(listMade()).toEqual([])
  await choose('Digitaal laten ondertekenen')

  // a colleague has somebody else sign for the client, and then the usual one again, which isn't heard of here
  const usual = database().find('clients', 1)?.contract_signer_contact_id
  const other = database()
    .all('clientContacts')
    .find((contact) => contact.client_id === 1 && contact.id !== usual)
  database().update('clients', 1, { contract_signer_contact_id: other?.id })
  // The database was changed behind the page's back; the focus event has it look again. The wait
  // for the new signer's name below must come before the record is put back, or the page might
  // never show that person.
  await page.evaluate(() => window.dispatchEvent(new Event('focus')))
  const signer = database().find('users', other?.user_id)
  await told(page, new RegExp(`^${signer?.first_name}.* ${signer?.last_name}$`))
  // No focus event follows this time, so the page goes on showing the other signer while the
  // record names the usual one.
  database().update('clients', 1, { contract_signer_contact_id: usual })

  await press(page, 'Maak 2 contracten')
  await told(page, '1 contract gemaakt')
  const made = listMade()
  // The list must hold exactly one contract, though two were asked for, with the signer that the
  // page showed when the button was pressed. The client's own record keeps its usual signer.
  expect(made).toMatchObject([{ client_contract_signer_contact_id: other?.id }])
  expect(database().find('clients', 1)?.contract_signer_contact_id).toBe(usual)
})

test('paper has the colours that say who can work, and a rate house to its last holiday', async () => {
  const page = await app.openDesk('/pools/planning/1')
  await page.getByRole('gridcell').nth(5).waitFor()
  // readPaper gives text alone, so the colours are looked up in the drawing operations of the
  // first sheet.
  const data = new Uint8Array(await page.pdf({ format: 'A4' }))
  const sheet = await (await getDocument({ data, verbosity: 0 }).promise).getPage(1)
  // only the cells shade off
  expect((await sheet.getOperatorList()).fnArray).toContain(OPS.setFillColorN)

  await page.goto(app.address('/instellingen/tariefhuizen/1'))
  await page.getByText('Toeslagen op feestdagen').waitFor()
  const paper = (await readPaper(page)).join('')
  expect(paper).toContain('Trede 5')
  expect(paper).toContain('Tweede kerstdag')
})

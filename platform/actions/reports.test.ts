/*
 * Checks reports as a client of the API gets them, and checks that the report schema agrees with
 * the code behind it. The first tests store a configuration, request the file over HTTP and read
 * it back as a workbook, as lines or as a page. The later ones call the aliases and the schema
 * directly, so that a column or join without an implementation shows up by name.
 */
import { readOds } from 'hucre/ods'
import { readXlsx } from 'hucre/xlsx'
import { expect, test } from 'vitest'
import type { FilterQuery } from '@/core/filter/query'
import type { ReportConfiguration } from '@/domain/records/settings'
import type { DeclarationComponent } from '@/domain/records/shifts'
import { getReportColumns } from '@/domain/reports/reportColumns'
import { reportModelSchema } from '@/domain/reports/schema'
import { findRelation, isToMany } from '../server/records/relations'
import { findResource, toSnakeCase } from '../server/records/resourceNames'
import { setUpTestPlatform } from '../testPlatform'
import { createReportAliases } from './reportAliases'

const platform = setUpTestPlatform()

/**
 * The given fields come last and replace the defaults, so a test names what matters to it.
 */
const configure = (fields: Partial<ReportConfiguration>) =>
  platform.database.insert('reportConfigurations', {
    ...{ title: 'Diensten', base_model: 'Shift', joins: [], columns: {} },
    ...fields,
  }).id

/**
 * Returns raw bytes, since xlsx and ods files are binary; readText decodes them for the other
 * formats.
 */
async function generate(id: number, extension: string, filter?: FilterQuery | null, by = 'sanne') {
  const answer = await fetch(`${platform.url}/v1/tenant/12/actions/generate_report`, {
    method: 'POST',
    headers: { authorization: `Bearer ${await platform.signIn(by)}`, 'content-type': 'application/json' },
    body: JSON.stringify({ report_configuration_id: id, filter, download: true, extension }),
  })
  return { status: answer.status, bytes: new Uint8Array(await answer.arrayBuffer()) }
}

const readText = async (...request: Parameters<typeof generate>) =>
  new TextDecoder().decode((await generate(...request)).bytes)

/**
 * Rows end in CRLF, and trim drops the last one so that no empty line follows.
 */
const readLines = async (id: number, filter?: FilterQuery) =>
  (await readText(id, 'csv', filter)).trim().split('\r\n')

/**
 * Holds choices that must not come through: pin_code and fcm_tokens of the user, and the name of a
 * location that isn't joined. None of them is in the headers below.
 */
const shiftReport: Partial<ReportConfiguration> = {
  joins: ['worker.user', 'client'],
  columns: {
    $: ['friendly_status', 'id', 'date', 'starts_at', 'workable_hours'],
    client: ['name'],
    'worker/user': ['full_name', 'pin_code', 'fcm_tokens'],
    location: ['name'],
  },
}
const ofWorker: FilterQuery = { q: [{ key: 'worker.id', type: 'ModelId', operator: 'IN', values: [1] }] }
/**
 * The order is that of the schema: friendly_status is chosen first above, yet the id leads here.
 */
const headers = [
  ...['#', 'Datum', 'Begintijd', 'Status (leesbaar)', 'Aantal uur'],
  ...['Kandidaat > Gebruiker > Volledige naam', 'Klant > Naam'],
]

test('a workbook holds the chosen columns of the records that pass the filter', async () => {
  platform.database.update('clients', 1, { name: '=1+1' })
  const id = configure(shiftReport)
  // Dates in a workbook carry no time zone, so local times read back as if they were UTC.
  const row = [2, new Date('2024-06-11T00:00Z'), new Date('2024-06-11T09:00Z'), 'Geboekt', 7.5]
  for (const [extension, read] of [['xlsx', readXlsx] as const, ['ods', readOds] as const]) {
    const { sheets } = await read((await generate(id, extension, ofWorker)).bytes)
    expect(sheets[0]?.rows).toEqual([headers, [...row, 'Wim Jansen', '=1+1']])
  }
})

test('texts in a csv file or a page stay texts', async () => {
  platform.database.update('clients', 1, { name: '=1+1<b>' })
  const id = configure({ ...shiftReport, title: 'Van <Vlot>' })
  // The csv has semicolons and decimal commas, and an apostrophe before the "=" keeps a
  // spreadsheet from taking the name for a formula.
  expect(await readLines(id, ofWorker)).toEqual([
    headers.join(';'),
    "2;11/06/2024;11/06/2024 09:00;Geboekt;7,5;Wim Jansen;'=1+1<b>",
  ])
  const page = await readText(id, 'html')
  expect(page).toContain('<title>Van &lt;Vlot&gt;</title>')
  expect(page).toContain('<td>=1+1&lt;b&gt;</td>')
  // One row of headers and three shifts, as this request has no filter.
  expect(page.match(/<tr>/g)).toHaveLength(1 + 3)
})

test('a text with a layout is reported by its words', async () => {
  // Builds a paragraph node; the list below nests one in an item, to show that nested words are
  // found too.
  const write = (text: string) => ({ type: 'paragraph', content: [{ type: 'text', text }] })
  const list = { type: 'bulletList', content: [{ type: 'listItem', content: [write('Vast team')] }] }
  const { id } = platform.database.insert('jobs', {
    ...{ title: { nl: 'Kok' }, can_have_shifts: true, settings: {} },
    description: { nl: { type: 'doc', content: [write('Kom koken:'), list, write('Bel ons')] } },
  })
  const report = configure({ base_model: 'Job', columns: { $: ['id', 'title', 'description'] } })
  // Each paragraph gets its own line, and the line breaks make the csv put the text in quotes.
  expect(await readText(report, 'csv')).toContain(`${id};Kok;"Kom koken:\nVast team\nBel ons"`)
})

test('a report is for staff, of what there is, and filters by what it offers only', async () => {
  const id = configure(shiftReport)
  // The condition sits in a group within the filter, so a check of the outer level alone would
  // miss it.
  const secret: FilterQuery = {
    q: [{ q: [{ key: 'worker.user.fcm_tokens', type: 'Text', operator: 'LIKE', value: 'a' }] }],
  }
  // In turn: a user who isn't staff, a configuration that doesn't exist, an extension that isn't
  // offered and a condition on a hidden field.
  expect((await generate(id, 'csv', null, 'wim')).status).toBe(403)
  expect((await generate(99, 'csv')).status).toBe(404)
  expect((await generate(id, 'pdf')).status).toBe(422)
  expect((await generate(id, 'csv', secret)).status).toBe(422)
})

test('every join and every column of its own can be reported', () => {
  const models = Object.entries(reportModelSchema)
  // A cell has room for one related record, so a join must exist as a relation and must not lead
  // to many. The names that fail are collected, to show in the message.
  const missing = models.flatMap(([model, schema]) =>
    (schema?.joins ?? []).filter(({ name }) => {
      const relation = findRelation(findResource(`${toSnakeCase(model)}s`)!, name)
      return !relation || isToMany(relation)
    }),
  )
  expect(missing).toEqual([])

  const aliases: Record<string, object> = createReportAliases(platform.database)
  // Every column marked as an alias needs a function under its model and name; without one its
  // cells would stay empty.
  const unknown = models.flatMap(([model]) =>
    getReportColumns(model, []).filter(({ isAlias, name }) => isAlias && !(name in (aliases[model] ?? {}))),
  )
  expect(unknown).toEqual([])
})

test.each([
  ['Client', 21],
  ['Tenant', 0],
] as const)('the VAT of a line that is for the %s is what they are billed', (payable_by, vat) => {
  // The two rates differ on purpose: High for the client makes 21 on 100, and None for the agency
  // makes 0.
  const line = {
    amount: 100,
    vat_rate: 'None',
    vat_rate_for_client: 'High',
    payable_by,
  } as DeclarationComponent
  const { vat_amount, amount_including_vat } = createReportAliases(platform.database).DeclarationComponent
  expect([vat_amount(line), amount_including_vat(line)]).toEqual([vat, 100 + vat])
})

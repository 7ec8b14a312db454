import mammoth from 'mammoth'
import type { PlatformRecord } from '@/core/store/record'
import { compact } from '@/core/util/lists'
import type { Contract, ContractType } from '@/domain/records/contracts'
import type { FileRecord } from '@/domain/records/documents'
import type { RecordId } from '@/domain/records/values'
import { listMergeFields } from '@/features/settings/contract-types/mergeFields'
import { buildSheet, writeCell } from '@/shell/dataviews/export/sheet'
import type { ActionContext } from './actions/action'
import { toExportColumns } from './actions/reports'
import type { Agency } from './agency'
import { linesOnPage, wrapText, writePdf } from './data/files'
import { wordType } from './data/wordFile'
import type { TableName } from './tables'

/** What the reader of word-processing documents makes of them. */
interface WordElement {
  type: string
  value?: string
  breakType?: string
  children?: WordElement[]
}

const pageBreak = '\f'

function toText({ type, value = '', breakType, children = [] }: WordElement): string {
  if (type === 'text') return value
  if (type === 'tab') return '    '
  if (type === 'break') return breakType === 'page' ? pageBreak : '\n'
  return children.map(toText).join('') + (type === 'paragraph' ? '\n' : '')
}

/** The lines of a page, and as many empty ones as make it full. */
function layOut(page: string): string[] {
  const lines = page.trimEnd().split('\n').flatMap(wrapText)
  const rest = lines.length % linesOnPage
  return rest ? [...lines, ...Array<string>(linesOnPage - rest).fill('')] : lines
}

const knownLines = new WeakMap<Uint8Array, string[]>()

/** The text of a word-processing document, line by line; of another file only its name. */
export async function readLines({ name, mime_type }: FileRecord, bytes?: Uint8Array): Promise<string[]> {
  if (!bytes || mime_type !== wordType) return [`Omgezet uit ${name}`]
  const known = knownLines.get(bytes)
  if (known) return known
  let text = ''
  const transformDocument = (document: WordElement) => {
    text = toText(document)
    return document
  }
  await mammoth.convertToHtml({ buffer: Buffer.from(bytes) }, { transformDocument })
  const lines = text.split(pageBreak).flatMap(layOut)
  knownLines.set(bytes, lines)
  return lines
}

/** Reads the templates of all contracts, for `drawUpContract`: a write can't wait for them. */
export async function readTemplates({ contents, database }: Agency): Promise<void> {
  for (const { template_file_id } of database.all('contractTypes')) {
    const file = database.find('files', template_file_id)
    // one that can't be read is refused when it is used
    if (file) await readLines(file, contents.get(file.id)).catch(() => undefined)
  }
}

/** The records that merge fields tell of, by model; a contract for a placement needn't name its client itself. */
function findSubjects(
  contract: Contract,
  { database }: ActionContext,
): { [model: string]: PlatformRecord[] } {
  const { location_ids, role_ids } = contract
  const booking = database.find('bookings', contract.booking_id)
  const placement = database.find('placements', contract.placement_id)
  const locations = location_ids ?? (booking ? [booking.location_id] : placement?.location_ids)
  const location = database.find('locations', locations?.[0])
  const find = (table: TableName, ...ids: (RecordId | null | undefined)[]) =>
    compact(ids.map((id) => database.find(table, id)))
  return {
    Contract: [contract],
    Worker: find('workers', contract.worker_id ?? booking?.worker_id ?? placement?.worker_id),
    Client: find('clients', contract.client_id ?? placement?.client_id ?? location?.client_id),
    Location: find('locations', ...(locations ?? [])),
    Role: find('roles', ...(role_ids ?? [booking?.role_id ?? placement?.role_id])),
    Job: find('jobs', contract.job_id ?? booking?.job_id),
    Placement: compact([placement]),
    Booking: compact([booking]),
  }
}

/** Gives what stands in the place of a merge field; unknown ones stay as they are. */
function createFiller(contract: Contract, type: ContractType, context: ActionContext) {
  const subjects = findSubjects(contract, context)
  const fields = listMergeFields({
    parties: type.parties,
    attributes: type.model_attributes,
    settings: type.settings,
    configurations: context.database.all('attributeConfigurations'),
    translate: (label) => label?.nl,
  })
  return (tag: string): string => {
    const field = fields.find((each) => each.tag === tag)
    if (!field) return tag
    const columns = toExportColumns(context, field.model, [field])
    const { rows, numberFormats } = buildSheet(columns, subjects[field.model] ?? [], 'nl')
    return rows.map(([cell = null]) => writeCell(cell, numberFormats[0])).join(', ')
  }
}

/**
 * The filled-in template of a contract; nothing when there is none that can be read. Each line stays where it
 * was, and so beside the fields that were placed there.
 */
export function drawUpContract(
  contract: Contract,
  type: ContractType,
  context: ActionContext,
): Uint8Array | undefined {
  const file = context.database.find('files', type.template_file_id)
  const bytes = file && context.agency.contents.get(file.id)
  if (file?.mime_type === 'application/pdf') return bytes
  const fill = createFiller(contract, type, context)
  const lines = bytes && knownLines.get(bytes)
  return (
    lines &&
    writePdf(
      '',
      lines.map((line) => line.replace(/\$\{[^}]+\}/g, fill)),
    )
  )
}

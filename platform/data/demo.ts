import type { TranslatedRichText } from '@/domain/records/templates'
import type { ApiDate, ApiDateTime } from '@/domain/records/values'
import type { Account } from '../agency'
import type { Database } from '../database'
import type { TableName, TableRecords } from '../tables'
import type { IndustryName } from './catalogue/industries'
import type { Random } from './random'
import type { Region } from './towns'

/** How much of everything an agency gets. */
export interface DemoSize {
  clients: number
  workers: number
  shifts: number
}

/** An agency while it is being filled. */
export interface Demo {
  name: string
  /** Of its e-mail addresses, such as "vlot.example". */
  mailDomain: string
  database: Database
  accounts: Map<number, Account>
  /** Of the files, by file id. */
  contents: Map<number, Uint8Array>
  /** How many people have each made-up e-mail name. */
  emailNames: Map<string, number>
  random: Random
  now: ApiDateTime
  today: ApiDate
  size: DemoSize
  /** The first is that of the client and the worker who can sign in to look around. */
  regions: readonly Region[]
  /** Clients and workers take turns in these; one that is there twice gets twice as many. */
  industries: readonly IndustryName[]
}

/** Of a very large agency, this many workers, contracts and the like have all their paperwork. */
export const mostPaperwork = 1000

/** Writes a record again with changes; unlike an update it keeps the dates, which are of the past. */
export const rewrite = <Name extends TableName>(
  { database }: Demo,
  name: Name,
  record: TableRecords[Name],
  changes: Partial<TableRecords[Name]>,
): TableRecords[Name] => database.insert(name, { ...record, ...changes })

export const round = (amount: number): number => Math.round((amount + Number.EPSILON) * 100) / 100

export const dutch = (nl: string, en?: string) => (en ? { nl, en } : { nl })

/** A paragraph, or several, in Dutch. */
export const richText = (...paragraphs: string[]): TranslatedRichText => ({
  nl: {
    type: 'doc',
    content: paragraphs.map((text) => ({ type: 'paragraph', content: [{ type: 'text', text }] })),
  },
})

/** A list's entry by position; the list goes round when it is too short. */
export function cycle<Item>(list: readonly Item[], index: number): Item {
  const item = list[index % list.length]
  if (item === undefined) throw new Error('The list is empty')
  return item
}

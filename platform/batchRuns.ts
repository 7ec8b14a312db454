import { setTimeout as wait } from 'node:timers/promises'
import type { InvoiceBatch, Payout } from '@/domain/records/finance'
import type { ApiDate } from '@/domain/records/values'
import type { ExportColumn } from '@/shell/dataviews/export/exportColumn'
import { buildSheet } from '@/shell/dataviews/export/sheet'
import { writeCsvFile } from '@/shell/dataviews/export/writeSheet'
import type { Database } from './database'
import { storeFile } from './server/assets/files'
import { refuse } from './server/http/refusal'
import type { UserContext } from './server/http/routing'
import { writeAs } from './server/writing'

type BatchTable = 'invoiceBatches' | 'payouts'

/** What came of a batch; without problems all of it was done. */
export interface BatchOutcome {
  log: string[]
  problems: string[]
}

/** Between two steps of a batch, in milliseconds: long enough to be seen. */
const stepDuration = 250

const atRest: readonly InvoiceBatch['status'][] = ['Completed', 'CompletedWithErrors', 'Failed']

/** Takes a batch back to the start, unless it is being processed. To be called within a write. */
export function queueAgain(database: Database, table: BatchTable, batch: InvoiceBatch | Payout): void {
  if (!atRest.includes(batch.status)) throw refuse(409, 'Deze batch wordt al verwerkt.')
  database.update(table, batch.id, { status: 'Queued' })
}

/**
 * Processes a batch after the answer, step by step, so that pages can follow it. The work itself is one
 * write: when it fails nothing of it is kept, and the batch can be tried again.
 */
export async function runBatch(
  context: UserContext,
  table: BatchTable,
  id: number,
  process: () => BatchOutcome,
): Promise<void> {
  const { database } = context.agency
  const setStatus = (status: InvoiceBatch['status'], adapter_log?: string) =>
    writeAs(context, () =>
      database.update(table, id, { status, ...(adapter_log !== undefined && { adapter_log }) }),
    )
  const pause = () => wait(stepDuration, undefined, { ref: false })
  await pause()
  setStatus('Queued')
  await pause()
  setStatus('Processing')
  await pause()
  try {
    writeAs(context, () => {
      const { log, problems } = process()
      database.update(table, id, {
        status: problems.length ? 'CompletedWithErrors' : 'Completed',
        adapter_log: [...log, ...problems].join('\n'),
      })
    })
  } catch (error) {
    setStatus('Failed', error instanceof Error ? error.message : String(error))
  }
}

/** The first and the last day of some shifts. */
export function findPeriod(
  database: Database,
  shiftIds: Iterable<number>,
): { from_date: ApiDate; through_date: ApiDate } {
  const dates = [...shiftIds].flatMap((id) => database.find('shifts', id)?.date ?? []).sort()
  return { from_date: dates[0] ?? '', through_date: dates.at(-1) ?? '' }
}

/** Stores rows as a file that Dutch spreadsheets open. To be called within a write. */
export function storeReport<Row>(
  context: UserContext,
  name: string,
  columns: readonly ExportColumn<Row>[],
  rows: readonly Row[],
): number {
  const bytes = writeCsvFile(buildSheet(columns, rows, 'nl'))
  return storeFile(context, { name: `${name}.csv`, type: 'text/csv', bytes }).id
}

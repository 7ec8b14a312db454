import { isEqual } from 'es-toolkit'
import type { RecordId } from '@/domain/records/values'
import type { RecordRows } from '@/ui/forms/recordRows'
import { type DeclareShiftValues, toStoredRow } from './declareForm'

type Rows = RecordRows<DeclareShiftValues>

/** The rows that were changed but not sent, by the id of their shift, with what each started from. */
export type DeclareDraft = Record<RecordId, { from: DeclareShiftValues; row: DeclareShiftValues }>

/** Undefined when nothing was changed. */
export function buildDeclareDraft(rows: Rows, start: Rows): DeclareDraft | undefined {
  const changed = Object.entries(start).flatMap(([id, from]) => {
    const row = rows[Number(id)]
    return row && !isEqual(toStoredRow(row), toStoredRow(from)) ? [[id, { from, row }] as const] : []
  })
  return changed.length ? Object.fromEntries(changed) : undefined
}

/** What of it still holds: a shift that has changed since starts anew. */
export function selectDraftRows(draft: DeclareDraft | undefined, start: Rows): Rows {
  const rows: Rows = {}
  for (const [id, first] of Object.entries(start)) {
    const kept = draft?.[Number(id)]
    if (kept && isEqual(kept.from, toStoredRow(first))) rows[Number(id)] = kept.row
  }
  return rows
}

/** Whether it leaves nothing to declare: who comes back then has come for what was skipped. */
export const skipsEverything = (draft: DeclareDraft | undefined, start: Rows): boolean =>
  Object.values({ ...start, ...selectDraftRows(draft, start) }).every(({ is_skipped }) => is_skipped)

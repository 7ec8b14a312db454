import type { SelectionKey } from '../selection/selectionRules'

/** What tells a record from the others: the field named as its key, else its id or key. */
export function getRecordKey(
  record: object,
  { primaryKey }: { primaryKey?: string } = {},
  fallback: SelectionKey = '{unknown}',
): SelectionKey {
  const fields = record as Record<string, SelectionKey | null | undefined>
  return (primaryKey ? fields[primaryKey] : (fields.id ?? fields.key)) ?? fallback
}

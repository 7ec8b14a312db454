import { isEqual } from 'es-toolkit'
import { useMemo, useState } from 'react'
import type { PlatformRecord } from '@/core/store/record'
import { sortByPriority } from '@/domain/rates/rules/priority'
import type { RecordId } from '@/domain/records/values'

export interface OrderedRule extends PlatformRecord {
  sort_order: number
}

/** The order of rules as the user puts it, until it is saved or the platform's own order changes. */
export function useRuleOrder(rules: readonly OrderedRule[]) {
  const known = useMemo(() => sortByPriority(rules).map(({ id }) => id), [rules])
  const [order, setOrder] = useState({ known, stored: known, ids: known })
  if (!isEqual(order.known, known)) {
    // a saved order comes back with the next sync: what was moved since then stays
    setOrder(isEqual(order.stored, known) ? { ...order, known } : { known, stored: known, ids: known })
  }
  return {
    ids: order.ids,
    isChanged: !isEqual(order.ids, order.stored),
    change: (ids: RecordId[]) => setOrder((current) => ({ ...current, ids })),
    reset: () => setOrder((current) => ({ ...current, ids: current.stored })),
    markSaved: (stored: RecordId[]) => setOrder((current) => ({ ...current, stored })),
  }
}

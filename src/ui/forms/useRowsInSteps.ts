import { useEffect, useState } from 'react'
import { useFieldHold } from './engine/useFieldHold'

type RowKey = string | number

const rowsPerStep = 6

const noRows: ReadonlySet<RowKey> = new Set()

/**
 * Tells which rows of a long list can show by now. A hundred new ones at once would keep the page from
 * answering for a second; rows also find out their prices, so a submit waits for the last.
 */
export function useRowsInSteps(keys: readonly RowKey[]): (key: RowKey) => boolean {
  const [shown, setShown] = useState(noRows)
  const waiting = keys.filter((key) => !shown.has(key))
  const next = waiting.slice(0, rowsPerStep)
  useEffect(() => {
    if (!next.length) return
    const timer = setTimeout(() => setShown((current) => new Set([...current, ...next])))
    return () => clearTimeout(timer)
  })
  useFieldHold('', waiting.length ? 'busy' : undefined)
  return (key) => shown.has(key) || next.includes(key)
}

import type { ImportCell, ImportSourceRow } from '../importTypes'
import { cellText } from './cellText'

const kinds = ['number', 'boolean', 'object', 'string']

const rank = (cell: ImportCell) =>
  cell === undefined || cell === null ? kinds.length : kinds.indexOf(typeof cell)

function compareCells(one: ImportCell, other: ImportCell): number {
  if (rank(one) !== rank(other)) return rank(one) - rank(other)
  return one! < other! ? -1 : Number(one! > other!)
}

function findValues(rows: readonly ImportSourceRow[], index: number): readonly ImportCell[] {
  const values = new Map<string, ImportCell>()
  for (const row of rows) {
    const key = cellText(row[index])
    if (!values.has(key)) values.set(key, row[index])
  }
  return [...values.values()].sort(compareCells)
}

/** Several pieces of a page ask for the same values at every change. */
const known = new WeakMap<readonly ImportSourceRow[], Map<number, readonly ImportCell[]>>()

/** The different values of a column in ascending order, an empty one last. */
export function distinctSourceValues(rows: readonly ImportSourceRow[], index: number): readonly ImportCell[] {
  const ofRows = known.get(rows) ?? new Map<number, readonly ImportCell[]>()
  known.set(rows, ofRows)
  const values = ofRows.get(index) ?? findValues(rows, index)
  ofRows.set(index, values)
  return values
}

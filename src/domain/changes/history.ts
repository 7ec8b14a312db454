import { isEqual, sortBy } from 'es-toolkit'
import type { ModelChange } from '@/domain/records/messages'
import { applyModelChange, rewindModelChanges } from './replay'

const isEmpty = (value: unknown): boolean => value === null || value === undefined || value === ''

export interface AttributeChoice {
  /** Leaves out all others. */
  only?: readonly string[]
  except?: readonly string[]
}

/** The attributes that took several values; of payments one date is already worth seeing. */
export function selectChangedAttributes(
  changes: readonly ModelChange[],
  { only, except }: AttributeChoice = {},
): string[] {
  const valuesByName = new Map<string, Set<string>>()
  for (const [name, pair] of changes.flatMap((change) => Object.entries(change.changes ?? {}))) {
    const values = valuesByName.get(name) ?? new Set()
    valuesByName.set(name, values)
    for (const value of pair) if (!isEmpty(value)) values.add(JSON.stringify(value))
  }
  return [...valuesByName.keys()].filter(
    (name) =>
      (!only || only.includes(name)) &&
      !except?.includes(name) &&
      (name === 'paid_at' || (valuesByName.get(name)?.size ?? 0) > 1),
  )
}

interface HistoryRow {
  change: ModelChange
  /** The values after the change, in the order of the names. */
  attributes: { key: string; value: unknown; isChanged: boolean }[]
}

/** What the attributes were after each change, oldest first. */
export function listHistory(
  model: object,
  changes: readonly ModelChange[],
  names: readonly string[],
): HistoryRow[] {
  const valueOf = (state: object, name: string): unknown => state[name as keyof typeof state]
  let state = rewindModelChanges(model, changes)
  return sortBy(changes, ['id']).map((change) => {
    const before = state
    state = applyModelChange(state, change)
    const attributes = names.map((key) => {
      const value = valueOf(state, key)
      return { key, value, isChanged: !isEqual(value, valueOf(before, key)) }
    })
    return { change, attributes }
  })
}

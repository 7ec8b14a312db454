import { useLayoutEffect, useRef, useState } from 'react'
import type { FilterEntry, FilterQuery } from '@/core/filter/query'
import { type KeyedEntry, keepKeys, withKeys } from './filterLevel'

interface FilterLevelOptions {
  value: FilterQuery
  onChange: (value: FilterQuery) => void
  /** Puts the given entries in the place of the level, once there is too little left to group. */
  onDisband?: (entries: readonly FilterEntry[]) => void
}

const hasEntries = (keyed: readonly KeyedEntry[], entries: readonly FilterEntry[]) =>
  keyed.length === entries.length && keyed.every(({ entry }, index) => entry === entries[index])

/** The entries of one level of a filter, and the ways to change them. */
export function useFilterLevel({ value, onChange, onDisband }: FilterLevelOptions) {
  const [known, setKnown] = useState(() => withKeys(value.q))
  const entries = hasEntries(known, value.q) ? known : keepKeys(value.q, known)
  if (entries !== known) setKnown(entries)

  // several rows may report before the next render: each change builds on the one before it
  const latest = useRef({ value, entries })
  useLayoutEffect(() => {
    latest.current = { value, entries }
  })

  function change(query: FilterQuery, next: KeyedEntry[]) {
    latest.current = { value: query, entries: next }
    setKnown(next)
    if (onDisband && next.length === 1) onDisband(query.q)
    else onChange(query)
  }

  return {
    entries,
    changeEntries(edit: (entries: readonly KeyedEntry[]) => KeyedEntry[]) {
      const next = edit(latest.current.entries)
      const query = { ...latest.current.value, q: next.map(({ entry }) => entry) }
      // without alternatives "or" would accept nothing, where no condition means everything
      change(next.length || query.logic !== 'Or' ? query : { ...query, logic: 'And' }, next)
    },
    toggleLogic() {
      const { value: query, entries: same } = latest.current
      change({ ...query, logic: query.logic === 'Or' ? 'And' : 'Or' }, same)
    },
  }
}

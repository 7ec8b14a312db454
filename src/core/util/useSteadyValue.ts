import { isEqual } from 'es-toolkit'
import { useState } from 'react'

/** The same object for as long as its content is, for settings that a page writes out in its markup. */
export function useSteadyValue<Value>(
  value: Value,
  isSame: (one: Value, other: Value) => boolean = isEqual,
): Value {
  const [kept, keep] = useState(value)
  if (Object.is(kept, value) || isSame(kept, value)) return kept
  keep(value)
  return value
}

/** For what holds many records: looks no further than the members themselves. */
export function hasSameMembers(one: object, other: object): boolean {
  const members = Object.entries(one)
  const others = new Map(Object.entries(other))
  return members.length === others.size && members.every(([key, value]) => Object.is(value, others.get(key)))
}

import { isEqual } from 'es-toolkit'
import { useEffect, useEffectEvent, useState } from 'react'

interface SettledValueOptions<Value> {
  /** What is stored now. */
  stored: Value
  store: (value: Value) => void
  /** What a typed value is stored as, where that differs. */
  toStored?: (value: Value) => Value
}

/** Milliseconds of rest after which what is typed counts. */
const restTime = 450

const unchanged = <Value>(value: Value) => value

/**
 * What someone types into a filter, stored once it comes to rest: each stored value is a step of the
 * history. A value that is stored from elsewhere takes the place of what was typed.
 */
export function useSettledValue<Value>({ stored, store, toStored = unchanged }: SettledValueOptions<Value>) {
  const [typed, setTyped] = useState<{ value: Value; stored: Value }>()
  const isCurrent = typed !== undefined && isEqual(typed.stored, stored)
  // gone for good, or it would be stored once the filter that it was typed over returns
  if (typed && !isCurrent) setTyped((latest) => (latest === typed ? undefined : latest))
  const isUnsettled = isCurrent && !isEqual(toStored(typed.value), stored)

  function settle() {
    if (!typed || !isUnsettled) return
    setTyped({ value: typed.value, stored: toStored(typed.value) })
    store(typed.value)
  }

  const settleAfterRest = useEffectEvent(settle)
  useEffect(() => {
    if (!typed || !isUnsettled) return
    const timer = setTimeout(() => settleAfterRest(), restTime)
    return () => clearTimeout(timer)
  }, [typed, isUnsettled])

  return {
    value: isCurrent ? typed.value : stored,
    isUnsettled,
    // what was stored a moment ago may not have come back yet
    type: (value: Value) =>
      setTyped((before) => ({ value, stored: isCurrent && before ? before.stored : stored })),
    /** Stores at once what was typed: for when the input is left. */
    settle,
  }
}

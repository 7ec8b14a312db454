import { isEqual } from 'es-toolkit'
import { useEffect, useEffectEvent } from 'react'
import { useStateRef } from '@/core/util/useStateRef'
import { useFieldHold } from '@/ui/forms/engine/useFieldHold'

interface SettledValueOptions<Value> {
  /** What is stored now. */
  stored: Value
  store: (value: Value) => void
  /** What a typed value is stored as, where that differs. */
  toStored?: (value: Value) => Value
  /** Milliseconds of rest after which what is typed counts. */
  restTime?: number
}

const unchanged = <Value>(value: Value) => value

/**
 * What someone types into a filter, stored once it comes to rest: each stored value may be a step of the
 * history. A value that is stored from elsewhere takes the place of what was typed. A form around it has what
 * is typed stored before it is sent.
 */
export function useSettledValue<Value>({
  stored,
  store,
  toStored = unchanged,
  restTime = 450,
}: SettledValueOptions<Value>) {
  const [typed, setTyped, latest] = useStateRef<{ value: Value; stored: Value } | undefined>(undefined)
  const isCurrent = typed !== undefined && isEqual(typed.stored, stored)
  // gone for good, or it would be stored once the filter that it was typed over returns
  if (typed && !isCurrent) setTyped((now) => (now === typed ? undefined : now))
  const isUnsettled = isCurrent && !isEqual(toStored(typed.value), stored)

  /** Also takes what an input hands over at this very moment, as when it is left. */
  function settle() {
    const now = latest.current
    if (!now || !isEqual(now.stored, stored) || isEqual(toStored(now.value), stored)) return
    setTyped({ value: now.value, stored: toStored(now.value) })
    store(now.value)
  }

  useFieldHold(undefined, isUnsettled ? settle : undefined)
  const settleAfterRest = useEffectEvent(settle)
  useEffect(() => {
    if (!typed || !isUnsettled) return
    const timer = setTimeout(() => settleAfterRest(), restTime)
    return () => clearTimeout(timer)
  }, [typed, isUnsettled, restTime])

  return {
    value: isCurrent ? typed.value : stored,
    isUnsettled,
    // what was stored a moment ago may not have come back yet
    type: (value: Value) => setTyped((before) => ({ value, stored: before ? before.stored : stored })),
    /** Stores at once what was typed: for when the input is left. */
    settle,
  }
}

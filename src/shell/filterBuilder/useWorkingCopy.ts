import { isEqual } from 'es-toolkit'
import { useEffect, useEffectEvent, useState } from 'react'

const restBeforeReport = 250

/**
 * A copy that takes every edit at once, and reports it when the edits come to rest. It starts again from a
 * value that changed elsewhere.
 */
export function useWorkingCopy<Value>(value: Value, onChange: (value: Value) => void) {
  const [reported, setReported] = useState(value)
  const [copy, setCopy] = useState(value)
  if (value !== reported && !isEqual(value, reported)) {
    setReported(value)
    setCopy(value)
  }
  const isPending = copy !== reported

  /** Reports the edits now. */
  function report() {
    if (!isPending) return
    setReported(copy)
    onChange(copy)
  }

  const reportLater = useEffectEvent(report)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each edit starts the wait anew
  useEffect(() => {
    if (!isPending) return
    const timer = setTimeout(() => reportLater(), restBeforeReport)
    return () => clearTimeout(timer)
  }, [copy, isPending])

  return { copy, setCopy, report }
}

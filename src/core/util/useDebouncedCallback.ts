import { type DependencyList, useCallback, useState } from 'react'

interface DebounceOptions {
  /** Milliseconds of rest before the callback runs. */
  delay: number
  /** The longest that steady calls can hold it up. */
  maxDelay?: number
}

interface Waiting<Result> {
  resolve: (result: Result | PromiseLike<Result>) => void
  reject: (error: unknown) => void
}

/** Runs the last of a burst of calls; each call gets the result of the run that covers it. */
export function createDebouncer<Result>() {
  let timer: ReturnType<typeof setTimeout> | undefined
  let burstStart: number | undefined
  let waiting: Waiting<Result>[] = []

  async function run(callback: () => Result | Promise<Result>) {
    const covered = waiting
    waiting = []
    burstStart = undefined
    try {
      const result = await callback()
      for (const { resolve } of covered) resolve(result)
    } catch (error) {
      for (const { reject } of covered) reject(error)
    }
  }

  return (callback: () => Result | Promise<Result>, { delay, maxDelay }: DebounceOptions) =>
    new Promise<Result>((resolve, reject) => {
      clearTimeout(timer)
      waiting.push({ resolve, reject })
      const isHeldUp = burstStart !== undefined && maxDelay && Date.now() - burstStart > maxDelay
      if (isHeldUp) void run(callback)
      else burstStart ??= Date.now()
      // a forced run may have begun too early for what follows, so the timer stands all the same
      timer = setTimeout(() => void run(callback), delay)
    })
}

/**
 * The callback with its calls held back until they come to rest. The function is a new one whenever the
 * callback, or what the given dependencies name, changes.
 */
export function useDebouncedCallback<Arguments extends unknown[], Result>(
  callback: (...values: Arguments) => Result | Promise<Result>,
  { delay, maxDelay }: DebounceOptions,
  dependencies: DependencyList = [callback],
): (...values: Arguments) => Promise<Result> {
  const [debounce] = useState(() => createDebouncer<Result>())
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller says what the callback depends on
  return useCallback(
    (...values: Arguments) => debounce(() => callback(...values), { delay, maxDelay }),
    [debounce, delay, maxDelay, ...dependencies],
  )
}

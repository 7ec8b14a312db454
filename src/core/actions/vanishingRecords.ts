import { atom, useAtomValue, useSetAtom } from 'jotai'
import { useCallback, useEffect, useRef, useState } from 'react'
import { useIsLeft } from '../router/context'

/**
 * An action that deletes, cancels or books a record takes it out of the store before its toast and
 * navigation have run. So a page doesn't judge by the store alone: while any action runs, it holds on
 * to the record that it had, and only afterwards counts it as not found.
 */
const runningActionsAtom = atom(0)
const isActionRunningAtom = atom((get) => get(runningActionsAtom) > 0)
const neverAtom = atom(false)

/** Whether an action runs; always false, and never drawn anew for it, for who doesn't mind. */
export const useIsActionRunning = (minds = true): boolean =>
  useAtomValue(minds ? isActionRunningAtom : neverAtom)

/** Runs an action during which pages hold on to records that vanish; navigate inside it. */
export function useKeepRecordsWhile(): <Result>(run: () => Promise<Result>) => Promise<Result> {
  const setRunning = useSetAtom(runningActionsAtom)
  return useCallback(
    async (run) => {
      setRunning((count) => count + 1)
      try {
        return await run()
      } finally {
        setRunning((count) => count - 1)
      }
    },
    [setRunning],
  )
}

/** Whether an action runs, or the page that it leads to isn't there yet. */
function useIsActing(): boolean {
  const isActionRunning = useIsActionRunning()
  return useIsLeft() || isActionRunning
}

/**
 * The value that a page rests on, such as its store record; the one before while an action runs in
 * which it vanished, and until the next page is there. `key` says whose value it is: another key never
 * gives the old one.
 */
export function useKeptRecord<Value extends object>(
  value: Value | null | undefined,
  key: string | number | null | undefined,
): Value | undefined {
  const isHeld = useIsActing()
  const shown = useRef<{ key: typeof key; value?: Value }>({ key })
  const current = value ?? (isHeld && shown.current.key === key ? shown.current.value : undefined)
  useEffect(() => {
    shown.current = { key, value: current }
  })
  return current
}

/** An answer as it was before an action that runs: what the action itself takes out of it is no news. */
export function useAnswerBeforeAction<Answer>(answer: Answer | undefined): Answer | undefined {
  const isHeld = useIsActing()
  const [held, setHeld] = useState(answer)
  if (!isHeld && held !== answer) setHeld(answer)
  return isHeld ? (held ?? answer) : answer
}

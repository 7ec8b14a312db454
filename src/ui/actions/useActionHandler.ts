/*
 * Runs actions handed over at call time through the shared executor, and keeps track of which one
 * is under way and what the last successful call returned. A context given with the call goes
 * before the hook's own; if both are absent, the executor falls back to the surroundings.
 */
import { useState } from 'react'
import type { Action } from './action'
import { useExecuteAction } from './useExecuteAction'

interface ActionHandlerOptions {
  onActionExecuted?: (action: Action, context: unknown) => void
  /** What the actions apply to, unless a call tells otherwise. */
  context?: unknown
}

/** Runs whichever action is chosen, for controls that offer several. */
export function useActionHandler({ onActionExecuted, context }: ActionHandlerOptions = {}) {
  const executeAction = useExecuteAction()
  const [currentlyExecutingAction, setExecutingAction] = useState<Action>()
  const [actionResult, setActionResult] = useState<unknown>()

  async function onAction(action: Action | undefined, givenContext?: unknown): Promise<unknown> {
    if (!action) {
      throw new Error(
        "The useActionHandler expects an 'action' parameter, either in the hook call (defaultAction), or the callback",
      )
    }
    try {
      const result = await executeAction({
        action,
        context: givenContext ?? context,
        // Set at the start rather than at the call, so no action is marked as executing while its
        // question is still open.
        onStart: () => setExecutingAction(action),
      })
      // Wrapped in a function because React would call a result that is itself a function as a
      // state updater.
      setActionResult(() => result)
      onActionExecuted?.(action, context)
      return result
    } finally {
      setExecutingAction(undefined)
    }
  }

  return { onAction, currentlyExecutingAction, actionResult }
}

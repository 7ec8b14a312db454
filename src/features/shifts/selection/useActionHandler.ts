/*
 * Runs an action through executeAction and keeps in state which one is under way and what the last
 * one gave. onAction waits for the action, stores its result, calls onActionExecuted and returns
 * the result; when the action fails, those steps are skipped and the error goes to the caller. All
 * calls share one state, so of two that overlap the first to end clears the mark of both.
 */
import { useState } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { useHistory } from '@/core/router/context'
import type { Action } from '@/ui/actions/action'
import { useActionContext } from '@/ui/actions/context'
import { executeAction } from '@/ui/actions/executeAction'

interface ActionHandlerOptions {
  onActionExecuted?: (action: Action, context: unknown) => void
  /** What the actions apply to, unless a call tells otherwise. */
  context?: unknown
}

/**
 * Rejects only when it is called, so an action that opens no dialog can do without the provider.
 */
const refuseDialog = () => Promise.reject(new Error('Actions need a feedback provider to ask and to tell'))

/** Runs whichever action is chosen, for controls that offer several. */
export function useActionHandler({ onActionExecuted, context }: ActionHandlerOptions = {}) {
  const surroundingContext = useActionContext()
  const feedback = useFeedback()
  const history = useHistory()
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
        context: givenContext ?? context ?? surroundingContext,
        showDialog: feedback?.showDialog ?? refuseDialog,
        history,
        onStart: () => setExecutingAction(action),
      })
      // Wrapped in a function, because React would call a result that is itself a function instead
      // of storing it.
      setActionResult(() => result)
      onActionExecuted?.(action, context)
      return result
    } finally {
      setExecutingAction(undefined)
    }
  }

  return { onAction, currentlyExecutingAction, actionResult }
}

import { useLayoutEffect, useRef, useState } from 'react'
import { toArray } from '@/core/util/lists'
import { ignorePress } from '../buttons/busyPress'
import type { Action, ActionEvent } from './action'
import type { ExecuteActionOptions } from './executeAction'
import { useExecuteAction } from './useExecuteAction'

interface UseActionOptions extends Pick<ExecuteActionOptions, 'context' | 'onStart' | 'onComplete'> {
  action: Action | undefined
}

type ActionEventHandlers = Record<string, (event: ActionEvent) => void>

interface ActionBinding {
  /** Runs the action; without a context it applies to the control's own, or to that of its surroundings. */
  onAction: (context?: unknown, event?: ActionEvent) => Promise<unknown>
  /** For the control's element. */
  eventHandlers: ActionEventHandlers
  /** The result of the last finished run. */
  actionResult: unknown
  isExecuting: boolean
}

/** Binds an action to a control. */
export function useAction({ action, context, onStart, onComplete }: UseActionOptions): ActionBinding {
  const executeAction = useExecuteAction()
  const [isExecuting, setIsExecuting] = useState(false)
  const [actionResult, setActionResult] = useState<unknown>()
  const latest = useRef(action)
  useLayoutEffect(() => {
    latest.current = action
  })

  async function onAction(givenContext?: unknown, event?: ActionEvent) {
    event?.preventDefault()
    event?.stopPropagation()
    if (!action) return
    setIsExecuting(true)
    try {
      const result = await executeAction({
        action,
        readLatest: () => latest.current,
        context: givenContext ?? context,
        onStart,
        onComplete,
        mouseEvent: event,
      })
      setActionResult(() => result)
      return result
    } finally {
      setIsExecuting(false)
    }
  }

  const triggers = action ? toArray(action.trigger ?? 'onClick') : []
  const eventHandlers: ActionEventHandlers = Object.fromEntries(
    // a second press must not do it all again
    triggers.map((name) => [name, isExecuting ? ignorePress : (event) => void onAction(undefined, event)]),
  )
  return { onAction, eventHandlers, actionResult, isExecuting }
}

/*
 * Draws an action as a button and runs it. `useResolvedAction` turns the description into what is
 * shown for this context, while `useAction` supplies the event handlers and the busy state.
 */
import { Button, type ButtonProps } from '../buttons/Button'
import type { Action } from './action'
import { toIconNameOnly } from './actionIcon'
import { useResolvedAction } from './resolveActionDisplay'
import { useAction } from './useAction'

export interface ActionButtonProps extends ButtonProps {
  action: Action
  /** What the action applies to. */
  context?: unknown
  /** Called after each completed run. */
  onExecuted?: (result: unknown, context: unknown, action: Action) => void
}

export function ActionButton({ action, context, onExecuted, ...props }: ActionButtonProps) {
  const resolved = useResolvedAction(action, context)
  const { eventHandlers, isExecuting } = useAction({
    action,
    context,
    // Passes on the context that the run used, which may come from an `ActionContext` when no
    // `context` is given.
    onComplete: (result, usedContext) => onExecuted?.(result, usedContext, action),
  })
  // The order of the spreads matters: props override the action's look, and the action's handlers
  // override a caller's `onClick`.
  return (
    <Button
      icon={toIconNameOnly(resolved?.icon)}
      rightIcon={resolved?.rightIcon}
      label={resolved?.label}
      variant={resolved?.variant}
      plain={resolved?.plain}
      disabled={resolved?.isDisabled}
      isLoading={isExecuting}
      {...props}
      {...eventHandlers}
    />
  )
}

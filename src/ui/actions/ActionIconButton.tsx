/*
 * Draws an action as a button with just an icon, and runs it through the same two hooks as
 * `ActionButton`. The label becomes the title where it can.
 */
import { IconButton, type IconButtonProps } from '../buttons/IconButton'
import type { ActionButtonProps } from './ActionButton'
import { toIconNameOnly } from './actionIcon'
import { useResolvedAction } from './resolveActionDisplay'
import { useAction } from './useAction'

interface ActionIconButtonProps
  extends IconButtonProps,
    Pick<ActionButtonProps, 'action' | 'context' | 'onExecuted'> {}

export function ActionIconButton({ action, context, onExecuted, ...props }: ActionIconButtonProps) {
  const resolved = useResolvedAction(action, context)
  const { eventHandlers, isExecuting } = useAction({
    action,
    context,
    onComplete: (result, usedContext) => onExecuted?.(result, usedContext, action),
  })
  const label = resolved?.label
  // A title has to be text, so an empty label or an element gives way to the action's own title.
  // Handlers are spread last, so a caller's `onClick` can't replace the run.
  return (
    <IconButton
      icon={toIconNameOnly(resolved?.icon) ?? 'question'}
      title={typeof label === 'string' && label ? label : resolved?.title}
      variant={resolved?.variant}
      tooltip={resolved?.tooltip}
      disabled={resolved?.isDisabled}
      isLoading={isExecuting}
      {...props}
      {...eventHandlers}
    />
  )
}

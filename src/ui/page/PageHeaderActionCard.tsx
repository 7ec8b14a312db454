import type { Action } from '../actions/action'
import { useResolvedAction } from '../actions/resolveActionDisplay'
import { useAction } from '../actions/useAction'
import { PageActionCard } from './PageActionCard'

interface PageHeaderActionCardProps {
  action: Action
  /** What the action applies to. */
  context?: unknown
}

/** An action of the page header that has a title and facts of its own. */
export function PageHeaderActionCard({ action, context }: PageHeaderActionCardProps) {
  const shown = useResolvedAction(action, context)
  const { eventHandlers, isExecuting } = useAction({ action, context })
  return (
    <PageActionCard
      icon={shown?.icon}
      color={action.variant}
      title={shown?.title}
      subTitle={shown?.subTitle}
      meta={shown?.meta}
      isLoading={isExecuting}
      disabled={shown?.isDisabled}
      {...eventHandlers}
    />
  )
}

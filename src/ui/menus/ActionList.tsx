import type { ReactNode } from 'react'
import type { Action } from '../actions/action'
import { ActionContext } from '../actions/context'
import { ContextMenuPanel } from './ContextMenuPanel'

export type ActionListEntry = Action | 'separator'

interface ActionListProps {
  items: readonly ActionListEntry[] | ((context: unknown) => readonly ActionListEntry[])
  /** What the actions apply to. */
  context?: unknown
  /** Takes over from the actions' own runners. */
  onAction?: Action['actionHandler']
  /** Called after an action has run: the moment to close the menu. */
  onSelectItem?: () => void
  children?: ReactNode
}

/** A menu of actions that all apply to the same thing. */
export function ActionList({ items, context, onAction, onSelectItem, children }: ActionListProps) {
  const entries = typeof items === 'function' ? items(context) : items
  return (
    <ActionContext value={context}>
      <ContextMenuPanel
        items={entries.map((entry) => {
          if (entry === 'separator') return '-'
          return onAction ? { ...entry, onAction: () => onAction(entry, context) } : entry
        })}
        onSelectItem={onSelectItem}
      >
        {children}
      </ContextMenuPanel>
    </ActionContext>
  )
}

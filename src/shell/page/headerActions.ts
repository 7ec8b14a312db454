import { atom, useAtomValue, useSetAtom } from 'jotai'
import { type DependencyList, useLayoutEffect, useMemo, useRef } from 'react'
import { hasSameMembers } from '@/core/util/useSteadyValue'
import type { Action } from '@/ui/actions/action'
import { useTabContext } from '../tabs/context'

/** An action in the header of its page. */
export interface PageAction extends Action {
  /** Unique within the page. */
  key: string
}

/** The keys of the way back: the page's own, and the one to the page above it. */
export const backKey = 'back'
export const parentKey = 'parent'

type ActionsByTab = Record<string, readonly PageAction[]>

/** The header actions of every tab; an app without tabs has its own under "default". */
export const pageHeaderActionsState = atom<ActionsByTab>({})

const usePageTabId = (): string => useTabContext()?.tab.id ?? 'default'

const noActions: readonly PageAction[] = []

/** What the header of the current tab shows. */
export function usePageHeaderActions(): readonly PageAction[] {
  const tabId = usePageTabId()
  return useAtomValue(useMemo(() => atom((get) => get(pageHeaderActionsState)[tabId] ?? noActions), [tabId]))
}

/** Actions with a known key take the place of the one there; the others follow. */
function placeActions(shown: readonly PageAction[], given: readonly PageAction[]): PageAction[] {
  const byKey = new Map([...shown, ...given].map((action) => [action.key, action]))
  return [...byKey.values()]
}

export interface PageActionRegistry {
  registerPageActions: (...actions: readonly PageAction[]) => void
  unregisterPageActions: (...keys: readonly string[]) => void
}

/** Changes the header actions of the current tab, without listening to them. */
export function usePageActionRegistry(): PageActionRegistry {
  const tabId = usePageTabId()
  const setActions = useSetAtom(pageHeaderActionsState)
  return useMemo(() => {
    const change = (update: (shown: readonly PageAction[]) => PageAction[]) =>
      setActions(({ [tabId]: shown = noActions, ...others }) => {
        const actions = update(shown)
        return actions.length ? { ...others, [tabId]: actions } : others
      })
    return {
      // copies, so that the same action given again shows afresh
      registerPageActions: (...actions) =>
        change((shown) =>
          placeActions(
            shown,
            actions.map((action) => ({ ...action })),
          ),
        ),
      unregisterPageActions: (...keys) => change((shown) => shown.filter(({ key }) => !keys.includes(key))),
    }
  }, [tabId, setActions])
}

interface Registered {
  actions: readonly PageAction[]
  dependencies: DependencyList
}

const nothingRegistered: Registered = { actions: noActions, dependencies: [] }

/** Shows the given actions in the header of the current tab for as long as the component is there. */
export function usePageActions(actions: readonly PageAction[], dependencies: DependencyList = []): void {
  const { registerPageActions, unregisterPageActions } = usePageActionRegistry()
  const registered = useRef(nothingRegistered)

  // runs after every render, as most actions are made anew in each; only the header listens to them
  useLayoutEffect(() => {
    const before = registered.current
    if (hasSameMembers(before.actions, actions) && hasSameMembers(before.dependencies, dependencies)) return
    const keys = new Set(actions.map(({ key }) => key))
    const gone = before.actions.map(({ key }) => key).filter((key) => !keys.has(key))
    if (gone.length) unregisterPageActions(...gone)
    if (actions.length) registerPageActions(...actions)
    registered.current = { actions, dependencies }
  })

  useLayoutEffect(
    () => () => {
      const { actions } = registered.current
      registered.current = nothingRegistered
      if (actions.length) unregisterPageActions(...actions.map(({ key }) => key))
    },
    [unregisterPageActions],
  )
}

/** As `usePageActions` for one action, or none. A changed dependency shows the same action afresh. */
export const usePageAction = (action?: PageAction | null | false, dependencies?: DependencyList): void =>
  usePageActions(action ? [action] : noActions, dependencies)

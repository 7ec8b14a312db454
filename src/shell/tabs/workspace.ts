import { atom, type PrimitiveAtom } from 'jotai'
import { hasWaitingForms, waitForForms } from '@/core/actions/waitingForms'
import type { NavigationAction, RouterHistory } from '@/core/router/history'
import { type NavigationTarget, type RouterLocation, toHref, toLocation } from '@/core/router/location'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { uniqueId } from '@/core/util/uniqueId'
import type { IconName } from '@/ui/icons/iconNames'
import { getTrail } from '../routes/trail'
import type { OpenTabsState } from './openTabs'
import { createTabHistory, withTab } from './tabHistory'
import { createTabTrail, type TabTrail } from './tabTrail'

/** What a tab's screen tells about itself. */
export interface TabMeta {
  isLoading: boolean
  title?: string
  icon?: IconName
}

export interface WorkspaceTab {
  id: string
  /** Where this tab is; its screens read and navigate with it. */
  history: RouterHistory
  metaState: PrimitiveAtom<TabMeta>
}

interface OpenTab extends WorkspaceTab {
  trail: TabTrail
}

export interface WorkspaceState<Tab = WorkspaceTab> {
  tabs: readonly Tab[]
  activeTab: Tab
  /** Closed, with a page that stays until a form on it is sent. */
  closingTabs: readonly Tab[]
  /** The pages cover the whole window. */
  isMaximized: boolean
}

type TabOrId = WorkspaceTab | string

/** Those that give a boolean tell whether they changed something. */
export interface WorkspaceOperations {
  activateTab: (tab: TabOrId) => boolean
  activateNextTab: () => boolean
  activatePreviousTab: () => boolean
  /** The last tab stays. */
  closeTab: (tab: TabOrId) => boolean
  closeCurrentTab: () => boolean
  moveTab: (tab: TabOrId, index: number) => boolean
  setIsMaximized: (value: boolean | ((wasMaximized: boolean) => boolean)) => void
}

export interface Workspace {
  operations: WorkspaceOperations
  /** The same object until the tabs themselves change. */
  getState: () => WorkspaceState
  /** Also told when a tab goes elsewhere. */
  listen: (listener: () => void) => () => void
  /** Follows the page's history until the returned function is called. */
  connect: () => () => void
  describe: () => OpenTabsState
}

const start: RouterLocation = { pathname: '/', search: '', hash: '' }

const isAt = (location: RouterLocation, { trail }: OpenTab) => toHref(trail.location) === toHref(location)

/** A page adds its view to its address: a bookmark of the page alone leads to the same tab. */
const showsView = ({ pathname, search }: RouterLocation, { trail }: OpenTab) =>
  !search && trail.location.pathname === pathname && /^\?view=\d+$/.test(trail.location.search)

/**
 * Tabs that share the browser's one history: each of its entries names a tab, and every navigation ends
 * in exactly one. Making a workspace touches nothing outside it; `connect` does.
 */
export function createWorkspace(browser: RouterHistory, stored?: OpenTabsState): Workspace {
  const listeners = new Set<() => void>()
  let state = openFirstTabs()
  /** The last location of the page that reached its tab. */
  let received = browser.location
  /** Where a screen that steps back has to arrive. */
  let expected: RouterLocation | undefined
  /** Its user is gone: what a screen still waited for must not move the page of whoever came after. */
  let isLeft = false

  function notify() {
    for (const listener of [...listeners]) listener()
  }

  function update(changes: Partial<WorkspaceState<OpenTab>>) {
    const next = { ...state, ...changes }
    if (
      next.tabs === state.tabs &&
      next.activeTab === state.activeTab &&
      next.closingTabs === state.closingTabs &&
      next.isMaximized === state.isMaximized
    )
      return
    state = next
    notify()
  }

  function createTab(id: string, first: NavigationTarget): OpenTab {
    const trail = createTabTrail(toLocation(first, start))
    trail.listen(notify)
    const history = createTabHistory(id, {
      trail,
      browser,
      isShown: () => !isLeft && state.activeTab.id === id,
      onStep: (place) => {
        expected = place
      },
    })
    return { id, trail, history, metaState: atom<TabMeta>({ isLoading: false }) }
  }

  /** The stored tabs, and one that shows the page's own address: an open one if there is any. */
  function openFirstTabs(): WorkspaceState<OpenTab> {
    const { location } = browser
    const tabs = (stored?.tabs ?? []).map((tab) => createTab(tab.id, tab.location ?? '/'))
    const tabsHere = tabs.filter((tab) => isAt(location, tab))
    const found =
      tabsHere.find(({ id }) => id === location.state?.tabId) ??
      tabsHere[0] ??
      tabs.find((tab) => showsView(location, tab))
    const activeTab = found ?? createTab(uniqueId(), location)
    return { tabs: found ? tabs : [...tabs, activeTab], activeTab, closingTabs: [], isMaximized: false }
  }

  function findTab(tab: TabOrId): OpenTab | undefined {
    const id = typeof tab === 'string' ? tab : tab.id
    return state.tabs.find((open) => open.id === id)
  }

  /** What happens in place of a navigation that would reach no tab, or the wrong one. */
  function redirect(location: RouterLocation, action: NavigationAction) {
    const place = expected
    expected = undefined
    // between the last two places of a tab the user may have looked at another
    const isElsewhere =
      place && (place.state?.tabId !== location.state?.tabId || toHref(place) !== toHref(location))
    if (action === 'pop' && isElsewhere) return () => stepTo(place)
    if (location.state?.tabId) return undefined
    return () => browser.push(withTab(location, state.activeTab.id))
  }

  function stepTo(place: RouterLocation) {
    state.activeTab.trail.arrive(place, 'pop')
    browser.push(place)
  }

  function receive(location: RouterLocation, action: NavigationAction) {
    const id = location.state?.tabId ?? state.activeTab.id
    const known = findTab(id)
    const tab = known ?? createTab(id, location)
    // whoever opens a tab comes from another page, which the first page in it has to know
    if (!known) getTrail(tab.history)
    const isOnlyShown = known && tab !== state.activeTab && isAt(location, tab)
    const isSamePath = location.pathname === received.pathname
    received = location
    update({
      tabs: known ? state.tabs : [...state.tabs, tab],
      activeTab: tab,
      // the way back may open it again
      closingTabs: known ? state.closingTabs : state.closingTabs.filter((closing) => closing.id !== id),
      isMaximized: state.isMaximized && isSamePath,
    })
    if (!isOnlyShown) tab.trail.arrive(location, action)
  }

  function show({ id, trail }: OpenTab) {
    browser.push(withTab(trail.location, id))
  }

  function activateTab(tabOrId: TabOrId) {
    const tab = findTab(tabOrId)
    if (!tab || tab === state.activeTab) return false
    show(tab)
    return true
  }

  function activateNeighbour(step: 1 | -1) {
    const { tabs, activeTab } = state
    const neighbour = tabs.at((tabs.indexOf(activeTab) + step) % tabs.length)
    return neighbour !== undefined && activateTab(neighbour)
  }

  function closeTab(tabOrId: TabOrId) {
    const tab = findTab(tabOrId)
    const [firstOther] = state.tabs.filter((open) => open !== tab)
    if (!tab || !firstOther) return false
    const activeTab =
      tab === state.activeTab ? (state.tabs[state.tabs.indexOf(tab) - 1] ?? firstOther) : state.activeTab
    if (activeTab !== state.activeTab) show(activeTab)
    const isWaiting = hasWaitingForms(tab.history)
    update({
      tabs: state.tabs.filter((open) => open !== tab),
      activeTab,
      closingTabs: isWaiting ? [...state.closingTabs, tab] : state.closingTabs,
    })
    if (isWaiting) void leavePage(tab)
    return true
  }

  /** The page is held for its forms as when it is left for another. */
  async function leavePage(tab: OpenTab) {
    tab.trail.arrive(toLocation(staffRoutes.newTab, start), 'push')
    await waitForForms(tab.history)
    update({ closingTabs: state.closingTabs.filter((closing) => closing !== tab) })
  }

  function moveTab(tabOrId: TabOrId, index: number) {
    const tab = findTab(tabOrId)
    const target = Math.min(index, state.tabs.length - 1)
    if (!tab || state.tabs.indexOf(tab) === target) return false
    update({ tabs: state.tabs.filter((open) => open !== tab).toSpliced(target, 0, tab) })
    return true
  }

  return {
    operations: {
      activateTab,
      activateNextTab: () => activateNeighbour(1),
      activatePreviousTab: () => activateNeighbour(-1),
      closeTab,
      closeCurrentTab: () => closeTab(state.activeTab),
      moveTab,
      setIsMaximized: (value) =>
        update({ isMaximized: typeof value === 'function' ? value(state.isMaximized) : value }),
    },
    getState: () => state,
    listen(listener) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
    connect() {
      isLeft = false
      const unblock = browser.block(redirect)
      const stopListening = browser.listen(receive)
      // the page's first entry names no tab yet, and a screen may have navigated before this ran
      const { location } = browser
      const movedTo = location === received ? undefined : location.state?.tabId
      browser.replace(withTab(location, movedTo ?? state.activeTab.id))
      return () => {
        isLeft = true
        unblock()
        stopListening()
      }
    },
    describe: () => ({
      tabs: state.tabs.map(({ id, trail }) => ({ id, location: toHref(trail.location) })),
      activeTabId: state.activeTab.id,
    }),
  }
}

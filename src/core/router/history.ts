import {
  type LocationState,
  type NavigationTarget,
  type RouterLocation,
  toHref,
  toLocation,
} from './location'

export type NavigationAction = 'push' | 'replace' | 'pop'

export type HistoryListener = (location: RouterLocation, action: NavigationAction) => void

/**
 * Gives nothing to let a transition pass, or what happens in its place. An own step is one that the app takes by
 * itself, and not the user with the browser's buttons.
 */
type HistoryBlocker = (
  location: RouterLocation,
  action: NavigationAction,
  isOwnStep?: boolean,
) => (() => void) | undefined

export interface RouterHistory {
  /** The same object until the next transition. */
  readonly location: RouterLocation
  /** Whether a step back stays in the app. */
  readonly canGoBack: boolean
  /** The place so many steps further, as far as it is known: after a reload it isn't. */
  look: (steps: number) => RouterLocation | undefined
  push: (target: NavigationTarget, state?: LocationState) => void
  replace: (target: NavigationTarget, state?: LocationState) => void
  /** Steps through the entries; a negative number goes back. */
  go: (steps: number) => void
  /** Returns the function that ends the listening. */
  listen: (listener: HistoryListener) => () => void
  /** Returns the function that takes the blocker away. */
  block: (blocker: HistoryBlocker) => () => void
  /** Lets the blockers hear of a step back from the first page as well, which would leave the app unheard. */
  guardFirstPage: () => void
}

const start: RouterLocation = { pathname: '/', search: '', hash: '' }

function createTransitions() {
  const listeners = new Set<HistoryListener>()
  const blockers = new Set<HistoryBlocker>()
  return {
    listen(listener: HistoryListener) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
    block(blocker: HistoryBlocker) {
      blockers.add(blocker)
      return () => void blockers.delete(blocker)
    },
    notify(location: RouterLocation, action: NavigationAction) {
      for (const listener of [...listeners]) listener(location, action)
    },
    findObstacle(...transition: Parameters<HistoryBlocker>) {
      for (const blocker of blockers) {
        const instead = blocker(...transition)
        if (instead) return instead
      }
    },
  }
}

/** A history that no address bar shows. */
export function createMemoryHistory(first: NavigationTarget = '/'): RouterHistory {
  const { listen, block, notify, findObstacle } = createTransitions()
  let entries = [toLocation(first, start)]
  let index = 0
  const current = () => entries[index]!

  function navigate(location: RouterLocation, action: 'push' | 'replace') {
    const instead = findObstacle(location, action)
    if (instead) return instead()
    if (action === 'push') index++
    entries = action === 'push' ? [...entries.slice(0, index), location] : entries.with(index, location)
    notify(location, action)
  }

  return {
    get location() {
      return current()
    },
    get canGoBack() {
      return index > 0
    },
    look: (steps) => entries[index + steps],
    push: (target, state) => navigate(toLocation(target, current(), state), 'push'),
    replace: (target, state) => navigate(toLocation(target, current(), state), 'replace'),
    go(steps) {
      const next = Math.min(Math.max(index + steps, 0), entries.length - 1)
      if (next === index) return
      const instead = findObstacle(entries[next]!, 'pop')
      if (instead) return instead()
      index = next
      notify(current(), 'pop')
    },
    listen,
    block,
    // nothing lies before it
    guardFirstPage() {},
  }
}

interface EntryState {
  /** The entry's place, which tells how far the browser's buttons went. */
  index: number
  /** The place of the first page: 1 where a guard lies below it, which is the same page once more. */
  firstIndex?: number
  state?: LocationState
}

const isEntryState = (value: unknown): value is EntryState =>
  typeof value === 'object' && value !== null && 'index' in value && typeof value.index === 'number'

/** The history of the page itself: address bar, back and forward buttons. Make one a page. */
export function createBrowserHistory(): RouterHistory {
  const { history, location: address } = window
  const { listen, block, notify, findObstacle } = createTransitions()

  let index = 0
  let firstIndex = 0
  /** What is known of the entries, by their place. */
  const places = new Map<number, RouterLocation>()

  /** An entry that the browser made itself, such as a typed fragment, gets its place here. */
  function readEntry(newIndex: number): EntryState {
    const saved: unknown = history.state
    if (isEntryState(saved)) return saved
    const entry = { index: newIndex, firstIndex }
    history.replaceState(entry, '')
    return entry
  }
  const readLocation = ({ state }: EntryState): RouterLocation => {
    const { pathname, search, hash } = address
    // written back, two slashes at the start would name another host
    return { pathname: pathname.replace(/^\/+/, '/'), search, hash, state }
  }
  function standOn(entry: EntryState) {
    index = entry.index
    firstIndex = entry.firstIndex ?? 0
  }
  function write(location: RouterLocation, action: 'push' | 'replace') {
    const entry: EntryState = { index, firstIndex, state: location.state }
    history[`${action}State`](entry, '', toHref(location))
    places.set(index, location)
  }

  const first = readEntry(0)
  standOn(first)
  let current = readLocation(first)
  places.set(index, current)
  // a browser moves first and tells later: a stopped move is undone before anything takes its place
  let afterReturn: (() => void) | undefined
  /** The place of the entry that the app itself has asked for, and where it did. */
  let askedIndex: number | undefined
  let askedAt: RouterLocation | undefined

  /** Runs something once the browser stands where the app does. */
  function onceReturned(run: () => void) {
    const before = afterReturn
    if (!before) return run()
    afterReturn = () => {
      before()
      run()
    }
  }

  function navigate(target: NavigationTarget, state: LocationState | undefined, action: 'push' | 'replace') {
    if (afterReturn) return onceReturned(() => navigate(target, state, action))
    const location = toLocation(target, current, state)
    const instead = findObstacle(location, action)
    if (instead) return instead()
    if (action === 'push') index++
    write(location, action)
    arrive(location, action)
  }

  function arrive(location: RouterLocation, action: NavigationAction) {
    current = location
    notify(current, action)
  }

  function finishReturn(reached: number) {
    if (reached !== index) return history.go(index - reached)
    const run = afterReturn
    afterReturn = undefined
    run?.()
  }

  window.addEventListener('popstate', () => {
    const entry = readEntry(index + 1)
    const isOwnStep = entry.index === askedIndex
    askedIndex = undefined
    if (afterReturn) return finishReturn(entry.index)
    const isLeaving = index === firstIndex && entry.index < index
    const location = isLeaving ? current : readLocation(entry)
    const instead = findObstacle(location, 'pop', isOwnStep)
    if (instead) {
      afterReturn = instead
      return finishReturn(entry.index)
    }
    standOn(entry)
    places.set(index, location)
    if (!isLeaving) return arrive(location, 'pop')
    // where nothing lies below the guard, the app goes on from there
    write(current, 'replace')
    history.go(-1)
  })

  return {
    get location() {
      return current
    },
    get canGoBack() {
      return index > firstIndex
    },
    look: (steps) => (index + steps < firstIndex ? undefined : places.get(index + steps)),
    push: (target, state) => navigate(target, state, 'push'),
    replace: (target, state) => navigate(target, state, 'replace'),
    go(steps) {
      // on a slow phone a second tap comes before the browser has moved, and would lead out of the app
      if (askedIndex === index + steps && askedAt === current) return
      askedIndex = index + steps
      askedAt = current
      history.go(steps)
    },
    listen,
    block,
    guardFirstPage: () =>
      onceReturned(() => {
        if (index > 0) return
        index = firstIndex = 1
        write(current, 'push')
      }),
  }
}

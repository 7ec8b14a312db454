import { delay } from 'es-toolkit'
import { type Atom, atom, type createStore, type PrimitiveAtom } from 'jotai'
import { atomFamily } from 'jotai-family'

/** How far one action of a queue is. */
export interface ActionQueueItemState {
  isExecuting?: boolean
  isCompleted?: boolean
  /** Left out of the run, until someone runs it by itself. */
  skip?: boolean
  /** Why the last run of it failed. */
  error?: unknown
}

export interface ActionQueueRun {
  /** How many actions were done. */
  completed: number
  /** One failed, and those after it still wait. */
  isBroken: boolean
  /** How many that still waited when the last one began had gone by their turn, as they do when their page is left. */
  gone: number
}

export interface ActionQueueOptions {
  /** Called at the end of every run, and waited for. */
  onActionsCompleted?: (run: ActionQueueRun) => unknown
  /** Milliseconds between two actions. */
  actionDelayMs?: number
}

export interface ActionQueueApi {
  /** Adds an action. The keys decide the order; what was known of the key before stays. */
  registerAction: (key: string, action: () => Promise<unknown>) => void
  unregisterAction: (key: string) => void
  /** Runs all that waits, one after another, until one fails; that one and the rest wait for the next run. */
  startQueue: () => Promise<void>
  /** Ends the run after the present action. */
  stopQueue: () => void
  /** Runs one action, also one that is skipped. */
  executeSingleAction: (key: string) => Promise<void>
  atoms: {
    isExecuting: Atom<boolean>
    itemState: (key: string) => PrimitiveAtom<ActionQueueItemState>
    allItemStates: Atom<ActionQueueItemState[]>
  }
}

export const isQueued = ({ skip, isCompleted }: ActionQueueItemState): boolean => !skip && !isCompleted

type Store = ReturnType<typeof createStore>

/** Actions that run one at a time. Its options are read anew whenever they matter. */
export function createActionQueue(store: Store, readOptions: () => ActionQueueOptions): ActionQueueApi {
  const actions = new Map<string, () => Promise<unknown>>()
  const keysAtom = atom<readonly string[]>([])
  const isExecutingAtom = atom(false)
  const itemState = atomFamily((_key: string) => atom<ActionQueueItemState>({}))
  let isStopped = false

  const showKeys = () => store.set(keysAtom, [...actions.keys()].sort())
  const change = (key: string, changes: ActionQueueItemState) =>
    store.set(itemState(key), (state) => ({ ...state, ...changes }))

  /** Tells whether it was done. */
  async function execute(key: string, action: () => Promise<unknown>): Promise<boolean> {
    change(key, { isExecuting: true, error: undefined })
    try {
      await action()
      change(key, { isExecuting: false, isCompleted: true })
      return true
    } catch (error) {
      change(key, { isExecuting: false, error })
      return false
    }
  }

  async function run(keys: readonly string[], canRun: (key: string) => boolean): Promise<void> {
    if (store.get(isExecutingAtom)) return
    store.set(isExecutingAtom, true)
    isStopped = false
    const { actionDelayMs = 0 } = readOptions()
    let completed = 0
    let isBroken = false
    let gone = 0
    let waiting: ReadonlySet<string> = new Set(keys)
    try {
      for (const key of keys) {
        // it may be gone or done by now, and also after the pause
        const findAction = () => (canRun(key) ? actions.get(key) : undefined)
        if (actionDelayMs && completed && findAction()) await delay(actionDelayMs)
        if (isStopped) break
        const action = findAction()
        if (!action) {
          if (waiting.has(key) && canRun(key)) gone++
          continue
        }
        // what went until now has gone by itself
        waiting = new Set(actions.keys())
        gone = 0
        isBroken = !(await execute(key, action))
        if (isBroken) break
        completed++
      }
      await readOptions().onActionsCompleted?.({ completed, isBroken, gone })
    } finally {
      store.set(isExecutingAtom, false)
    }
  }

  return {
    registerAction(key, action) {
      actions.set(key, action)
      showKeys()
    },
    unregisterAction(key) {
      actions.delete(key)
      showKeys()
    },
    startQueue: () => run(store.get(keysAtom), (key) => isQueued(store.get(itemState(key)))),
    stopQueue() {
      isStopped = true
    },
    async executeSingleAction(key) {
      if (!actions.has(key)) throw new Error(`Action with key "${key}" not found`)
      await run([key], () => !store.get(itemState(key)).isCompleted)
    },
    atoms: {
      isExecuting: isExecutingAtom,
      itemState,
      allItemStates: atom((get) => get(keysAtom).map((key) => get(itemState(key)))),
    },
  }
}

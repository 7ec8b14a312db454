import { uniq } from 'es-toolkit/array'
import { delMany, keys } from 'idb-keyval'
import { isUsableDraft } from './formDraft'

/** How the keys of a copy begin: with its name, under which the window that writes it holds a lock. */
const copyName = /^[^:]+:sync:(\d+):(\d+):[^:]+/

/** Where a workspace keeps its tabs: their addresses hold what was looked for. */
const openTabs = /^open-tabs\.(\d+)\.(\d+)-/

const readKeys = async () => (await keys()).map(String)

/** Waits until no window writes the copy any more; browsers without locks leave the windows to themselves. */
const whenClosed = (name: string, remove: () => Promise<void>): Promise<void> =>
  navigator.locks ? navigator.locks.request(name, remove) : remove()

interface ForgetOptions {
  /** Leaves what was filled in but not sent. */
  keepsDrafts?: boolean
}

/** Removes the tenant's records, and the open tabs, that the device keeps for anyone but this user. */
export async function forgetOtherCopies(
  tenantId: number,
  userId?: number,
  { keepsDrafts = false }: ForgetOptions = {},
): Promise<void> {
  const findOther = (pattern: RegExp, key: string): string | undefined => {
    const [name, tenant, user] = pattern.exec(key) ?? []
    return Number(tenant) === tenantId && Number(user) !== userId ? name : undefined
  }
  for (const key of Object.keys(localStorage)) if (findOther(openTabs, key)) localStorage.removeItem(key)

  // a copy that is being written for the first time may have no entry yet
  const locks = (await navigator.locks?.query())?.held ?? []
  const known = [...(await readKeys()), ...Object.keys(localStorage), ...locks.map(({ name = '' }) => name)]
  const unwanted = keepsDrafts ? known.filter((key) => !isUsableDraft(key)) : known
  const names = unwanted.flatMap((key) => findOther(copyName, key) ?? [])
  const removals = uniq(names).map((name) =>
    whenClosed(name, async () => {
      const isOfCopy = (key: string) => key.startsWith(name)
      for (const key of Object.keys(localStorage).filter(isOfCopy)) localStorage.removeItem(key)
      await delMany((await readKeys()).filter(isOfCopy))
    }),
  )
  await Promise.all(removals)
}

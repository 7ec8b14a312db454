import { uniq } from 'es-toolkit/array'
import { createStore, keys, promisifyRequest } from 'idb-keyval'
import { isUsableDraft } from './keptDraft'

/** How the keys of a copy begin: with its name, under which the window that writes it holds a lock. */
const copyName = /^[^:]+:sync:(\d+):(\d+):[^:]+/

/** Where a workspace keeps its tabs: their addresses hold what was looked for. */
const openTabs = /^open-tabs\.(\d+)\.(\d+)-/

const readKeys = async () => (await keys()).map(String)

/** Waits until no window writes the copy any more; browsers without locks leave the windows to themselves. */
const whenClosed = (name: string, remove: () => Promise<void>): Promise<void> =>
  navigator.locks ? navigator.locks.request(name, remove) : remove()

/** The one that `idb-keyval` uses by itself. */
const changeStore = createStore('keyval-store', 'keyval')

/** In one go, which who closes the page right after signing out doesn't stop. */
const deleteEntries = (name: string): Promise<unknown> =>
  changeStore('readwrite', (entries) => {
    entries.delete(IDBKeyRange.bound(name, `${name}\uffff`))
    entries.transaction.commit()
    return promisifyRequest(entries.transaction)
  })

interface ForgetOptions {
  /** Who has signed out gives up what they had filled in but not sent; that of anyone else waits for them. */
  leaverId?: number
}

/** Removes the tenant's records, and the open tabs, that the device keeps for anyone but this user. */
export async function forgetOtherCopies(
  tenantId: number,
  userId?: number,
  { leaverId }: ForgetOptions = {},
): Promise<void> {
  const findOther = (pattern: RegExp, key: string): string | undefined => {
    const [name, tenant, user] = pattern.exec(key) ?? []
    return Number(tenant) === tenantId && Number(user) !== userId ? name : undefined
  }
  for (const key of Object.keys(localStorage)) if (findOther(openTabs, key)) localStorage.removeItem(key)

  // a copy that is being written for the first time may have no entry yet
  const locks = (await navigator.locks?.query())?.held ?? []
  const known = [...(await readKeys()), ...Object.keys(localStorage), ...locks.map(({ name = '' }) => name)]
  const isUnwanted = (key: string) => !isUsableDraft(key) || Number(copyName.exec(key)?.[2]) === leaverId
  const names = known.filter(isUnwanted).flatMap((key) => findOther(copyName, key) ?? [])
  const removals = uniq(names).map(async (name) => {
    const remove = async () => {
      // the signup keeps its draft under the name of its records
      const entries = Object.keys(localStorage).filter((key) => key.startsWith(name))
      for (const key of entries.filter(isUnwanted)) localStorage.removeItem(key)
      await deleteEntries(name)
    }
    // who signs in again meanwhile comes after this, or their new copy would go
    const closed = whenClosed(name, remove)
    // a window that hangs or sleeps can keep its copy open for hours
    await Promise.all([remove(), closed])
  })
  await Promise.all(removals)
}

import { uniq } from 'es-toolkit/array'
import { delMany, keys } from 'idb-keyval'

/** How the keys of a copy begin: with its name, under which the window that writes it holds a lock. */
const copyName = /^[^:]+:sync:(\d+):(\d+):[^:]+/

const readKeys = async () => (await keys()).map(String)

/** Waits until no window writes the copy any more; browsers without locks leave the windows to themselves. */
const whenClosed = (name: string, remove: () => Promise<void>): Promise<void> =>
  navigator.locks ? navigator.locks.request(name, remove) : remove()

/** Removes what the device keeps of a tenant's records for anyone but this user. */
export async function forgetOtherCopies(tenantId: number, userId?: number): Promise<void> {
  // a copy that is being written for the first time may have no entry yet
  const locks = (await navigator.locks?.query())?.held ?? []
  const known = [...(await readKeys()), ...Object.keys(localStorage), ...locks.map(({ name = '' }) => name)]
  const names = known.flatMap((key) => {
    const [name, tenant, user] = copyName.exec(key) ?? []
    return name && Number(tenant) === tenantId && Number(user) !== userId ? [name] : []
  })
  const removals = uniq(names).map((name) =>
    whenClosed(name, async () => {
      const isOfCopy = (key: string) => key.startsWith(name)
      for (const key of Object.keys(localStorage).filter(isOfCopy)) localStorage.removeItem(key)
      await delMany((await readKeys()).filter(isOfCopy))
    }),
  )
  await Promise.all(removals)
}

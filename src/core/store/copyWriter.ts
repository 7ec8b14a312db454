import { isString } from 'es-toolkit'
import type * as indexedDatabase from 'idb-keyval'
import { readStored, writeStored } from '../util/persistentValue'
import { whenIdle } from '../util/whenIdle'

/** How many entries are written in one go: the page stands still that long. */
const entriesPerWrite = 4

/**
 * Calls back as soon as no other window holds the name; the result gives it free again.
 * Browsers without locks leave the windows to themselves.
 */
function holdName(name: string, onHeld: () => void): () => void {
  const locks: LockManager | undefined = globalThis.navigator?.locks
  if (!locks) {
    onHeld()
    return () => {}
  }
  let release = () => {}
  let isReleased = false
  const released = new Promise<void>((resolve) => {
    release = () => {
      isReleased = true
      resolve()
    }
  })
  locks
    .request(name, () => {
      if (!isReleased) onHeld()
      return released
    })
    .catch((error) => console.warn(`Failed locking "${name}"`, error))
  return release
}

interface CopyWriterOptions {
  /** The window that holds this name writes: two could mix records of different moments. */
  name: string
  timeKey: string
  database: Pick<typeof indexedDatabase, 'keys' | 'setMany'>
  /** All that the copy holds, or soon will. */
  listEntries: () => [key: string, value: unknown][]
  onSaved: () => void
}

/**
 * Writes entries while the page rests, and the time last: whatever interrupts the writing, the saved entries
 * are never older than the time says.
 */
export function createCopyWriter({ name, timeKey, database, listEntries, onSaved }: CopyWriterOptions) {
  const readTime = () => readStored(timeKey, isString)
  const unsaved = new Map<string, unknown>()
  /** Up to when the entries are complete, once all are saved. */
  let latest: string | undefined
  /** What this window knows to be saved. */
  let knownTime = readTime()
  let isWriter = false
  let isWriting = false
  let isClosed = false
  /** Settles when what is being written at this moment has been. */
  let written: Promise<unknown> = Promise.resolve()

  function writeTime(time: string | undefined) {
    writeStored(timeKey, time)
    // a device without space left may refuse it
    knownTime = readTime()
  }

  async function writeUnsaved() {
    try {
      // a window that opened without a sign-in may have removed some, and the user is back
      const found = await database.keys().catch(() => undefined)
      const kept = found && new Set(found)
      if (isClosed) return
      // one that was behind may have written over the others
      const isOlder = knownTime !== undefined && (readTime() ?? '') < knownTime
      for (const [key, value] of listEntries()) {
        if (isOlder || kept?.has(key) === false) unsaved.set(key, value)
      }
      while (unsaved.size > 0) {
        await whenIdle()
        if (isClosed) return
        // another window saved newer entries than some of these: without a time the copy is incomplete
        if (readTime() !== knownTime) writeTime(undefined)
        const entries = [...unsaved].slice(0, entriesPerWrite)
        written = database.setMany(entries)
        await written
        for (const [key, value] of entries) if (unsaved.get(key) === value) unsaved.delete(key)
      }
      writeTime(latest)
      onSaved()
    } catch (error) {
      // what failed stays unsaved, so that no time is written before it is there
      console.warn(`Failed writing "${name}"`, error)
      writeTime(undefined)
    }
    isWriting = false
  }

  function startWriting() {
    if (isWriting) return
    isWriting = true
    void writeUnsaved()
  }

  const release = holdName(name, () => {
    isWriter = true
    if (!latest) return
    if (latest === readTime()) {
      // the window that wrote the copy until now has saved the same records
      unsaved.clear()
      knownTime = latest
    } else startWriting()
  })

  return {
    readTime,
    /** The window goes on from this copy, which may be newer than the one that was there when it opened. */
    continueFrom(time: string) {
      knownTime = time
    },
    /** Entries go in this order; one without a value is emptied. */
    save(entries: Iterable<readonly [key: string, value: unknown]>, time: string) {
      for (const [key, value] of entries) {
        unsaved.delete(key)
        unsaved.set(key, value)
      }
      latest = time
      if (isWriter) startWriting()
    },
    /** Writes nothing more: whose records they are may have signed out. Another window may write from then on. */
    close() {
      isClosed = true
      written.then(release, release)
    },
  }
}

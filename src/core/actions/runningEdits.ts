import { delay } from 'es-toolkit'

/** What every form shows may be about to change. */
const anyPage = ''

/** Changes of records that the store doesn't hold yet, each with the address of the page that it began on. */
const running = new Map<Promise<unknown>, string>()

/** Milliseconds that a form waits at most for the changes before its own, and that the next ones do while they hang. */
const patience = { first: 30_000, next: 3000 }
let isHanging = false

/** Runs a change that begins on this page, until the store holds it. */
export async function runEdit<Result>(page: string, run: () => Promise<Result>): Promise<Result> {
  const edit = run()
  running.set(edit, page)
  try {
    return await edit
  } finally {
    running.delete(edit)
  }
}

/** Fetches what others have changed while the device heard nothing: a form that is sent first would undo it. */
export const runCatchUp = (sync: () => unknown): Promise<unknown> => runEdit(anyPage, async () => sync())

/**
 * What a form on this page waits for before it is sent: opened before these changes were through, it would undo them.
 * What it shows may have to be read again.
 */
export function findEarlierEdits(
  page: string | undefined,
  readPage: () => unknown,
): Promise<unknown> | undefined {
  const edits = [...running].flatMap(([edit, from]) => (from === page || from === anyPage ? edit : []))
  if (!edits.length) return undefined
  let isRead = false
  const readEdits = async () => {
    await Promise.allSettled(edits)
    await readPage()
    // the form follows when it is drawn
    await delay(0)
    isRead = true
    isHanging = false
  }
  const giveUp = async () => {
    await delay(isHanging ? patience.next : patience.first)
    isHanging ||= !isRead
  }
  return Promise.race([readEdits(), giveUp()])
}

import type { ImportSource, ImportSourceColumn, ImportSourceRow, ReportImportProgress } from '../importTypes'

/** Milliseconds of reading after which the page gets a turn: short enough for a fluent scroll. */
const turn = 10

/** Unlike a timer, a message isn't held up while the page is in the background. */
const letPageWork = () =>
  new Promise<void>((resolve) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = () => {
      port1.close()
      resolve()
    }
    port2.postMessage(null)
  })

export interface SourceContent {
  columns: ImportSourceColumn[]
  rows: ImportSourceRow[]
}

/** Reads all of a source; gives nothing when nobody waits for it any more. */
export async function readSource(
  source: ImportSource,
  isWanted: () => boolean,
  onProgress?: ReportImportProgress,
): Promise<SourceContent | undefined> {
  const columns = await source.getColumns()
  const total = await source.getRowCount()
  const rows: ImportSourceRow[] = []
  let turnEnds = performance.now() + turn
  for (const row of source.rows()) {
    rows.push(row)
    if (performance.now() < turnEnds) continue
    onProgress?.(rows.length, total)
    await letPageWork()
    if (!isWanted()) return undefined
    turnEnds = performance.now() + turn
  }
  if (!isWanted()) return undefined
  onProgress?.(rows.length, total)
  return { columns, rows }
}

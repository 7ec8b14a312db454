import { WorkbookError, type WorkbookProblem } from './workbookError'
import type { Worksheet } from './worksheet'

export type ReaderAnswer = { sheets: Worksheet[] } | { problem: WorkbookProblem; line?: number }

/**
 * Reads a spreadsheet in a thread of its own, so that the page stays awake; throws a `WorkbookError`. An
 * aborted reading never answers.
 */
export function readWorkbook(file: File, signal?: AbortSignal): Promise<Worksheet[]> {
  const worker = new Worker(new URL('./readerWorker.ts', import.meta.url), { type: 'module', name: 'sheets' })
  signal?.addEventListener('abort', () => worker.terminate())
  return new Promise<Worksheet[]>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<ReaderAnswer>) => {
      if ('sheets' in data) resolve(data.sheets)
      else reject(new WorkbookError(data.problem, data.line))
    }
    worker.onerror = () => reject(new WorkbookError('unread'))
    worker.postMessage(file)
  }).finally(() => worker.terminate())
}

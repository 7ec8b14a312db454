import '@/core/device/olderPhones'
import { readSheets } from './readSheets'
import type { ReaderAnswer } from './readWorkbook'
import { WorkbookError } from './workbookError'

// the types of the project are those of pages; here the global object is the worker's own
const answer = (message: ReaderAnswer) => self.postMessage(message)

self.onmessage = async ({ data: file }: MessageEvent<File>) => {
  try {
    answer({ sheets: await readSheets(file) })
  } catch (error) {
    if (error instanceof WorkbookError) return answer({ problem: error.problem, line: error.line })
    console.error(error)
    answer({ problem: 'unread' })
  }
}

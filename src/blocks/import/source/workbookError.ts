/** Why a file can't be read; the texts for the user stand under these names. */
export type WorkbookProblem =
  'empty' | 'wrong-type' | 'old-format' | 'protected' | 'damaged' | 'too-long' | 'unread'

export class WorkbookError extends Error {
  constructor(readonly problem: WorkbookProblem) {
    super(`The workbook can't be read: ${problem}`)
  }
}

/** More than a person can look through, or a browser can hold. */
export const maxSheetRows = 100_000

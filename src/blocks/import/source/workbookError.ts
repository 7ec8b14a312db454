/** Why a file can't be read; the texts for the user stand under these names. */
export type WorkbookProblem =
  | 'empty'
  | 'wrong-type'
  | 'old-format'
  | 'protected'
  | 'damaged'
  | 'open-quote'
  | 'uncalculated'
  | 'too-long'
  | 'too-wide'
  | 'unread'

export class WorkbookError extends Error {
  constructor(
    readonly problem: WorkbookProblem,
    /** Of a text file: where the problem begins. */
    readonly line?: number,
  ) {
    super(`The workbook can't be read: ${problem}`)
  }
}

/** More than a person can look through, or a browser can hold. */
export const maxSheetRows = 100_000

/** As many have a year with a column a day; the page has a choice to draw for each. */
export const maxSheetColumns = 500

/** A form whose data is on its way. */
export interface Submission {
  /** The path where the user pressed the button, if the form has waited since. */
  waitedFrom?: string
  /** Whether the user has changed the data since it was sent. */
  hasLaterChanges: () => boolean
  /** Keeps the page for those changes, and says so. Gets what would have led on, and whether they can be saved from here. */
  stay: (leave: () => unknown, isRepeatable: boolean) => void
}

let current: Submission | undefined

/** Lets the writes that a form begins with know that they are its own. */
export function submitAs<Result>(submission: Submission, submit: () => Result): Result {
  current = submission
  try {
    return submit()
  } finally {
    current = undefined
  }
}

/** The form that a write begins for, if any. */
export const getSubmission = (): Submission | undefined => current

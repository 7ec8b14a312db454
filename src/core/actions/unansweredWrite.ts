/** A write that got no answer, or broke off on the platform: it may have been saved all the same. */
export class UnansweredWrite extends Error {
  override readonly name = 'UnansweredWrite'

  constructor(
    message: string,
    /** What to ask before it is sent again; nothing when that does no harm. */
    readonly question: string | undefined,
    options: ErrorOptions,
  ) {
    super(message, options)
  }
}

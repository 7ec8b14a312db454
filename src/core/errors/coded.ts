/*
 * The fields below are own and enumerable, so that an error which crosses from the background worker as
 * plain data keeps them; the message stays behind.
 */

/** A failed computation, with a code that screens translate. */
export class CodedError extends Error {
  constructor(
    readonly code: string,
    /** What the failure is about, such as `shift_id`, `shift_ids` or `worker_id`. */
    readonly data: Record<string, unknown> = {},
  ) {
    super(code)
  }
}

/** Whom and what a rate was calculated for, as far as screens point at it. */
interface RateSubject {
  worker?: { id: number } | null
  shift?: { id: number; client_id?: number | null } | null
}

export class WorkerRateCalculationError extends Error {
  readonly code: string

  constructor(
    reason: string,
    readonly options?: RateSubject,
  ) {
    const workerId = options?.worker?.id ?? ''
    const shiftId = options?.shift?.id ?? ''
    super(`Failed to calculate worker rate for worker #${workerId} for shift #${shiftId}: ${reason}`)
    this.code = `WorkerRate:${reason}`
  }
}

export class ClientRateCalculationError extends Error {
  readonly code: string

  constructor(
    reason: string,
    readonly options?: RateSubject,
    readonly tags?: string[],
  ) {
    super(`Failed to calculate client rate: ${reason}`)
    this.code = `ClientRate:${reason}`
  }
}

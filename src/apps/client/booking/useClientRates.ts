/*
 * Picks the prices for a choice of workers and shifts out of the one answer that the surrounding
 * provider has asked for, without a request of its own. The choice for each is turned into a test
 * on ids, and a row counts when it passes both. The outcome is one of three states, where a single
 * failed row makes the whole choice an error.
 */
import { useMemo } from 'react'
import { useServerShiftRates } from '@/domain/rates/shift/serverShiftRates'
import type { ServerShiftRates } from '@/domain/records/rates'
import type { RecordId } from '@/domain/records/values'

type IdSource = RecordId | { id: RecordId }

/** One or several records or ids; without any it means all of them. */
type RecordChoice = IdSource | readonly IdSource[] | null

export interface ClientRatesOptions {
  worker?: RecordChoice
  shift?: RecordChoice
}

/**
 * The error is either what the query threw or the error code of a row. Success may come with an
 * empty list, when nothing matches the choice.
 */
type ClientRates =
  { state: 'loading' } | { state: 'error'; error: unknown } | { state: 'success'; rates: PricedRow[] }

type PricedRow = Extract<ServerShiftRates, { state: 'Success' }>

/**
 * Narrows the type only: by the time it filters, a choice with a failed row has already been
 * returned as an error.
 */
const isPriced = (row: ServerShiftRates): row is PricedRow => row.state !== 'Error'

/**
 * Array.isArray alone doesn't narrow a readonly array out of the union, so the single value would
 * keep the wrong type.
 */
const isList = (choice: RecordChoice): choice is readonly IdSource[] => Array.isArray(choice)

/**
 * Undefined becomes null by the default, and both give an empty set, which lets everything
 * through. So does an empty list: a caller whose list runs empty gets all rows, not none. For {
 * id: 2 } the set is {2} and only id 2 passes.
 */
function matchIds(choice: RecordChoice = null): (id: RecordId) => boolean {
  const sources = choice === null ? [] : isList(choice) ? choice : [choice]
  const ids = new Set(sources.map((source) => (typeof source === 'object' ? source.id : source)))
  return (id) => ids.size === 0 || ids.has(id)
}

/** What the client pays, out of the prices that the server calculated for the page around it. */
export function useClientRates({ worker, shift }: ClientRatesOptions): ClientRates {
  const query = useServerShiftRates()
  return useMemo(() => {
    // Comes before the check on data, so a failed query reports its error even if earlier prices
    // are still there.
    if (query?.isError) return { state: 'error', error: query.error }
    if (!query?.data) return { state: 'loading' }
    const [isWorker, isShift] = [matchIds(worker), matchIds(shift)]
    const rows = query.data.filter(({ workerId, shiftId }) => isWorker(workerId) && isShift(shiftId))
    const failed = rows.find((row) => row.state === 'Error')
    return failed
      ? { state: 'error', error: failed.errorCode }
      : { state: 'success', rates: rows.filter(isPriced) }
  }, [query, worker, shift])
}

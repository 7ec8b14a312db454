import type { RecordId } from './values'

/** What is sent of chosen records: a list that is empty may count as a limit to nothing, where everything is meant. */
export const limitTo = (ids: RecordId[] | null | undefined): RecordId[] | null => (ids?.length ? ids : null)

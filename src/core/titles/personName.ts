/*
 * Joins the parts of a name that are filled in, and names a worker by the user or else by the id.
 */
import { toReadableName } from '../text/readableName'
import { compact } from '../util/lists'

export interface PersonName {
  first_name?: string | null
  last_name_prefix?: string | null
  last_name?: string | null
}

/** "Anna de Vries" */
export const formatPersonName = (person: PersonName | null | undefined): string =>
  person
    ? toReadableName(compact([person.first_name, person.last_name_prefix, person.last_name]).join(' '))
    : '{undefined}'

interface NamedWorker {
  id?: number
  user?: PersonName | null
}

/** The name of the worker's user, or "#" and the worker's id. */
export const getWorkerName = (worker: NamedWorker | null | undefined): string =>
  worker?.user ? formatPersonName(worker.user) : `#${worker?.id ?? -1}`

const collator = new Intl.Collator('nl')

/**
 * Compares the names as shown, so first names count first. Digits are compared one by one: "#10"
 * comes before "#9".
 */
export const compareWorkerNames = (one: NamedWorker, other: NamedWorker): number =>
  collator.compare(getWorkerName(one), getWorkerName(other))

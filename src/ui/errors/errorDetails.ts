import { isApiError } from '@/core/api/errors'
import { isObject } from '@/core/util/isObject'

type Fields = Record<string, unknown>

const hasFields = (value: unknown, ...names: string[]): value is Fields =>
  isObject(value) && names.every((name) => name in value)

interface ErrorWorker {
  id: number
  user?: { first_name?: string | null; last_name_prefix?: string | null; last_name?: string | null } | null
}

interface ErrorShift {
  id: number
  date: string
  location?: { name?: string | null; client?: { name?: string | null } | null } | null
  role?: { title?: string | { nl: string } | null } | null
}

/** Whether a value of unknown origin looks like a worker. */
const isWorkerRecord = (value: unknown): value is ErrorWorker =>
  hasFields(value, 'id', 'user_id', 'role_ids', 'date_of_birth')

/** Whether a value of unknown origin looks like a shift. */
const isShiftRecord = (value: unknown): value is ErrorShift =>
  hasFields(value, 'id', 'starts_at', 'ends_at', 'location_id', 'role_id', 'date')

/** What an error says it is about. */
interface ErrorDetails {
  tags: string[]
  worker?: ErrorWorker
  shift?: ErrorShift
  rowNumber?: number
  workerId?: number
  clientId?: number
  locationId?: number
  date?: string
  /** The errors that it stands for, such as one for each imported row. */
  errors: unknown[]
}

const toNumber = (value: unknown) => (typeof value === 'number' ? value : undefined)
const toList = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])

/** Reads the server's description where there is one, else the error itself. */
export function readErrorDetails(error: unknown): ErrorDetails {
  const fields = isObject(error) ? error : {}
  const { tags, worker, shift, meta }: Fields = isObject(fields.error) ? fields.error : fields
  const about = isObject(meta) ? meta : {}
  return {
    tags: toList(tags).filter((tag) => typeof tag === 'string'),
    worker: isWorkerRecord(worker) ? worker : undefined,
    shift: isShiftRecord(shift) ? shift : undefined,
    rowNumber: toNumber(about.row_number),
    workerId: toNumber(about.worker_id),
    clientId: toNumber(about.client_id),
    locationId: toNumber(about.location_id),
    date: typeof about.date === 'string' ? about.date : undefined,
    errors: toList(about.errors),
  }
}

/** The code of a failed computation, also of one that the background worker sent as plain data. */
export const getErrorCode = (error: unknown): string | undefined =>
  isObject(error) && !isApiError(error) && typeof error.code === 'string' ? error.code : undefined

import { groupBy } from 'es-toolkit'
import { toModelId } from '@/blocks/shifts/cells/recordHelpers'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { compareWorkerNames } from '@/core/titles/personName'
import type { ClientOpenShift } from '@/domain/clients/currentClient'
import type { ShiftFlowPreset } from '@/domain/enums/shifts'
import type { Location, Optation, Worker } from '@/domain/records/people'
import type { Role } from '@/domain/records/settings'
import type { Job, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isActiveOptation } from '@/domain/shifts/rules'
import { isActiveUser } from '@/domain/store/userState'

/** What a client's open shifts share when they are one request. */
export interface ClientRequestKey {
  locationId: RecordId
  roleId: RecordId
  jobId: RecordId | null
  /** The client books the workers who reacted; otherwise the agency sees to the shifts. */
  clientCanBook: boolean
}

/** A worker who reacted to a request, also one who no longer wants it. */
export interface RequestWorker extends Omit<Worker, 'optations'> {
  /** All on the request's shifts. */
  optations: Optation[]
  /** Without those from before the shift was changed. */
  activeOptations: Optation[]
  isActive: boolean
  accountIsActive: boolean
}

/** A client's open shifts of one place, role and job that are filled in the same way. */
export interface ClientRequest {
  shifts: ClientOpenShift[]
  location: Location
  role: Role
  job: Job | null
  title: string
  flowPreset: (typeof ShiftFlowPreset.enum)[ShiftFlowPreset]
  optatedWorkers: RequestWorker[]
  /** Whom the client can book. */
  activeOptatedWorkers: RequestWorker[]
  clientUri: {
    show: string
    showOptation: (worker: Pick<Worker, 'id'> | RecordId) => string
  }
}

const toFlag = (clientCanBook: boolean | undefined) => (clientCanBook ? '1' : '0')

export const readRequestKey = (params: {
  readonly [name: string]: string | undefined
}): ClientRequestKey => ({
  locationId: Number(params.location),
  roleId: Number(params.role),
  jobId: Number(params.job) || null,
  clientCanBook: params.clientCanBook === '1',
})

export const isOfRequest =
  ({ locationId, roleId, jobId, clientCanBook }: ClientRequestKey) =>
  ({ location_id, role_id, job_id, flow_preset }: Shift): boolean =>
    location_id === locationId &&
    role_id === roleId &&
    (job_id ?? null) === jobId &&
    (flow_preset === 'ClientCanBook') === clientCanBook

/** The workers who reacted to some shifts, by name. */
export function findRequestWorkers(
  shifts: readonly Pick<ClientOpenShift, 'optations'>[],
  workers: readonly Worker[],
): RequestWorker[] {
  const optationsByWorker = groupBy(
    shifts.flatMap(({ optations }) => optations),
    ({ worker_id }) => worker_id,
  )
  return workers
    .flatMap((worker) => {
      const optations = optationsByWorker[worker.id]
      if (!optations) return []
      const activeOptations = optations.filter(isActiveOptation)
      const isActive = activeOptations.length > 0
      return { ...worker, optations, activeOptations, isActive, accountIsActive: isActiveUser(worker) }
    })
    .sort(compareWorkerNames)
}

/** The texts on why nobody can book the worker: not yet, or not any more. */
export const findAccountNotice = ({ user }: Pick<Worker, 'user'>) =>
  user?.login_disabled ? 'worker-not-active' : 'worker-not-validated'

/** The job's id is that of the shifts: the store may lack the job. */
type RequestPlace = Pick<ClientRequest, 'location' | 'role' | 'shifts' | 'flowPreset'>
type RequestPath = (typeof clientRoutes.requests)['show' | 'edit' | 'cancel']

/** The path of one of a request's pages: `requestUri(request, clientRoutes.requests.edit)`. */
export const requestUri = (
  { location, role, shifts, flowPreset }: RequestPlace,
  buildPath: RequestPath,
): string => buildPath(location.id, role.id, shifts[0]?.job_id, toFlag(flowPreset.clientCanBook))

export const optationUri = (
  { location, role, shifts, flowPreset }: RequestPlace,
  worker: Pick<Worker, 'id'> | RecordId,
): string =>
  clientRoutes.requests.showOptation(
    location.id,
    role.id,
    shifts[0]?.job_id,
    toFlag(flowPreset.clientCanBook),
    toModelId(worker),
  )

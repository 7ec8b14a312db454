import { useMemo } from 'react'
import { useAuthContext } from '@/core/auth/context'
import type { UserType } from '@/core/auth/user'
import { filterFromObject } from '@/core/filter/query'
import { useSyncResources } from '@/core/store/readers'
import {
  joinApprovableShifts,
  type LoadedApprovableShift,
  listApprovalParties,
} from '@/domain/declarations/approvableShifts'
import type { RecordId } from '@/domain/records/values'
import { useClientContactLocations } from '@/domain/shifts/permissions'
import { useUpToDateApiQuery } from '@/shell/dataviews/useUpToDateApiQuery'

interface Identified {
  id: RecordId
}

export interface ApprovableDeclarationsScope {
  client?: Identified
  location?: Identified
  worker?: Identified
  /** Whose approval is asked for; anyone's when absent. */
  userType?: UserType
}

/** No location has this id. */
const nowhere = -1

/** The locations to ask for; client contacts get all those where they may approve. */
function useLocationCondition(location: Identified | undefined): RecordId | RecordId[] | undefined {
  const isClient = useAuthContext()?.user?.type === 'Client'
  const approved = useClientContactLocations('DeclarationApproval')
  if (!isClient) return location?.id
  const ids = approved.map(({ id }) => id)
  return !ids.length || (location && !ids.includes(location.id)) ? nowhere : ids
}

/**
 * The shifts whose newest declaration waits for approval, as the server answers them. With `keptFor` an answer does
 * for so many milliseconds, whatever is declared and approved meanwhile.
 */
export function useLoadedApprovableShifts(scope: ApprovableDeclarationsScope, keptFor?: number) {
  const { client, location, worker, userType } = scope
  const filter = filterFromObject({
    client_id: client?.id,
    location_id: useLocationCondition(location),
    worker_id: worker?.id,
  })
  return useUpToDateApiQuery<LoadedApprovableShift>(
    '/compositions/declarations/shifts_with_approvable_declarations',
    {
      filter,
      include: ['declarations.components'],
      sort: 'date',
      params: { user_type: userType },
    },
    ['declarations'],
    // megabytes are sooner drawn anew than compared with the answer before
    { ...(keptFor && { staleTime: keptFor }), structuralSharing: false },
  )
}

/** The shifts whose newest declaration waits for approval, and who has to give it. */
export function useShiftsWithApprovableDeclarations(scope: ApprovableDeclarationsScope) {
  const { records, ...query } = useLoadedApprovableShifts(scope)
  const resources = useSyncResources('workers', 'locations', 'roles', 'costComponents')
  const { clientContacts } = useSyncResources('clientContacts')
  const shifts = useMemo(() => records && joinApprovableShifts(records, resources), [records, resources])
  const parties = useMemo(() => listApprovalParties(shifts ?? [], clientContacts), [shifts, clientContacts])
  return { ...query, shifts, parties }
}

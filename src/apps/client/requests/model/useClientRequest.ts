/*
 * Turns the parameters of the page's address into a request. They become a key, which picks the
 * open shifts, the location, the role and the job from the store; from those follow the title, the
 * workers who reacted and the addresses of further pages. The last step may give an earlier
 * request where the new one is undefined.
 */
import { useMemo } from 'react'
import { useKeptRecord } from '@/core/actions/vanishingRecords'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { usePageRoute } from '@/core/routes/pageRoute'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import { useClientOpenShifts } from '@/domain/clients/currentClient'
import { ShiftFlowPreset } from '@/domain/enums/shifts'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import {
  type ClientRequest,
  findRequestWorkers,
  isOfRequest,
  optationUri,
  readRequestKey,
  requestUri,
} from './clientRequest'

/**
 * The request that the page's address names; nothing when it has no open shifts. One that vanishes by an
 * action of the page stays until that has led on.
 */
export function useClientRequest(): ClientRequest | undefined {
  const { location: locationId, role: roleId, job: jobId, clientCanBook } = usePageRoute()?.match.params ?? {}
  // Made anew only when one of the four parameters changes; a new object on each render would have
  // the request below computed each time.
  const key = useMemo(
    () => readRequestKey({ location: locationId, role: roleId, job: jobId, clientCanBook }),
    [locationId, roleId, jobId, clientCanBook],
  )
  const openShifts = useClientOpenShifts()
  const workers = useSyncResource('workers')
  const hasSeveralLocations = useSyncResource('locations').length > 1
  const location = useSyncModel('locations', key.locationId)
  const role = useSyncModel('roles', key.roleId)
  const job = useSyncModel('jobs', key.jobId)
  const titleOfRole = useTitleOfRole()
  const nameOfLocation = useNameOfLocation()

  const request = useMemo((): ClientRequest | undefined => {
    const shifts = openShifts.filter(isOfRequest(key))
    const [first] = shifts
    // A missing job is no reason to stop: it is passed on as undefined.
    if (!first || !location || !role) return undefined
    const optatedWorkers = findRequestWorkers(shifts, workers)
    // The flow preset of the first shift counts for the whole request.
    const place = { shifts, location, role, flowPreset: ShiftFlowPreset.enum[first.flow_preset] }
    return {
      ...place,
      job,
      title: hasSeveralLocations ? `${titleOfRole(role)} -> ${nameOfLocation(location)}` : titleOfRole(role),
      optatedWorkers,
      activeOptatedWorkers: optatedWorkers.filter(
        ({ isActive, accountIsActive }) => isActive && accountIsActive,
      ),
      clientUri: {
        show: requestUri(place, clientRoutes.requests.show),
        showOptation: (worker) => optationUri(place, worker),
      },
    }
  }, [openShifts, workers, key, location, role, job, hasSeveralLocations, titleOfRole, nameOfLocation])
  // The key's values in one string stay equal for the same request, also when the key object is a
  // new one.
  return useKeptRecord(request, Object.values(key).join('-'))
}

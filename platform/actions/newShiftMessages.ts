/*
 * Picks, for each worker, the shifts of a new batch that suit them, and hands those workers to the
 * event messages as recipients. A shift has to pass the worker's role and distance wishes and then
 * the access rules of their user. Workers for whom nothing is left don't become recipients, and
 * the others carry their own list of shifts.
 */
import { distanceInKilometers } from '@/core/geo/distance'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { filterShiftsForSearchProfile, selectWantedRoles } from '@/domain/find-work/rules'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { isActiveUser } from '@/domain/store/userState'
import { createAccess } from '../server/records/access'
import { settingsOf } from '../tenantSettings'
import type { ActionContext } from './action'
import { type Recipient, tellOfEvent } from './eventMessages'

/** The new shifts that a worker wants to hear of, and may see. */
function selectWantedShifts({ database }: ActionContext, worker: Worker, shifts: readonly Shift[]): Shift[] {
  const user = database.find('users', worker.user_id)
  const own = database.all('workerSearchProfiles').find(({ worker_id }) => worker_id === worker.id)
  // A search profile replaces the agency's settings as a whole: a distance that is empty in the
  // profile means no limit, not the limit of the agency.
  const { max_distance, receive_new_shift_notifications } = own ?? settingsOf(database, 'Matching')
  if (!user || !isActiveUser({ user }) || !receive_new_shift_notifications) return []
  const home = own?.address ?? database.find('addresses', worker.address_id)
  // A distance that can't be worked out counts as near, so a missing address or location never
  // costs a worker a message.
  const isNear = ({ location_geo_location: place }: Shift) =>
    max_distance == null ||
    !home?.geo_location ||
    !place ||
    distanceInKilometers(home.geo_location.coordinates, place.coordinates) <= max_distance
  const wanted = filterShiftsForSearchProfile({
    searchProfile: { role_ids: selectWantedRoles(worker, own) },
    shifts,
  }).filter(isNear)
  // Access is only worked out for workers who have something left to see.
  if (!wanted.length) return []
  const access = createAccess(database, user)
  return wanted.filter((shift) => access.canSee('shifts', shift))
}

/** Tells workers of new shifts that suit them. */
export function tellOfNewShifts(context: ActionContext, batchId: RecordId, shifts: readonly Shift[]): void {
  tellOfEvent(context, {
    name: 'Planning\\ShiftsCreatedForWorkerSearchProfile',
    about: ['shiftBatches', batchId],
    // Other groups get undefined, so from here only workers are told.
    findTelling: (group) =>
      group === 'Worker'
        ? {
            recipients: context.database.all('workers').flatMap((worker): Recipient[] => {
              const wanted = selectWantedShifts(context, worker, shifts)
              const record: Recipient['record'] = ['workers', worker.id]
              return wanted.length ? [{ userId: worker.user_id, record, shifts: wanted }] : []
            }),
            url: workerAppRoutes.findWork.index,
          }
        : undefined,
  })
}

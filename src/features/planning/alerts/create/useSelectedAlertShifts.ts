/*
 * Turns the ids picked in the alert wizard into shift records and works out what those have in
 * common. A location and client are looked up only while findSelectionProblem has no objection,
 * whereas pools that differ merely clear audienceIsUniform.
 */
import { uniq } from 'es-toolkit'
import { useAtomValue } from 'jotai'
import { useMemo } from 'react'
import { useSyncModel } from '@/core/store/readers'
import type { Shift } from '@/domain/records/shifts'
import { getAudiencePoolId } from '@/domain/shifts/rules'
import { useCreateShiftAlert } from './alertWizard'

/** Why one alert can't be about all of some shifts. */
export function findSelectionProblem(shifts: readonly Pick<Shift, 'location_id' | 'client_id'>[]) {
  if (uniq(shifts.map(({ location_id }) => location_id)).length > 1) return 'multiple-locations'
  if (uniq(shifts.map(({ client_id }) => client_id)).length > 1) return 'multiple-clients'
}

/** The shifts that the new alert is about, with what they have in common. */
export function useSelectedAlertShifts() {
  const { shifts: visible, atoms } = useCreateShiftAlert()
  const selectedIds = useAtomValue(atoms.selectedShiftIds)
  // Keeps the order of the visible shifts, not that of picking, and drops an id whose shift is no
  // longer visible.
  const shifts = useMemo(() => visible.filter(({ id }) => selectedIds.includes(id)), [visible, selectedIds])
  const problem = findSelectionProblem(shifts)
  // Two shifts at one location for clients 5 and 6 give 'multiple-clients', so not even the
  // location they share is looked up.
  const common = problem ? undefined : shifts[0]
  const audiencePoolIds = uniq(shifts.map(getAudiencePoolId))
  return {
    shifts,
    problem,
    audiencePool: useSyncModel('pools', audiencePoolIds[0]),
    audienceIsUniform: audiencePoolIds.length <= 1,
    location: useSyncModel('locations', common?.location_id),
    client: useSyncModel('clients', common?.client_id),
  }
}

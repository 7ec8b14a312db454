/*
 * Puts together what a worker looks for from their own search profile or, without one, from the
 * tenant's `Matching` settings.
 */
import { useMemo } from 'react'
import type { FindWorkContextValue } from '@/domain/find-work/context'
import { selectWantedRoles } from '@/domain/find-work/rules'
import type { Worker, WorkerSearchProfile } from '@/domain/records/people'
import { useTenantSettings } from '@/domain/store/tenantSettings'
import { useCurrentWorker } from '@/domain/workers/currentWorker'

export type SearchProfile = FindWorkContextValue['searchProfile'] &
  Partial<Pick<WorkerSearchProfile, 'receive_new_shift_notifications' | 'receive_shift_alerts'>>

/** What work a worker looks for; by default the signed-in worker. */
export function useWorkerSearchProfile(worker?: Worker | null): SearchProfile {
  const currentWorker = useCurrentWorker()
  const matching = useTenantSettings('Matching')
  const seeker = worker ?? currentWorker
  return useMemo(() => {
    // Thrown while rendering, so a component that may have no worker can't use this hook.
    if (!seeker) throw new Error('No worker provided and no worker logged in')
    const { address, searchProfiles } = seeker
    const own = searchProfiles?.[0]
    const role_ids = selectWantedRoles(seeker, own)
    // The two sources aren't mixed: a worker's own profile replaces the settings altogether.
    // `role_ids` comes last to override those in the profile.
    return own ? { ...own, address: own.address ?? address, role_ids } : { ...matching, address, role_ids }
  }, [seeker, matching])
}

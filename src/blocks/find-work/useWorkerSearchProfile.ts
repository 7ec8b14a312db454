import { useMemo } from 'react'
import type { FindWorkContextValue } from '@/domain/find-work/context'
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
    if (!seeker) throw new Error('No worker provided and no worker logged in')
    const { address, role_ids, searchProfiles } = seeker
    const own = searchProfiles?.[0]
    if (!own) return { ...matching, address, role_ids }
    // nobody looks for no role at all
    const wantedRoleIds = own.role_ids?.length ? own.role_ids : role_ids
    return { ...own, address: own.address ?? address, role_ids: wantedRoleIds }
  }, [seeker, matching])
}

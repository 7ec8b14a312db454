import { useDeferredValue, useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import type { JobFields } from '@/domain/actions/jobs'
import type { Job } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { useFormData } from '@/ui/forms/useFormData'
import { JobPreview } from './JobPreview'

/** Stands for the id of a job that is yet to be made. */
const jobPreviewPlaceholderId = 1000

type Parties = Pick<JobFields, 'client_id' | 'location_id' | 'role_id'>

interface SurroundingFormData extends Parties {
  /** Of a form that makes the job along with its shifts. */
  shift_attributes?: Parties | null
}

interface EnteredJob extends Partial<JobFields> {
  /** Only of a job that exists. */
  job_id?: RecordId
}

/** How workers will see the job that the form around it describes. */
export function JobPreviewFromForm({ name }: { name?: string }) {
  // typing goes first: the preview follows when there is time
  const data = useDeferredValue(useFormData<SurroundingFormData>())
  const entered = useDeferredValue(useFormData<EnteredJob | undefined>(name))
  return <JobPreview job={useEnteredJob(data, entered)} />
}

function useEnteredJob(data: SurroundingFormData, entered: EnteredJob = {}): Job {
  const word = useBundleTranslator('words')
  const { shift_attributes } = data
  const locationId = data.location_id ?? entered.location_id ?? shift_attributes?.location_id
  const roleId = data.role_id ?? entered.role_id ?? shift_attributes?.role_id
  const location = useSyncModel('locations', locationId) ?? undefined
  const clientId = data.client_id ?? entered.client_id ?? location?.client_id
  const client = useSyncModel('clients', clientId) ?? undefined
  const role = useSyncModel('roles', roleId) ?? undefined
  const stored = useSyncModel('jobs', entered.job_id)
  return useMemo(
    () => ({
      ...entered.custom_attributes,
      id: entered.job_id ?? jobPreviewPlaceholderId,
      can_have_shifts: true,
      title: entered.title?.nl ? entered.title : { nl: word('untitled') },
      short_description: entered.short_description,
      description: entered.description,
      settings: {},
      shifts: stored?.shifts,
      open_shifts: stored?.open_shifts,
      client_id: clientId,
      location_id: locationId,
      role_id: roleId,
      client,
      location,
      role,
    }),
    [entered, stored, clientId, locationId, roleId, client, location, role, word],
  )
}

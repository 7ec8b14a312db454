import type { ShiftBatchRequest } from '@/domain/actions/shifts'
import type { Job } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'

interface BatchStart {
  locationId?: RecordId | null
  roleId?: RecordId | null
  /** The one that the shifts are made for. */
  job?: Job | null
  /** Of a client, the locations where it may make shifts; staff have none. */
  ownLocationIds?: readonly RecordId[]
  /** Whether workers hear of the new shifts. */
  notifiesWorkers: boolean
}

interface InitialBatch extends Omit<ShiftBatchRequest, 'shift_attributes'> {
  shift_attributes: Partial<ShiftBatchRequest['shift_attributes']>
}

/** What a form for new shifts starts from. The rules of the place and role fill in the rest. */
export const buildInitialBatch = ({
  locationId,
  roleId,
  job,
  ownLocationIds = [],
  notifiesWorkers,
}: BatchStart): InitialBatch => ({
  shift_attributes: {
    location_id: locationId ?? (ownLocationIds.length === 1 ? ownLocationIds[0] : undefined),
    role_id: roleId ?? undefined,
    job_id: job?.id,
    link_to_job: job ? 'Existing' : 'None',
  },
  communication_settings: { disable_new_shift_notifications_for_workers: !notifiesWorkers },
  shifts: [],
  job_attributes: { custom_attributes: {} },
})

/*
 * Describes the input of a candidate search: the shifts to plan, the limits on who counts and the
 * records to look through. The types name only the fields that the search needs, so full store
 * records and trimmed copies both fit. Model carries the caller's own worker type from the
 * resources through to the result.
 */
import type { ShiftAlertConfiguration, ShiftAlertReceiver } from '@/domain/messages/channels'
import type { Optation, Relationship, Worker } from '@/domain/records/people'
import type { AvailabilityCalendar, Pool, PoolMember } from '@/domain/records/planning'
import type { Shift, ShiftAlert, ShiftAlertRecipient } from '@/domain/records/shifts'
import type { MatchingSettings } from '@/domain/records/tenantSettings'
import type { GeoPoint, RecordId } from '@/domain/records/values'
import type { isActiveUser } from '@/domain/store/userState'
import type { CandidateRelationship, PlanningWorkerCategory } from './planningWorker'

type ShiftTimes = Pick<Shift, 'id' | 'starts_at' | 'ends_at' | 'location_id'>

export type PlannedShift = ShiftTimes &
  Pick<Shift, 'date' | 'role_id' | 'client_id' | 'worker_ids_in_concept'>

/**
 * Holds the booked worker as well as those in concept, since both can clash with a shift to plan.
 */
export type OtherShift = ShiftTimes & Pick<Shift, 'status' | 'worker_id' | 'worker_ids_in_concept'>

/** What the search reads of a worker. */
export interface Candidate extends Pick<Worker, 'id' | 'role_ids' | 'geo_location'> {
  /**
   * Only the counts are needed, to be added up for the worker.
   */
  relationships?: readonly Pick<Relationship, 'number_of_worked_shifts'>[]
  searchProfiles?: ShiftAlertReceiver['searchProfiles']
  user?: (ShiftAlertReceiver['user'] & Parameters<typeof isActiveUser>[0]['user']) | null
}

export interface PoolWithMembers extends Omit<Pool, 'members'> {
  members?: readonly Pick<PoolMember, 'worker_id'>[]
}

export interface PlanningCandidateResources<Model extends Candidate = Candidate> {
  workers: readonly Model[]
  availabilityCalendars: readonly AvailabilityCalendar[]
  optations: readonly Optation[]
  locations: readonly { id: RecordId; geo_location?: GeoPoint | null }[]
  shifts: readonly OtherShift[]
  shiftAlerts: readonly (Omit<ShiftAlert, 'recipients'> & {
    recipients?: readonly Pick<ShiftAlertRecipient, 'worker_id'>[]
  })[]
  pools: readonly PoolWithMembers[]
  relationships: readonly CandidateRelationship[]
  messageConfigurations: readonly ShiftAlertConfiguration[]
}

export interface PlanningSearch<Model extends Candidate = Candidate> {
  shifts: readonly PlannedShift[]
  /** Then only its members come into question, whatever their roles. */
  pool?: Pick<PoolWithMembers, 'members'> | null
  /**
   * Doesn't hold back workers who are in concept on one of the shifts.
   */
  omitWorkerIds?: readonly RecordId[]
  /**
   * Taken out before workers are tested, so no result carries these categories.
   */
  omitCategories?: readonly PlanningWorkerCategory[]
  tenantMatchingSettings: Partial<Pick<MatchingSettings, 'receive_shift_alerts'>>
  onlyWorkersThatReceiveShiftAlerts?: boolean
  resources: PlanningCandidateResources<Model>
}

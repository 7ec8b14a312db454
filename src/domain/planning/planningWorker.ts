import { type EnumMeta, type KeyOf, registerEnum } from '@/core/enums/registry'
import type { DayAvailability } from '@/domain/availability/calendar'
import type { ShiftAlertSettings } from '@/domain/messages/channels'
import type { Optation, Relationship, Worker } from '@/domain/records/people'
import type { Pool } from '@/domain/records/planning'
import type { ShiftAlert } from '@/domain/records/shifts'
import type { ApiDate, ApiDateTime, RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'

/** Why a worker can't be planned on a shift. */
export const PlanningCellIsBlockedReason = registerEnum(
  'PlanningCellIsBlockedReason',
  [
    'WorkerDoesNotHaveRole',
    'BookingElsewhere',
    'AlreadyBookedAtSameLocation',
    'InConceptElsewhere',
    'WorkerIsOnBlacklist',
    'WorkerAccountIsNotActive',
  ],
  {
    WorkerDoesNotHaveRole: { icon: 'tag' },
    BookingElsewhere: { icon: 'calendar-times' },
    AlreadyBookedAtSameLocation: { icon: 'calendar-times' },
    InConceptElsewhere: { icon: modelIcons.conceptBooking.icon },
    WorkerIsOnBlacklist: { icon: modelIcons.blacklist.icon },
    WorkerAccountIsNotActive: { icon: 'user-slash' },
  },
)
export type PlanningCellIsBlockedReason = KeyOf<typeof PlanningCellIsBlockedReason>

export interface BlockedShift {
  shift_id: RecordId
  reason: PlanningCellIsBlockedReason
  /** The worker's shift at the same time. */
  other_shift_id?: RecordId
}

/** What the search reads of a relationship. */
export type CandidateRelationship = Pick<
  Relationship,
  'id' | 'worker_id' | 'client_id' | 'location_id' | 'status' | 'next_booked_shift_date'
>

/** What speaks for and against planning a worker on some shifts. */
export interface PlanningFacts {
  available_shift_ids: RecordId[]
  partly_available_shift_ids: RecordId[]
  unavailable_shift_ids: RecordId[]
  optated_shift_ids: RecordId[]
  blocked_shifts: BlockedShift[]
  /** The shifts that the worker wants or can work, or else below zero those that won't go. */
  availability_score: number
  availability: Record<ApiDate, DayAvailability>
  number_of_shifts_in_concept: number
  favorite_pools: Pool[]
  blacklist_pools: Pool[]
  worker_pools: Pool[]
  number_of_worked_shifts_for_tenant: number
  /** In kilometres; only when all shifts are at one location. */
  distance_to_location?: number
  /** The active ones on these shifts. */
  optations: Optation[]
  last_optation_at?: ApiDateTime
  location_relations: CandidateRelationship[]
  /** With other locations of the same clients. */
  client_relations: CandidateRelationship[]
  most_recent_received_shift_alert?: ShiftAlert
  shift_alert_preference: ShiftAlertSettings
}

interface CategoryMeta extends EnumMeta {
  priority: number
  /** Of the colours that tell categories apart; null for none. */
  colorIndex: number | null
  /** Also offers workers who live far away. */
  ignoreMaxDistance?: boolean
  /** Also offers workers who can't work any of the shifts. */
  ignoreBlockedShifts?: boolean
  /** Shows by itself while there is room. */
  autoEnable?: boolean
  hideWhenEmpty?: boolean
  appliesToWorker: (worker: PlanningFacts) => boolean
}

const isActive = ({ status }: CandidateRelationship): boolean => status === 'Active'
const hasNextShift = ({ next_booked_shift_date }: CandidateRelationship): boolean => !!next_booked_shift_date

const categoryKeys = [
  'Optated',
  'FavoriteForLocation',
  'FavoriteForClient',
  'Available',
  'RecentlyWorkedAtLocation',
  'RecentlyWorkedAtClient',
  'BookedAtLocation',
  'BookedAtClient',
  'AllWithRole',
] as const
type CategoryKey = (typeof categoryKeys)[number]

const categories: Record<CategoryKey, CategoryMeta> = {
  Optated: {
    icon: modelIcons.optation.icon,
    priority: 200,
    colorIndex: null,
    ignoreMaxDistance: true,
    autoEnable: true,
    hideWhenEmpty: true,
    appliesToWorker: ({ optations }) => optations.length > 0,
  },
  FavoriteForLocation: {
    icon: 'heart',
    priority: 100,
    colorIndex: 0,
    ignoreMaxDistance: true,
    ignoreBlockedShifts: true,
    autoEnable: true,
    hideWhenEmpty: true,
    appliesToWorker: ({ favorite_pools }) => favorite_pools.some(({ location_ids }) => !!location_ids),
  },
  FavoriteForClient: {
    icon: 'heart',
    priority: 40,
    colorIndex: 2,
    ignoreBlockedShifts: true,
    autoEnable: true,
    hideWhenEmpty: true,
    appliesToWorker: ({ favorite_pools }) =>
      favorite_pools.some(({ location_ids, client_ids }) => !location_ids && !!client_ids),
  },
  Available: {
    icon: 'calendar-check',
    priority: 50,
    colorIndex: 1,
    autoEnable: true,
    hideWhenEmpty: true,
    appliesToWorker: ({ available_shift_ids }) => available_shift_ids.length > 0,
  },
  RecentlyWorkedAtLocation: {
    icon: 'history',
    priority: 40,
    colorIndex: 3,
    ignoreMaxDistance: true,
    appliesToWorker: ({ location_relations }) => location_relations.some(isActive),
  },
  RecentlyWorkedAtClient: {
    icon: 'history',
    priority: 20,
    colorIndex: 4,
    hideWhenEmpty: true,
    appliesToWorker: ({ client_relations }) => client_relations.some(isActive),
  },
  BookedAtLocation: {
    icon: 'handshake',
    priority: 30,
    colorIndex: 5,
    ignoreMaxDistance: true,
    appliesToWorker: ({ location_relations }) => location_relations.some(hasNextShift),
  },
  BookedAtClient: {
    icon: 'handshake',
    priority: 10,
    colorIndex: 6,
    hideWhenEmpty: true,
    appliesToWorker: ({ client_relations }) => client_relations.some(hasNextShift),
  },
  AllWithRole: {
    icon: 'ellipsis-h',
    priority: 0,
    colorIndex: 7,
    appliesToWorker: () => true,
  },
}

/** What makes a worker a candidate. */
export const PlanningWorkerCategory = registerEnum('PlanningWorkerCategory', categoryKeys, categories)
export type PlanningWorkerCategory = KeyOf<typeof PlanningWorkerCategory>

export interface PlanningWorkerFacts extends PlanningFacts {
  /** The highest priority first. */
  categories: PlanningWorkerCategory[]
}

/** A worker who comes into question for some shifts. */
export interface PlanningWorker extends Worker, PlanningWorkerFacts {
  optations: Optation[]
  location_relations: Relationship[]
  client_relations: Relationship[]
}

/*
 * Holds the filter options that are written out in code, next to those that `recordOptions.ts`
 * builds from custom attributes, document types and contract types. Base options such as `client`
 * and `worker` are spread into the lists, and what stands after the spread overrides the copy's
 * key, type, group or `quick`. The lists for workers, shifts, jobs, clients and locations are the
 * start of what the hooks in `useFilterOptions.ts` return, with the built options behind them.
 * Those in `optionsByModel` are returned as they are. The lists are made once, when the module
 * loads, so they keep their identity between renders.
 */
import { CommunicationTargetGroup } from '@/domain/enums/communication'
import { FileGenerationStatus } from '@/domain/enums/documents'
import {
  Gender,
  LaborRelation,
  PoolType,
  Province,
  RelationshipStatus,
  UserSignupState,
  UserType,
} from '@/domain/enums/people'
import { OnCallShiftType, ShiftFlowPreset, ShiftStatus } from '@/domain/enums/shifts'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { FilterOption } from './option'

/**
 * Readonly because the same arrays are handed to different screens: a push or sort on one would
 * show up in the others.
 */
type FixedOptions = readonly FilterOption[]

const client: FilterOption = {
  key: 'client_id',
  type: 'ModelId',
  resource: 'clients',
  icon: modelIcons.client.icon,
}
const location: FilterOption = {
  key: 'location_id',
  type: 'ModelId',
  resource: 'locations',
  icon: modelIcons.location.icon,
}
const worker: FilterOption = {
  key: 'worker_id',
  type: 'ModelId',
  resource: 'workers',
  icon: modelIcons.worker.icon,
}
/**
 * Not `quick` by itself, as the list for workers keeps it out of the bar; lists that want it there
 * set `quick` on their own copy.
 */
const role: FilterOption = { key: 'role_id', type: 'ModelId', resource: 'roles', icon: modelIcons.role.icon }

/**
 * The worker is the filtered record here, so `worker_id` becomes `id` while the resource and icon
 * stay. Keys are relative to the worker: with the prefix `worker`, `address.city` turns into
 * `worker.address.city` in `useWorkerFilterOptions`.
 */
export const workerOptions: FixedOptions = [
  { ...worker, key: 'id' },
  { ...role, key: 'role_ids' },
  { key: 'created_at', type: 'Date', icon: 'calendar-edit' },
  { key: 'date_of_birth', type: 'Date', icon: 'baby' },
  { key: 'address.geo_location', type: 'GeoDistance', icon: 'drafting-compass' },
  { key: 'address.city', type: 'Text', icon: 'city' },
  { key: 'address.province', type: 'Array', options: Province, icon: 'map-marked-alt' },
  { key: 'labor_relations', type: 'Array', options: LaborRelation, icon: 'handshake' },
  { key: 'gender', type: 'Array', options: Gender },
  { key: 'self_billing_is_enabled', type: 'Boolean', icon: modelIcons.selfBilling.icon },
]

const shiftDate: FilterOption = { key: 'date', type: 'Date', icon: 'calendar-edit', quick: true }
/**
 * Has no `type` yet, and so no `FilterOption` annotation either: the staff list completes it with
 * `Array`, the client list with `Text`.
 */
const shiftStatus = { key: 'status', options: ShiftStatus, icon: 'clipboard-list-check', quick: true }
const onCallShiftType = { key: 'on_call_shift_type', options: OnCallShiftType, icon: 'bed' }

/**
 * Custom attributes of a location are put in the group `location` too, so these fixed location
 * fields end up beside them. `labelKey` lets `location_city` use the label of `city` instead of
 * needing one for its own key.
 */
export const staffShiftOptions: FixedOptions = [
  shiftDate,
  { ...shiftStatus, type: 'Array' },
  { key: 'flow_preset', type: 'Array', options: ShiftFlowPreset, icon: 'bezier-curve' },
  { key: 'labor_relation', type: 'Array', options: LaborRelation, icon: 'handshake' },
  { key: 'flow_configuration_id', type: 'ModelId', resource: 'flowConfigurations', icon: 'cogs' },
  { key: 'number_of_workers', type: 'Number', icon: modelIcons.numberOfWorkers.icon },
  { ...role, quick: true },
  { key: 'job_id', type: 'ModelId', resource: 'jobs', icon: modelIcons.job.icon },
  { key: 'shift_type_id', type: 'ModelId', resource: 'shiftTypes', icon: modelIcons.shiftType.icon },
  { ...onCallShiftType, type: 'Array' },
  { key: 'location_geo_location', type: 'GeoDistance', icon: 'drafting-compass', group: 'location' },
  { ...location, group: 'location' },
  { key: 'location_city', type: 'Text', icon: 'city', group: 'location', labelKey: 'city' },
  {
    key: 'location_province',
    type: 'Array',
    options: Province,
    icon: 'map-marked-alt',
    group: 'location',
    labelKey: 'province',
  },
  client,
  worker,
]

/** What a client contact may filter shifts by; one status or type at a time. */
export const clientShiftOptions: FixedOptions = [
  shiftDate,
  { ...shiftStatus, type: 'Text' },
  { ...role, quick: true },
  { ...onCallShiftType, type: 'Text' },
  { ...location, quick: true, group: 'location' },
  worker,
  { key: 'placement_id', type: 'ModelId', resource: 'placements', icon: modelIcons.placement.icon },
]

/**
 * `location` goes in without a group here, unlike in the shift lists.
 */
export const jobOptions: FixedOptions = [
  { key: 'can_have_shifts', type: 'Boolean', icon: 'calendar-plus', quick: true },
  { key: 'archived_at', type: 'DateTimeFlag', icon: 'box', quick: true },
  { ...role, quick: true },
  client,
  location,
]

/**
 * Short because `usePlaceFilterOptions` adds the custom attributes and document types. The key is
 * `id`, since a client is filtered by itself and not by a reference to it.
 */
export const clientOptions: FixedOptions = [{ ...client, key: 'id' }]

/**
 * Only the location's own key changes to `id`; `client` keeps `client_id`, as that is a reference
 * from the location to another record.
 */
export const locationOptions: FixedOptions = [
  { key: 'geo_location', type: 'GeoDistance', icon: 'drafting-compass' },
  { ...location, key: 'id' },
  { key: 'address.city', type: 'Text', icon: 'city', labelKey: 'city' },
  {
    key: 'address.province',
    type: 'Array',
    options: Province,
    icon: 'map-marked-alt',
    labelKey: 'province',
  },
  client,
]

/**
 * Shared by `Invoice` and `WorkerInvoice`, of which the latter puts the worker in front. A change
 * here reaches both.
 */
const invoiceOptions: FixedOptions = [
  {
    key: 'invoice_number',
    type: 'Text',
    textMode: 'Search',
    icon: modelIcons.invoice.icon,
    quick: true,
  },
  { key: 'invoice_date', type: 'Date', icon: 'calendar', quick: true },
  { key: 'file_status', type: 'Text', options: FileGenerationStatus, icon: 'file', quick: true },
]

/**
 * An empty list is an answer of its own: `useFilterOptions` takes it as "nothing to filter by" and
 * stays silent, while a model without an entry gets a warning. That check compares identity, so
 * this must stay another array than `noOptions` over there.
 */
const none: FixedOptions = []

/** The models of which every tenant has the same options. */
export const optionsByModel = {
  Document: [
    { key: 'document_type_id', type: 'ModelId', resource: 'documentTypes', quick: true },
    { key: 'created_at', type: 'Date' },
    { key: 'valid_from', type: 'Date' },
    { key: 'valid_until', type: 'Date' },
  ],
  Relationship: [
    { key: 'status', type: 'Text', options: RelationshipStatus, icon: 'chart-pie', quick: true },
    { key: 'last_worked_shift_date', type: 'Date', icon: 'suitcase', quick: true },
  ],
  Message: [
    { key: 'created_at', type: 'Date', quick: true },
    {
      key: 'channels',
      type: 'Text',
      textMode: 'Search',
      hasPhoneNumbers: true,
      label: {
        nl: 'E-mailadres, telefoonnummer, etc.',
        en: 'Email address, phone number, etc.',
        de: 'E-Mail-Adresse, Telefonnummer usw.',
        fr: 'Adresse e-mail, numéro de téléphone, etc.',
      },
      quick: true,
    },
  ],
  ActionLog: [
    { key: 'action_class', type: 'Text', textMode: 'Search', icon: modelIcons.action.icon, quick: true },
    { key: 'started_at', type: 'Date', icon: 'calendar', quick: true },
  ],
  MessageConfiguration: [
    { key: 'target_group', type: 'Text', options: CommunicationTargetGroup, quick: true },
  ],
  Placement: [
    { key: 'valid_from', type: 'Date', icon: 'calendar', quick: true },
    { ...worker, quick: true },
    { ...client, quick: true },
    { key: 'payout_method_id', type: 'ModelId', resource: 'payoutMethods', icon: modelIcons.payout.icon },
  ],
  Invoice: invoiceOptions,
  WorkerInvoice: [{ ...worker, quick: true }, ...invoiceOptions],
  User: [
    { key: 'type', type: 'Text', options: UserType, icon: 'user', quick: true },
    { key: 'signup_state', type: 'Text', options: UserSignupState, icon: 'chart-user', quick: true },
    { key: 'last_login_at', type: 'Date', icon: 'calendar', quick: true },
  ],
  ShiftAlert: none,
  Declaration: none,
  DeclarationComponent: none,
  Pool: [{ key: 'pool_type', type: 'Text', options: PoolType, quick: true }],
} satisfies Record<string, FixedOptions>

/*
 * Works out which records a user has to do with, as sets of ids by kind. `tiesOf` picks the
 * reading by user type: workers and client contacts have their own, and other users get just the
 * base of `tiesOfAnyone`, which the other two spread and then override. Within those two, later
 * sets are derived from earlier ones: pools and responses help decide a worker's shifts, roles at
 * locations decide a contact's, and people and addresses follow. The order of the steps therefore
 * matters.
 */
import { partition } from 'es-toolkit'
import type { User } from '@/core/auth/user'
import type { PlatformRecord } from '@/core/store/record'
import { isClosedToNewcomers, isNewcomer } from '@/domain/find-work/rules'
import { isUnwantedFor } from '@/domain/pools/poolShifts'
import type { ClientContactLocationRole } from '@/domain/records/enumKeys'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { hasLocationRole } from '@/domain/shifts/rules'
import type { Database } from '../../database'
import type { Ties } from './accessRules'

/**
 * A null or missing value becomes an empty list and drops out, and a list is unfolded by one
 * level, so `read` may return one id or many: 5, null and [7, 5] give the set of 5 and 7.
 */
const idsOf = <Item>(records: readonly Item[], read: (record: Item) => unknown): Set<unknown> =>
  new Set(records.flatMap((record) => read(record) ?? []))

const idOf = ({ id }: PlatformRecord) => id

/** Without a list it is for all. */
const isForAny = (ids: readonly RecordId[] | null | undefined, wanted: ReadonlySet<unknown>): boolean =>
  !ids?.length || ids.some((id) => wanted.has(id))

const sharedDocumentTypes = (database: Database) =>
  idsOf(
    database.all('documentTypes').filter((type) => type.visible_to_relations),
    idOf,
  )

/** The open shifts that a worker may respond to. */
function openShiftsFor(
  database: Database,
  roleIds: readonly unknown[],
  pools: ReadonlySet<unknown>,
): (shift: Shift) => boolean {
  const today = database.now().slice(0, 10)
  return (shift) =>
    shift.status === 'Open' &&
    shift.date >= today &&
    shift.flow_preset !== 'Planner' &&
    roleIds.includes(shift.role_id) &&
    (shift.audience === 'Everyone' || pools.has(shift.audience_pool_id))
}

/**
 * The empty set `none` is shared by many fields, so whoever extends a tie must put a new set in
 * its place, not add to this one.
 */
function tiesOfAnyone(database: Database, { id }: User): Ties {
  const none = new Set()
  return {
    userId: id,
    aiChats: idsOf(
      database.all('aiChats').filter((chat) => chat.created_by_user_id === id),
      idOf,
    ),
    workers: none,
    clients: none,
    locations: none,
    invoicedLocations: none,
    addresses: none,
    shifts: none,
    requests: none,
    jobs: none,
    pools: none,
    openPools: none,
    shiftAlerts: none,
    availabilityRequests: none,
    placements: none,
    contracts: none,
    documentTypes: sharedDocumentTypes(database),
    users: new Set([id]),
  }
}

function tiesOfWorker(database: Database, user: User): Ties {
  const worker = database.all('workers').find(({ user_id }) => user_id === user.id)
  // A user without a worker record owns nothing here; with no roles either, no shift gets through
  // below.
  const isOwn = (record: { worker_id?: number | null }) => !!worker && record.worker_id === worker.id

  const memberships = idsOf(database.all('poolMembers').filter(isOwn), ({ pool_id }) => pool_id)
  // who isn't wanted somewhere isn't told so, and is offered no work there
  const [blacklists, ownPools] = partition(
    database.all('pools').filter(({ id }) => memberships.has(id)),
    ({ pool_type }) => pool_type === 'Blacklist',
  )
  const pools = idsOf(ownPools, idOf)
  const shiftAlerts = idsOf(database.all('shiftAlertRecipients').filter(isOwn), (one) => one.shift_alert_id)
  const invited = idsOf(
    database.all('shiftAlerts').filter(({ id }) => shiftAlerts.has(id)),
    ({ shift_ids }) => shift_ids,
  )
  // who responded in vain learns that a shift is taken; while it is open, the rules say who is offered it
  const responded = idsOf(
    database
      .all('optations')
      .filter(
        (one) =>
          isOwn(one) && (one.status === 'Active' || database.find('shifts', one.shift_id)?.status !== 'Open'),
      ),
    ({ shift_id }) => shift_id,
  )
  const isOpen = openShiftsFor(database, worker?.role_ids ?? [], pools)
  const closedFlows = isNewcomer(user)
    ? idsOf(database.all('flowConfigurations').filter(isClosedToNewcomers), idOf)
    : new Set()
  // Own shifts and those responded to pass whatever the pools say. Invited and open ones are
  // hidden where the blacklists make the worker unwanted, and a newcomer gets a shift of a closed
  // flow by invitation but not through the open rules.
  const shifts = database
    .all('shifts')
    .filter(
      (shift) =>
        isOwn(shift) ||
        responded.has(shift.id) ||
        ((invited.has(shift.id) || (isOpen(shift) && !closedFlows.has(shift.flow_configuration_id))) &&
          !isUnwantedFor(shift, blacklists)),
    )
  const placements = database.all('placements').filter(isOwn)
  const contracts = database.all('contracts').filter(isOwn)
  const near = [
    ...shifts,
    ...placements,
    ...contracts,
    ...database.all('relationships').filter(isOwn),
    ...database.all('cancellations').filter(isOwn),
  ]
  const clients = idsOf(near, ({ client_id }) => client_id)
  // A record with a `location_ids` field is read by that list alone. When the list is null it adds
  // no location, and the loop below makes up for that for manual placements.
  const locations = idsOf(near, (record) =>
    'location_ids' in record ? record.location_ids : 'location_id' in record ? record.location_id : null,
  )
  // a placement without locations is for all of the client's
  const placedAt = idsOf(
    placements.filter(({ mode, location_ids }) => mode === 'Manual' && !location_ids?.length),
    ({ client_id }) => client_id,
  )
  // Has to run before the answer is built, as the addresses are read from the extended
  // `locations`.
  for (const { id, client_id } of database.all('locations')) {
    if (placedAt.has(client_id)) locations.add(id)
  }
  const contacts = [...placements, ...database.all('bookings').filter(isOwn)]

  // What isn't overridden here, such as `requests`, keeps the empty set of the base.
  return {
    ...tiesOfAnyone(database, user),
    workers: new Set(worker ? [worker.id] : []),
    clients,
    locations,
    addresses: idsOf(
      [...database.all('locations').filter(({ id }) => locations.has(id)), ...(worker ? [worker] : [])],
      ({ address_id }) => address_id,
    ),
    shifts: idsOf(shifts, idOf),
    jobs: idsOf(shifts, ({ job_id }) => job_id),
    pools,
    openPools: pools,
    shiftAlerts,
    availabilityRequests: idsOf(
      database.all('availabilityRequestRecipients').filter(isOwn),
      (recipient) => recipient.availability_request_id,
    ),
    contracts: idsOf(contracts, idOf),
    users: idsOf(contacts, ({ client_contact_user_ids }) => client_contact_user_ids).add(user.id),
  }
}

function tiesOfClientContact(database: Database, user: User): Ties {
  // One user can have several contact records, for different clients, so roles and flags are
  // checked over the whole list.
  const contacts = database.all('clientContacts').filter(({ user_id }) => user_id === user.id)
  const clients = idsOf(contacts, ({ client_id }) => client_id)
  const isOwn = (record: { client_id?: number | null }) => clients.has(record.client_id)
  const includesOwn = (ids: readonly number[] | null | undefined) => !!ids?.some((id) => clients.has(id))

  const locations = database
    .all('locations')
    .filter(
      (location) => isOwn(location) && contacts.some((contact) => hasLocationRole(contact, location.id)),
    )
  const locationIds = idsOf(locations, idOf)
  /** What isn't for certain locations is for whoever has a role at one of them. */
  const isInSight = (record: { client_id?: number | null; location_id?: number | null }) =>
    isOwn(record) && (record.location_id ? locationIds.has(record.location_id) : locationIds.size > 0)
  const idsWithRole = (...roles: ClientContactLocationRole[]) =>
    idsOf(
      locations.filter(({ id }) => contacts.some((contact) => hasLocationRole(contact, id, roles))),
      idOf,
    )
  const viewedLocations = idsWithRole('View', 'Edit', 'PrimaryContact')
  /** Who only approves hours or pays gets the work that is done, not whom the client could choose. */
  const isViewed = ({ location_id }: { location_id?: number | null }) =>
    location_id ? viewedLocations.has(location_id) : viewedLocations.size > 0
  // A contact who may only approve hours at a location gets its shifts that have a worker, but not
  // one that is still unfilled; with the View role there, both come through.
  const shifts = database
    .all('shifts')
    .filter((shift) => isInSight(shift) && (shift.worker_id || isViewed(shift)))
  // Responses count towards `nearWorkers` for these shifts alone, so a contact without a viewing
  // role isn't tied to workers who merely responded.
  const requests = idsOf(shifts.filter(isViewed), idOf)
  const usedPlacements = idsOf(shifts, ({ placement_id }) => placement_id)
  const placements = database.all('placements').filter(
    (placement) =>
      usedPlacements.has(placement.id) ||
      // one that was made with a booking is for that work only
      (placement.mode === 'Manual' && isInSight(placement) && isForAny(placement.location_ids, locationIds)),
  )
  // A pool of a whole client opens with a viewing role at any location, a pool of certain
  // locations with a viewing role at one of those.
  const openPools = idsOf(
    database
      .all('pools')
      .filter(
        ({ client_ids, location_ids }) =>
          (viewedLocations.size && includesOwn(client_ids)) ||
          location_ids?.some((id) => viewedLocations.has(id)),
      ),
    idOf,
  )
  // their shifts can be offered to the agency's own pools too, whoever is in them
  const sharedPools = idsOf(
    database
      .all('pools')
      .filter(({ client_ids, location_ids }) => viewedLocations.size && !client_ids && !location_ids),
    idOf,
  )
  // Pool members count for `openPools` alone: `sharedPools` ties the contact to the pool, not to
  // who is in it. Contracts can't be a source here, since they are filtered by this set.
  const nearWorkers = idsOf(
    [
      ...shifts,
      ...placements,
      ...database.all('relationships').filter((one) => isInSight(one) && isViewed(one)),
      ...database.all('optations').filter(({ shift_id }) => requests.has(shift_id)),
      ...database.all('poolMembers').filter(({ pool_id }) => openPools.has(pool_id)),
    ],
    ({ worker_id }) => worker_id,
  )
  const editedLocations = idsWithRole('Edit')
  // Looks at every location of the clients, also where the contact has no role, so one location
  // without the Edit role makes this false.
  const editsAll = database.all('locations').every((one) => !isOwn(one) || editedLocations.has(one.id))
  // One contact record without `hide_contracts` is enough to go on. A contract with a worker then
  // needs that worker to be near, unless the user edits all locations; one without a worker needs
  // just a matching client and location.
  const contracts =
    !editedLocations.size || contacts.every(({ flags }) => flags.hide_contracts)
      ? []
      : database
          .all('contracts')
          .filter(
            (contract) =>
              isOwn(contract) &&
              isForAny(contract.location_ids, editedLocations) &&
              (editsAll || !contract.worker_id || nearWorkers.has(contract.worker_id)),
          )
  // Workers of contracts join after the contracts are chosen, so a contract can't let itself
  // through by making its own worker near.
  const workers = new Set([...nearWorkers, ...idsOf(contracts, ({ worker_id }) => worker_id)])
  const people = [
    ...database.all('clientContacts').filter(isOwn),
    ...database.all('workers').filter(({ id }) => workers.has(id)),
  ]

  return {
    ...tiesOfAnyone(database, user),
    workers,
    clients,
    locations: locationIds,
    invoicedLocations: idsWithRole('FinancialContact'),
    addresses: new Set([
      ...idsOf(locations, ({ address_id }) => address_id),
      ...idsOf(
        database.all('clients').filter(({ id }) => clients.has(id)),
        ({ office_address_id }) => office_address_id,
      ),
    ]),
    shifts: idsOf(shifts, idOf),
    requests,
    jobs: idsOf(database.all('jobs').filter(isInSight), idOf),
    pools: new Set([...openPools, ...sharedPools]),
    openPools,
    placements: idsOf(placements, idOf),
    contracts: idsOf(contracts, idOf),
    users: idsOf(people, ({ user_id }) => user_id).add(user.id),
  }
}

export function tiesOf(database: Database, user: User): Ties {
  if (user.type === 'Worker') return tiesOfWorker(database, user)
  return user.type === 'Client' ? tiesOfClientContact(database, user) : tiesOfAnyone(database, user)
}

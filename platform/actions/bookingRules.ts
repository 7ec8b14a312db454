/*
 * Checks whether a set of engagements can be booked and throws at the first obstacle, in words for
 * the person who books. checkEngagements runs the checks in a fixed order over the whole set, so
 * one impossible engagement refuses them all. The checks read from the database and write nothing.
 * Staff skip the checks on rights, responses and roles; those on places and workers hold for
 * everyone.
 */
import { dateFormats, formatDate, formatShiftTimes } from '@/core/dates/format'
import { getWorkerName } from '@/core/titles/personName'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { isNewcomer, lacksRole } from '@/domain/find-work/rules'
import type { RateFields } from '@/domain/rates/shift/shiftRateFields'
import type { Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import {
  hasLocationRole,
  isActiveOptation,
  isBookedShift,
  isOpenShift,
  shiftEditorRoles,
} from '@/domain/shifts/rules'
import { getOverlappingShifts } from '@/domain/shifts/times'
import { isActiveUser } from '@/domain/store/userState'
import { forbidden, refuse } from '../server/http/refusal'
import type { ActionContext } from './action'

/** A worker who is to work a shift, at these rates. */
export interface Engagement {
  shift: Shift
  worker: Worker
  rates: RateFields
}

/** Who is to work when, for messages: those who book may have chosen many. */
export function describeEngagement(
  { database }: ActionContext,
  { shift, worker }: Omit<Engagement, 'rates'>,
) {
  return {
    name: getWorkerName({ ...worker, user: database.find('users', worker.user_id) }),
    day: formatDate(shift.date, 'nl', dateFormats.dayAndMonth),
  }
}

/** Which of many shifts a message is about: after "de". */
export function describeShift({ database }: ActionContext, shift: Shift): string {
  const location = database.find('locations', shift.location_id)
  const place = getLocationTitle(
    location && { ...location, client: database.find('clients', location.client_id) },
  )
  const day = formatDate(shift.date, 'nl', dateFormats.dayAndMonth)
  return `dienst van ${day}, ${formatShiftTimes(shift)} bij ${place}`
}

/** Clients book at their own locations, and only what is offered to them that way. */
function checkRights({ database, user }: ActionContext, engagements: readonly Engagement[]): void {
  // Other users need a role at the location of each shift, and each shift must have the preset
  // that lets clients book. One shift that falls short is enough for a refusal.
  if (user.type === 'Staff') return
  const contact = database.all('clientContacts').find(({ user_id }) => user_id === user.id)
  const mayBook = engagements.every(
    ({ shift }) =>
      shift.flow_preset === 'ClientCanBook' && hasLocationRole(contact, shift.location_id, shiftEditorRoles),
  )
  if (!mayBook) throw forbidden()
}

/** Clients choose from those who responded to the shift as it is. */
function checkResponses(context: ActionContext, engagements: readonly Engagement[]): void {
  const { database, user } = context
  if (user.type === 'Staff') return
  const active = database.all('optations').filter(isActiveOptation)
  // The response has to be for this very shift and by this very worker; a response to another
  // shift doesn't count.
  const unasked = engagements.find(
    ({ shift, worker }) =>
      !active.some(({ shift_id, worker_id }) => shift_id === shift.id && worker_id === worker.id),
  )
  if (!unasked) return
  const { name, day } = describeEngagement(context, unasked)
  throw refuse(422, `De reactie van ${name} op de dienst van ${day} is vervallen. Er is niets geboekt.`)
}

/** Who lost a role after responding, as with a certificate that ran out: clients don't see why. */
function checkRoles(context: ActionContext, engagements: readonly Engagement[]): void {
  const { database, user } = context
  if (user.type === 'Staff') return
  const unable = engagements.find(({ shift, worker }) =>
    lacksRole(worker, shift, database.find('roles', shift.role_id)),
  )
  if (!unable) return
  const { name, day } = describeEngagement(context, unable)
  throw refuse(422, `${name} kan de dienst van ${day} niet meer werken. Er is niets geboekt.`)
}

function checkPlaces(context: ActionContext, engagements: readonly Engagement[]): void {
  for (const { shift, worker } of engagements) {
    const name = describeShift(context, shift)
    // This goes before the check on open shifts, so that someone who is just too late hears that
    // another was faster, not merely that the shift is closed.
    if (isBookedShift(shift)) {
      throw refuse(422, `Iemand anders heeft de ${name} net geboekt. Er is nu niets geboekt.`)
    }
    if (!isOpenShift(shift)) throw refuse(422, `De ${name} staat niet meer open. Er is nu niets geboekt.`)
    const others = engagements.filter((each) => each.shift.id === shift.id)
    const isTwice = others.filter((each) => each.worker.id === worker.id).length > 1
    // A shift without a number, or with 0, has one place. For a shift with two places, three
    // workers are refused by the count; one worker chosen twice would fit the count and is refused
    // by isTwice.
    if (isTwice || others.length > (shift.number_of_workers || 1)) {
      throw refuse(
        422,
        `Voor de ${name} zijn meer kandidaten gekozen dan er nodig zijn. Er is nu niets geboekt.`,
      )
    }
  }
}

function checkWorkers(context: ActionContext, engagements: readonly Engagement[]): void {
  const { database } = context
  const isClosed = ({ user_id }: Worker) => !isActiveUser({ user: database.find('users', user_id) })
  const closed = engagements.find(({ worker }) => isClosed(worker))
  if (closed) {
    const { name } = describeEngagement(context, closed)
    // An account that still waits for approval isn't active either, but deserves another
    // explanation than one that was closed.
    const isToBeApproved = isNewcomer(database.find('users', closed.worker.user_id))
    const reason = isToBeApproved
      ? `De inschrijving van ${name} is nog niet goedgekeurd.`
      : `Het account van ${name} is niet actief.`
    throw refuse(422, reason)
  }
  // Booked shifts are collected once, before the loop over the engagements.
  const booked = database.all('shifts').filter(isBookedShift)
  const conflicts = engagements.flatMap(({ shift, worker }) => {
    const own = booked.filter(({ worker_id }) => worker_id === worker.id)
    // Shifts chosen in the same request aren't stored as booked yet, so they are compared
    // separately. The list contains the shift itself too: this relies on getOverlappingShifts not
    // counting a shift as its own overlap.
    const chosen = engagements.filter((each) => each.worker.id === worker.id).map((each) => each.shift)
    const overlapping = getOverlappingShifts([...own, ...chosen], [shift])
    // The id is that of the other shift, while shift and worker belong to the engagement in hand.
    // If chosen shifts 7 and 8 overlap, checking 7 yields id 8 and checking 8 yields id 7.
    return overlapping.map(({ id }) => ({ id, shift, worker }))
  })
  const [first] = conflicts
  if (!first) return
  // those who book may not see the other shift, nor know which of their choices it is about
  const { name, day } = describeEngagement(context, first)
  // The message names the first conflict; the details list the ids of all conflicting shifts, each
  // once, for those who want to point them out.
  throw refuse(409, `${name} werkt op ${day} al op die tijd.`, 'BookShifts_ConflictingBooking', {
    conflicting_shift_ids: [...new Set(conflicts.map(({ id }) => id))],
  })
}

/** Refuses what can't be booked. */
export function checkEngagements(context: ActionContext, engagements: readonly Engagement[]): void {
  // Rights come first, so that someone who may not book hears nothing about the shift. Places go
  // before responses: someone who is late is then told that the shift was taken, not that a
  // response has lapsed.
  checkRights(context, engagements)
  checkPlaces(context, engagements)
  checkResponses(context, engagements)
  checkRoles(context, engagements)
  checkWorkers(context, engagements)
}

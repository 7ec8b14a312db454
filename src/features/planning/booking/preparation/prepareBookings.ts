/*
 * Turns a selection of worker and shift ids into priced booking cards, or into a list of errors
 * that a screen can show. The ids are first resolved to pairs of a shift and a worker. The pairs
 * are then grouped, and each group becomes one card with its priced shifts and placements. The
 * first throw ends a card, after which its pairs are tried one by one to learn which of them fail
 * and why. A single error anywhere means that no bookings are returned. Errors of an unknown kind
 * aren't turned into data but reject the promise.
 */
import { groupBy } from 'es-toolkit'
import { ClientRateCalculationError, CodedError, WorkerRateCalculationError } from '@/core/errors/coded'
import type { BookingSelectionEntry } from '@/core/routes/bookingSelection'
import { compact, toArray } from '@/core/util/lists'
import { uniqueId } from '@/core/util/uniqueId'
import { findPlacementToBook } from '@/domain/planning/placements'
import type { PlacementResources, RateResources, ResourceLists } from '@/domain/rates/types'
import { hasOwnRate } from '@/domain/rates/worker/agreedRate'
import type { VatRate } from '@/domain/records/enumKeys'
import type { ClientContact, Location, Worker } from '@/domain/records/people'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { hasLocationRole, isOpenShift } from '@/domain/shifts/rules'
import type { BookingCard, BookingPreparationError, PrepareBookingsResult } from '../createBookings'
import { preparePlacements } from './preparePlacements'
import { createKeyedAtom, prepareShiftBooking } from './prepareShiftBooking'

/** The store's records that bookings are made from; shifts with their client, location and the like. */
export type BookingResources = RateResources &
  PlacementResources &
  ResourceLists<'clientContacts' | 'shifts' | 'workers'>

/**
 * What stays the same for a whole run, except that each group gets a copy whose resources hold
 * just its worker's agreements and placements.
 */
interface Preparation {
  resources: BookingResources
  defaultWorkerVatRate: VatRate
}

interface Pair {
  shift: Shift
  worker: Worker
}

/** Who works what, or why that can't be. */
function resolveSelection(
  selection: readonly BookingSelectionEntry[],
  { shifts, workers }: Pick<BookingResources, 'shifts' | 'workers'>,
): { pairs: Pair[]; errors: BookingPreparationError[] } {
  const workersById = new Map(workers.map((worker) => [worker.id, worker]))
  // A shift that was read but isn't open is left out here, so it is reported as ShiftNotFound,
  // just like an id that matches nothing.
  const openShifts = new Map(shifts.filter(isOpenShift).map((shift) => [shift.id, shift]))
  const pairs: Pair[] = []
  const errors: BookingPreparationError[] = []
  for (const { workerId, shiftIds } of selection) {
    const worker = workersById.get(workerId)
    if (!worker) {
      errors.push({ type: 'PrepareBookingsError', code: 'WorkerNotFound', workerId, shiftIds })
      continue
    }
    // The missing shifts of one worker share a single error. An unknown worker is reported above
    // with all of its shift ids, and those aren't looked up.
    const missing = shiftIds.filter((id) => !openShifts.has(id))
    if (missing.length) {
      errors.push({ type: 'PrepareBookingsError', code: 'ShiftNotFound', shiftIds: missing })
    }
    pairs.push(...compact(shiftIds.map((id) => openShifts.get(id))).map((shift) => ({ shift, worker })))
  }
  return { pairs, errors }
}

/** Those who are told of a booking unless someone chooses otherwise. */
const listPrimaryContacts = (contacts: readonly ClientContact[], location: Location): RecordId[] =>
  contacts
    .filter(
      (contact) =>
        contact.client_id === location.client_id && hasLocationRole(contact, location.id, ['PrimaryContact']),
    )
    .map(({ user_id }) => user_id)

function prepareCard(
  pairs: readonly Pair[],
  { worker, shift: { location } }: Pair,
  { resources, defaultWorkerVatRate }: Preparation,
): BookingCard {
  // This is a plain Error, so explain throws it again and the whole preparation rejects instead of
  // returning an error state.
  if (!location) throw new Error('A shift has no location')
  const shifts = pairs.map((pair) => prepareShiftBooking({ ...pair, resources, defaultWorkerVatRate }))
  // Made anew for each card, so two cards never depend on their worker or location to be told
  // apart.
  const key = `booking-${uniqueId()}`
  return {
    key,
    location,
    worker,
    placements: preparePlacements({ resources, shifts }),
    shifts,
    atoms: {
      client_contact_user_ids: createKeyedAtom(
        `${key}-client_contact_user_ids`,
        listPrimaryContacts(resources.clientContacts, location),
      ),
      notes_for_client: createKeyedAtom(`${key}-notes_for_client`, ''),
      notes_for_worker: createKeyedAtom(`${key}-notes_for_worker`, ''),
    },
  }
}

/**
 * The data of a coded error is untyped, so whatever isn't a number becomes undefined here instead
 * of passing for an id.
 */
const toId = (value: unknown) => (typeof value === 'number' ? value : undefined)

/** What a screen can explain; anything else is a fault. */
function explain(error: unknown, pair: Pair, { resources }: Preparation): BookingPreparationError {
  if (error instanceof CodedError) {
    // A list in shift_ids wins over a single shift_id; toArray lets both take the same path.
    const { shift_ids, shift_id, worker_id } = error.data
    return {
      type: 'PrepareBookingsError',
      code: error.code,
      shiftIds: compact(toArray(shift_ids ?? shift_id).map(toId)),
      workerId: toId(worker_id),
    }
  }
  const isWorkerRate = error instanceof WorkerRateCalculationError
  // Whatever is neither coded nor a rate error is thrown on, out of the catch block that asked for
  // an explanation.
  if (!isWorkerRate && !(error instanceof ClientRateCalculationError)) throw error
  const { shift, worker } = error.options ?? {}
  // The same lookup that prepareShiftBooking prices with, so this is the placement under which the
  // rate was calculated.
  const placement = findPlacementToBook({ ...pair, resources })
  // Reads the setting of the side that failed: rate_agreement_for_worker or
  // rate_agreement_for_client. The placement is named in the error only if that setting is a rate
  // of its own.
  const ownRate = placement?.settings[`rate_agreement_for_${isWorkerRate ? 'worker' : 'client'}`]
  return {
    type: isWorkerRate ? 'WorkerRateCalculationError' : 'ClientRateCalculationError',
    code: error.code,
    // a few rate errors don't say whom they are about
    shiftIds: [shift?.id ?? pair.shift.id],
    workerId: worker?.id ?? pair.worker.id,
    clientId: shift?.client_id ?? pair.shift.client_id,
    placementId: hasOwnRate(ownRate) ? placement?.id : undefined,
  }
}

/** Why some shifts of a card can't be booked: each of them, where the card itself ends at the first. */
const explainAll = (pairs: readonly Pair[], preparation: Preparation): BookingPreparationError[] =>
  pairs.flatMap((pair) => {
    try {
      // Called only to see whether it throws; the card itself is dropped. A pair that succeeds
      // adds nothing to the list.
      prepareCard([pair], pair, preparation)
      return []
    } catch (error) {
      return explain(error, pair, preparation)
    }
  })

/** How long the page may stand still, in milliseconds. */
const longestTurn = 20

/** Gives a function that lets the page draw and answer, once it has stood still for long enough. */
function createPause(): () => Promise<void> {
  let start = performance.now()
  return async () => {
    // The time counts from the end of the last wait. With cards of 8 ms each, the calls at 8 and
    // 16 ms return at once and the one at 24 ms waits.
    if (performance.now() - start < longestTurn) return
    // A timer ends the current task, which gives the browser room to draw. Awaiting a promise that
    // is already resolved would only queue a microtask and keep the page still.
    await new Promise((resolve) => setTimeout(resolve))
    start = performance.now()
  }
}

/** Makes priced bookings of a selection, one for each worker, location and job; nothing is sent. */
export async function prepareBookings(
  selection: readonly BookingSelectionEntry[],
  preparation: Preparation,
): Promise<PrepareBookingsResult> {
  const { resources } = preparation
  const { pairs, errors } = resolveSelection(selection, resources)
  // Unknown workers or shifts end the run before anything is priced, so the pairs that were found
  // are dropped too.
  if (errors.length) return { state: 'Error', errors }

  // Worker 7 at location 3 without a job gives "7-3-null", whether job_id is null or undefined.
  // The dashes keep the keys from being integer-like, so Object.values returns the groups in the
  // order of the selection.
  const groups = groupBy(
    pairs,
    ({ shift, worker }) => `${worker.id}-${shift.location_id}-${shift.job_id ?? null}`,
  )
  // found once here, instead of among thousands for every shift
  const agreements = groupBy(resources.workerRateAgreements, ({ worker_id }) => worker_id)
  const placements = groupBy(resources.placements, ({ worker_id }) => worker_id)
  const bookings: BookingCard[] = []
  const pause = createPause()
  for (const group of Object.values(groups)) {
    const [first] = group
    if (!first) continue
    const { id } = first.worker
    // All pairs of a group have the same worker, so that worker's records are enough for the whole
    // card. A worker without any gets empty lists.
    const ownResources = {
      ...resources,
      workerRateAgreements: agreements[id] ?? [],
      placements: placements[id] ?? [],
    }
    const ownPreparation = { ...preparation, resources: ownResources }
    // A failed group doesn't stop the loop, so the errors of later groups are gathered as well.
    try {
      bookings.push(prepareCard(group, first, ownPreparation))
    } catch (error) {
      const explained = explainAll(group, ownPreparation)
      // If every pair passes when tried alone, the error that ended the card is explained with the
      // first pair, so a failed card can't go by without an error.
      errors.push(...(explained.length ? explained : [explain(error, first, ownPreparation)]))
    }
    await pause()
  }
  return errors.length ? { state: 'Error', errors } : { state: 'Success', bookings }
}

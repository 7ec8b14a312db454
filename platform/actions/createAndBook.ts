/*
 * Lets staff create a batch of shifts and book them in one request. The request can't know the ids
 * of those shifts yet, so its bookings hold numbers counted from a shared base. The shifts are
 * created first, then each number is swapped for the id its shift got, and only then are the
 * bookings made.
 */
import { z } from 'zod'
import { notCreatedShiftIdBase } from '@/domain/actions/bookings'
import type { Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { readTemplates } from '../contractText'
import { refuse } from '../server/http/refusal'
import { answerList } from '../server/records/documents'
import { sourceOf } from '../server/records/resources'
import { type ActionTable, defineAction } from './action'
import { type BookingRequest, bookingRequest, bookShifts } from './bookings'
import { createShiftBatch, shiftBatchRequest } from './shiftBatches'

/** The bookings with the ids that their shifts got. */
function nameCreatedShifts({ shifts, bookings }: BookingRequest, created: readonly Shift[]): BookingRequest {
  const toCreatedId = (id: RecordId): RecordId => {
    // The distance to the base is the position in the batch: base + 2 gives created[2], the third
    // shift. A number below the base or past the end of the batch finds no shift, and the whole
    // request is refused.
    const shift = created[id - notCreatedShiftIdBase]
    if (!shift) throw refuse(422, 'Een van de boekingen is voor een dienst die niet wordt aangemaakt.')
    return shift.id
  }
  return {
    shifts: shifts.map((line) => ({ ...line, shift_id: toCreatedId(line.shift_id) })),
    bookings: bookings.map(({ placements, ...line }) => ({
      ...line,
      placements: placements.map((placement) => ({
        ...placement,
        shift_ids: placement.shift_ids.map(toCreatedId),
      })),
    })),
  }
}

export const createAndBookActions: ActionTable = {
  create_and_book_shifts: {
    prepare: ({ agency }) => readTemplates(agency),
    ...defineAction(
      ['Staff'],
      z.object({ batch: shiftBatchRequest, booking: bookingRequest }),
      ({ batch, booking }, context) => {
        const { shifts } = createShiftBatch(context, batch)
        const bookings = bookShifts(context, nameCreatedShifts(booking, shifts))
        return answerList(sourceOf(context), 'bookings', bookings)
      },
    ),
  },
}

import type { PrimitiveAtom } from 'jotai'
import { createContext, useContext } from 'react'
import type { BookedPlacement, BookShiftsRequest } from '@/domain/actions/bookings'
import type { ClientRate } from '@/domain/rates/client/clientRate'
import type { WorkerRate } from '@/domain/rates/worker/workerRate'
import type { LaborRelation, VatRate } from '@/domain/records/enumKeys'
import type { Location, Worker } from '@/domain/records/people'
import type { AdditionalRates } from '@/domain/records/rates'
import type { Booking, Shift } from '@/domain/records/shifts'
import type { Money, RecordId } from '@/domain/records/values'

/** A shift with the worker who is to work it, and what that costs. */
export interface PreparedShiftLine {
  shift: Shift
  worker: Worker
  shift_id: RecordId
  salary_house_id: RecordId | null
  client_salary_house_id: RecordId | null
  margin_formula_id: RecordId
  payout_method_id: RecordId
  worker_rate_agreement_id: RecordId | null
  client_rate_agreement_id: RecordId | null
  labor_relation: LaborRelation
  /** What can be changed before booking; all that shows a value reads it here. */
  atoms: {
    worker_rate: PrimitiveAtom<Money>
    worker_vat_rate: PrimitiveAtom<VatRate>
    worker_additional_rates: PrimitiveAtom<AdditionalRates | null | undefined>
    client_rate: PrimitiveAtom<Money>
    client_additional_rates: PrimitiveAtom<AdditionalRates | null | undefined>
  }
  /** What the rules gave, which edits can be undone to. */
  calculated_worker_rate: WorkerRate
  calculated_client_rate: ClientRate
  vat_is_included_in_client_rate: boolean
}

/** One worker at one location, for one job or none. */
export interface BookingCard {
  key: string
  location: Location
  worker: Worker
  placements: BookedPlacement[]
  shifts: PreparedShiftLine[]
  atoms: {
    client_contact_user_ids: PrimitiveAtom<RecordId[]>
    notes_for_client: PrimitiveAtom<string>
    notes_for_worker: PrimitiveAtom<string>
  }
}

/** Why something can't be booked, with whom and what it is about. */
export interface BookingPreparationError {
  type: 'PrepareBookingsError' | 'WorkerRateCalculationError' | 'ClientRateCalculationError'
  code: string
  shiftIds?: RecordId[]
  workerId?: RecordId
  clientId?: RecordId
  /** The placement that agrees on a rate of its own. */
  placementId?: RecordId
}

export type PrepareBookingsResult =
  { state: 'Success'; bookings: BookingCard[] } | { state: 'Error'; errors: BookingPreparationError[] }

export type CreateBookingsContextValue = (PrepareBookingsResult | { state: 'Loading' }) & {
  /** Books in place of the usual action. */
  onSubmit?: (request: BookShiftsRequest) => Promise<Booking[]>
  /** Prepares all anew, from the records as they are then. */
  onRefresh: () => unknown
  /** From the press on the button: what the store then says of the shifts is our own doing. */
  isSubmitted: boolean
  setIsSubmitted: (isSubmitted: boolean) => void
  /** Goes on without some of the shifts. */
  leaveOut: (lines: readonly PreparedShiftLine[]) => void
  /** Gives what prepares the others, if there are any: for shifts that couldn't be prepared. */
  prepareWithout: (error: BookingPreparationError) => (() => void) | undefined
}

export const CreateBookingsContext = createContext<CreateBookingsContextValue | null>(null)

export function useCreateBookings(): CreateBookingsContextValue {
  const context = useContext(CreateBookingsContext)
  if (!context) throw new Error('Missing CreateBookingsProvider')
  return context
}

const noCards: BookingCard[] = []

/** The prepared bookings; none before they are ready. */
export function useBookingCards(): BookingCard[] {
  const context = useCreateBookings()
  return context.state === 'Success' ? context.bookings : noCards
}

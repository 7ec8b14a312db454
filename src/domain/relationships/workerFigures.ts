import type { Worker } from '@/domain/records/people'
import type { ApiDate } from '@/domain/records/values'

type Related = Pick<Worker, 'relationships'>

/** For all clients together. */
export const countWorkedShifts = ({ relationships = [] }: Related): number =>
  relationships.reduce((total, { number_of_worked_shifts }) => total + number_of_worked_shifts, 0)

/** The first day from today on that the worker is booked, wherever that is. */
export const findNextShiftDate = ({ relationships = [] }: Related, today: ApiDate): ApiDate | undefined =>
  relationships.flatMap(({ next_booked_shift_date: date }) => (date && date >= today ? date : [])).sort()[0]

import { ApiError, getErrorBody, isApiError } from '@/core/api/errors'
import type { DeclareShiftsRequest, ShiftDeclaration } from '@/domain/actions/declarations'

/** A row that is skipped keeps its place in the form; it isn't sent. */
export interface DeclareShiftValues extends ShiftDeclaration {
  is_skipped?: boolean
}

export interface DeclareShiftsData extends Omit<DeclareShiftsRequest, 'shifts'> {
  shifts: DeclareShiftValues[]
}

export const withoutSkipped = ({ shifts, ...data }: DeclareShiftsData): DeclareShiftsRequest => ({
  ...data,
  shifts: shifts.filter(({ is_skipped }) => !is_skipped).map(({ is_skipped, ...shift }) => shift),
})

/** The server counts the rows that it was sent: its messages belong to those rows of the form. */
export function placeRowErrors(error: unknown, { shifts }: DeclareShiftsData): unknown {
  const response = isApiError(error) ? error.requestFailure.response : undefined
  const { errors, ...body } = getErrorBody(response)
  if (!isApiError(error) || !response || !errors) return error
  const places = [...shifts.keys()].filter((place) => !shifts[place]?.is_skipped)
  const placed = Object.entries(errors).map(([path, messages]) => [
    path.replace(/^shifts\.(\d+)/, (_, sent) => `shifts.${places[Number(sent)] ?? sent}`),
    messages,
  ])
  const data = { ...body, errors: Object.fromEntries(placed) }
  const failure = { ...error.requestFailure, response: { ...response, data } }
  return new ApiError(failure, error.message, error.error)
}

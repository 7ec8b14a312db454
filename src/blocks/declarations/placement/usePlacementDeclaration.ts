/*
 * Runs the form in which the days worked in a placement are declared in three steps. Submitting
 * step 1 or 2 only moves on to the next; submitting step 3 sends the request and then empties the
 * draft. The days live in the field array `shifts`, which is filled from the draft when the form
 * opens and saved back to it as the form data changes. `useDayProblems` watches the same form for
 * days that can't be declared yet.
 */
import { useMemo, useState } from 'react'
import { type ServerActionOptions, useServerAction } from '@/core/actions/useServerAction'
import { dateFormats } from '@/core/dates/format'
import { useThisMinute } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useOnOpen } from '@/core/util/useOnOpen'
import type { DeclareShiftsInPlacementRequest } from '@/domain/actions/declarations'
import { isYetToBeWorked } from '@/domain/declarations/declaredHours'
import { findDeclaredExpenseProblems } from '@/domain/declarations/declaredShiftProblems'
import { buildPlacementDay } from '@/domain/declarations/placementDays'
import type { Location } from '@/domain/records/people'
import type { Placement } from '@/domain/records/shifts'
import type { ApiDate, ApiDateTime, RecordId } from '@/domain/records/values'
import type { FieldErrors, FormApi, ValidationResult } from '@/ui/forms/engine/form'
import { useWatchFields } from '@/ui/forms/engine/formValues'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { useForm } from '@/ui/forms/engine/useForm'
import { tellRefusedRow } from '@/ui/forms/recordRows'
import { useFollowFormData } from '@/ui/forms/useFollowFormData'
import { useDescribeProblem } from '../useDescribeProblem'
import { useExpensePlaces } from '../useExpensePlaces'
import { usePlacementDraft } from './usePlacementDraft'

export type DeclarationStep = 1 | 2 | 3

type PlacementForm = FormApi<DeclareShiftsInPlacementRequest>

function useDeclareDays(redirectTo: ServerActionOptions<'declare_shifts_in_placement'>['redirectTo']) {
  const { formatDate } = useLocale()
  const declareShifts = useServerAction({
    action: 'declare_shifts_in_placement',
    redirectTo,
    // A day that has no `expenses` goes out with an empty list, so each day in the request carries
    // one.
    prepareData: ({ shifts, ...request }: DeclareShiftsInPlacementRequest) => ({
      ...request,
      shifts: shifts.map((day) => ({ ...day, expenses: day.expenses ?? [] })),
    }),
  })
  return async (request: DeclareShiftsInPlacementRequest, { nameRow }: PlacementForm) => {
    try {
      await declareShifts(request)
    } catch (error) {
      // Takes the dates from the request that was sent, so a place in the server's answer is
      // matched with the day that stood there.
      const nameDay = (place: number) =>
        formatDate(request.shifts[place]?.date, dateFormats.friendlyWithShortWeekDay)
      // the rows that say so themselves are out of sight
      for (const place of request.shifts.keys()) nameRow(`shifts.${place}`, nameDay(place))
      // Throwing also keeps `onSubmit` from reaching `draft.save([])`, so the days that were
      // filled in stay in the draft after a failure.
      throw tellRefusedRow(error, 'shifts', nameDay)
    }
  }
}

/** Checks the expenses against what may be declared. */
function useValidation({ settings }: Placement) {
  const describeProblem = useDescribeProblem()
  return (data: DeclareShiftsInPlacementRequest): ValidationResult => {
    const errors: FieldErrors = {}
    for (const [row, { expenses = [] }] of data.shifts.entries()) {
      for (const problem of findDeclaredExpenseProblems(expenses, settings.declaration_settings)) {
        // The key is the full name of the field, so a problem with field `f` in the third row
        // lands under `shifts.2.f`. If a field has several problems, the last one found is the one
        // shown.
        errors[`shifts.${row}.${problem.field}`] = [{ message: describeProblem(problem) }]
      }
    }
    return Object.keys(errors).length ? { success: false, errors } : { success: true, data }
  }
}

/** The form of the days that someone worked in a placement, and the step in which it is filled in. */
export function usePlacementDeclaration(
  placement: Placement,
  redirectTo: ServerActionOptions<'declare_shifts_in_placement'>['redirectTo'],
) {
  const [chosenStep, setStep] = useState<DeclarationStep>(1)
  const declareDays = useDeclareDays(redirectTo)
  const draft = usePlacementDraft(placement)
  const validate = useValidation(placement)
  // Held in state so that the form gets the same object on each render. It starts without days;
  // those of a draft are put in once the form opens.
  const [initialData] = useState(() => ({ placement_id: placement.id, shifts: [] }))
  const form: PlacementForm = useForm<DeclareShiftsInPlacementRequest>({
    initialData,
    // the other steps have no fields for them
    customValidateCallback: chosenStep === 2 ? validate : undefined,
    async onSubmit(request) {
      // Returning here is what keeps the first two steps from sending anything: 1 leads to 2, and
      // 2 leads to 3.
      if (chosenStep < 3) return setStep(chosenStep === 1 ? 2 : 3)
      await declareDays(request, form)
      // Must come after the request has succeeded. An empty list makes the draft store undefined,
      // so the sent days aren't offered again on the next visit.
      draft.save([])
    },
    // the other steps send nothing
    ...(chosenStep < 3 && { confirmRepeat: undefined }),
  })
  useFieldArray({ name: 'shifts' }, form)
  useOnOpen(() => {
    // Without a draft the list is left as it is. The days were already filtered by
    // `usePlacementDraft` to those that can still be declared.
    if (draft.days.length) form.arrangeItems('shifts', () => draft.days.map((value) => ({ value })))
  })
  useFollowFormData(form, ({ shifts }: Partial<DeclareShiftsInPlacementRequest>) => {
    // a form that goes away takes its list out first
    if (shifts) draft.save(shifts)
  })
  const dates = useWatchFields<ApiDate>('shifts.*.date', form)
  // Gives for each row the expenses that belong to its date, under the name of its list: two dates
  // give `shifts.0.expenses` and `shifts.1.expenses`. The map is rebuilt only when the dates or
  // the placement change.
  useExpensePlaces(
    form,
    useMemo(
      () =>
        Object.fromEntries(
          dates.map((date, row) => [
            `shifts.${row}.expenses`,
            buildPlacementDay(date, placement).expenses ?? [],
          ]),
        ),
      [dates, placement],
    ),
  )
  // Without days there is nothing to fill in or confirm, so the step reported is 1, whatever was
  // chosen before.
  return { form, dates, step: dates.length ? chosenStep : 1, setStep }
}

/** Why the days can't be declared yet: one lacks a location that the placement has, or hasn't been worked. */
export function useDayProblems(form: PlacementForm, locations: readonly Location[]) {
  const dates = useWatchFields<ApiDate>('shifts.*.date', form)
  // Asks for one name per date, so that `locationIds[row]` belongs to `dates[row]`.
  const locationIds = useWatchFields<RecordId | null | undefined>(
    dates.map((_, row) => `shifts.${row}.location_id` as const),
    form,
  )
  const endTimes = useWatchFields<ApiDateTime | null>('shifts.*.ends_at', form)
  // the placement may have lost one that was chosen
  const isPlaced = (id: RecordId | null | undefined) =>
    id ? locations.some((location) => location.id === id) : locations.length <= 1
  // tonight's shift is easily taken for last night's
  const now = useThisMinute()
  // The unplaced date is the earliest one, whatever the order of the rows: with the 5th and then
  // the 3rd both lacking a place, it is the 3rd. The unworked date is the first in row order. If
  // no end time matches, the index is -1 and the date is undefined, which means no problem.
  return {
    unplacedDate: dates.filter((_, row) => !isPlaced(locationIds[row])).toSorted()[0],
    unworkedDate: dates[endTimes.findIndex((end) => isYetToBeWorked(end, now))],
  }
}

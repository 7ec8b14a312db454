import { difference, uniq } from 'es-toolkit'
import { ShiftFlowPreset as presets, type ShiftFlowPreset } from '@/domain/enums/shifts'
import type { FindWorkShift } from '@/domain/find-work/context'
import type { RecordId } from '@/domain/records/values'
import type { SelectionKey } from '@/ui/selection/selectionRules'

/** What the worker does with the shifts: respond, change an earlier response, or take them at once. */
export type OptateMode = 'Optate' | 'EditOptation' | 'Book'

export interface OptationPlan {
  /** Nothing for shifts that can't be answered together. */
  mode?: OptateMode
  selectedCount: number
  /** Shifts that have changed since the worker responded to them. */
  hasChangedShifts: boolean
  add_shift_ids: RecordId[]
  delete_shift_ids: RecordId[]
  confirm_shift_ids: RecordId[]
  /** Of the selected shifts, as the worker sees them. */
  terms: string[]
}

const idsOf = (shifts: readonly FindWorkShift[]) => shifts.map(({ id }) => id)

const isBookable = (preset: ShiftFlowPreset): boolean => Boolean(presets.enum[preset].workerCanBook)

function findMode(flowPresets: readonly ShiftFlowPreset[], hasOptations: boolean): OptateMode | undefined {
  // the answer to a shift that is offered no more doesn't keep anyone from answering the others
  const offered = flowPresets.filter((each) => !presets.enum[each].workerCannotSeeShift)
  // the worker answers alike, whether the agency or the client then chooses
  const [isToBook, ...others] = uniq(offered.map(isBookable))
  if (!flowPresets.length || others.length) return undefined
  if (isToBook) return 'Book'
  return hasOptations ? 'EditOptation' : 'Optate'
}

/** What a worker says yes to; a shift that now clashes with a booking is another one too. */
export const describeTerms = (shift: FindWorkShift): string =>
  JSON.stringify([
    ...[shift.starts_at, shift.ends_at, shift.hours_breaktime, shift.location_id, shift.role_id],
    ...[shift.on_call_shift_type, shift.on_call_starts_at, shift.on_call_ends_at],
    shift.conflictingBookedShift?.id,
  ])

/** Whether the worker has yet to say that they also want the shift as it has become, and can still do it. */
export const isToConfirm = ({ optation, isForOtherRole, conflictingBookedShift }: FindWorkShift): boolean =>
  Boolean(optation?.shift_changed_after_optation) && !isForOtherRole && !conflictingBookedShift

/** What the selection changes in the worker's answers to the shifts on the screen. */
export function planOptation(
  shifts: readonly FindWorkShift[],
  selection: readonly SelectionKey[],
): OptationPlan {
  const selectedIds = new Set(selection)
  const selected = shifts.filter(({ id }) => selectedIds.has(id))
  const answers = shifts.filter(({ optation }) => optation)
  // an answer can be given, also beside a shift to book
  const first = shifts.find(({ flow_preset }) => !isBookable(flow_preset)) ?? shifts[0]
  const judged = selected.length || !first ? selected : [first]
  const hasOptations = answers.length > 0
  const flowPresets = judged.map(({ flow_preset }) => flow_preset)
  // who unticks all takes the answers back, also to what is to be booked by now
  const mode = hasOptations && !selected.length ? 'EditOptation' : findMode(flowPresets, hasOptations)
  // who books takes no notice of earlier answers
  const answered = mode === 'Book' ? [] : answers
  const changed = answered.filter(isToConfirm)
  return {
    mode,
    selectedCount: selected.length,
    terms: selected.map(describeTerms),
    hasChangedShifts: changed.length > 0,
    add_shift_ids: idsOf(difference(selected, answered)),
    delete_shift_ids: idsOf(answered.filter(({ id }) => !selectedIds.has(id))),
    confirm_shift_ids: idsOf(changed.filter(({ id }) => selectedIds.has(id))),
  }
}

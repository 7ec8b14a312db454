/*
 * Turns a logged change of a shift into a key with an icon and perhaps a colour.
 * recogniseShiftChange tries the action class and the status first, in a fixed order where the
 * first match wins, and leaves the rest to recogniseAttributeChange, which looks at the concept
 * workers and the job. A change that neither knows yields undefined, so callers need a general
 * name to fall back on.
 */
import type { ThemeColorName } from '@/core/theme/themeInput'
import type { ModelChange } from '@/domain/records/messages'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'

interface ShiftChange {
  key:
    | ('split' | 'booked' | 'edited' | 'cancelled' | 'declared' | 'corrected-declaration')
    | ('concept-added' | 'concept-removed' | 'job-linked' | 'job-unlinked')
  icon: IconName
  color?: ThemeColorName
}

const correction: ShiftChange = { key: 'corrected-declaration', icon: 'marker', color: 'tertiary' }

/** One place of a shift for several workers was taken. */
function isSplit([before, after]: [unknown, unknown]): boolean {
  return before === Number(after || 1) + 1
}

/**
 * Null or anything else that isn't a list counts as empty, so a first concept worker, [null, [4]],
 * goes from 0 to 1.
 */
const countOf = (list: unknown): number => (Array.isArray(list) ? list.length : 0)

/** What tells itself by the one thing that changed, whichever action did it. */
function recogniseAttributeChange({ method, changes }: ModelChange): ShiftChange | undefined {
  const { worker_ids_in_concept: concept, job_id: job } = changes ?? {}
  // A new shift has its first values logged as changes from null; without this line, creating one
  // with a job would read as linking it.
  if (method === 'Create') return undefined
  if (concept) {
    // [[4, 5], [5]] goes from 2 to 1 and is a removal. An equal count, as when one worker replaces
    // another, reads as added.
    const isLess = countOf(concept[1]) < countOf(concept[0])
    return { key: isLess ? 'concept-removed' : 'concept-added', ...modelIcons.conceptBooking }
  }
  // The value after decides, so a move from one job to another is a link too.
  if (job) return { key: job[1] ? 'job-linked' : 'job-unlinked', ...modelIcons.job }
}

/** What a planner calls a change of a shift; nothing for those with a general name. */
export function recogniseShiftChange(change: ModelChange): ShiftChange | undefined {
  const { method, changes, action_log } = change
  // The empty string lets the tests on the class below fail quietly when there is no log.
  const action = action_log?.action_class ?? ''
  const { status, number_of_workers: workers } = changes ?? {}
  // The backslash keeps out longer class names that end in the same word. CreateAndBookShifts
  // counts just for shifts that existed already.
  const isBooking =
    action.endsWith('\\BookShifts') || (method !== 'Create' && action.endsWith('CreateAndBookShifts'))
  if ((status?.[0] === 'Open' && status[1] === 'Booked') || isBooking) {
    if (workers && isSplit(workers)) return { key: 'split', icon: 'copy', color: 'info' }
    return { key: 'booked', ...modelIcons.booking }
  }
  // This stands before the test for cancelling, so an edit that sets the status to Cancelled is
  // still called edited.
  if (action.includes('EditShifts') || action.endsWith('EditShiftAttributes')) {
    return { key: 'edited', icon: 'pencil', color: 'secondary' }
  }
  // cancelling also makes the shift that opens instead
  if (method !== 'Create' && (action.endsWith('CancelShifts') || status?.[1] === 'Cancelled')) {
    return { key: 'cancelled', icon: 'trash', color: 'danger' }
  }
  // Declaring without a change of status means the hours had been declared before: with only
  // ends_at changed it is a correction.
  if (action.includes('DeclareShifts') || status?.[1] === 'Declared') {
    return status ? { key: 'declared', ...modelIcons.declaration } : correction
  }
  if (/(Audit|Import)Declarations$/.test(action)) return correction
  return recogniseAttributeChange(change)
}

import type { Atom, PrimitiveAtom, WritableAtom } from 'jotai'
import type { ZodTypeAny } from 'zod/v3'
import type { Arrangement } from './arrangement'
import type { FieldPathPattern } from './paths'

/** One problem of a field. */
export interface FieldError {
  /** A finished text, or "@" and a key of the bundle "validation". */
  message: string
  /** How the field is called where its errors stand apart from it. */
  label?: string
  path?: (string | number)[]
  /** What it is about within the field that it stands at: "province" at an address. */
  part?: string
  /** The rows of lists that it is in, from the outside in: by name, or else by number. */
  rows?: readonly (string | number)[]
  /** Nothing is wrong: it only asks for attention at its field, as long as that shows. */
  isNotice?: boolean
  /** Details of the problem, for its text. */
  [detail: string]: unknown
}

/** Problems by the path that they are about; the empty path is the whole form. */
export type FieldErrors = Record<string, FieldError[]>

export type ValidationResult<Data = unknown> =
  { success: true; data: Data } | { success: false; errors: FieldErrors }

/**
 * "busy" while a field still works out its value; what puts into it what the user has typed but not confirmed;
 * or why the value isn't what the user sees.
 */
export type FieldHold = 'busy' | FieldError | (() => void)

export interface FieldState {
  value: unknown
  errors?: FieldError[]
}

export interface FieldArrayItems {
  /** Tell the items apart wherever they move. */
  itemIds: readonly string[]
}

export type SetFieldValue = (path: string, value: unknown) => void

export type FormValues = Record<string, unknown>

export interface FormOptions<Data extends object = FormValues> {
  /**
   * What the form starts from. For a form that edits a record it is made of that record: when it changes,
   * fields that the user hasn't changed take over their new values. So nothing in it may be new at every render.
   */
  initialData?: Partial<Data> | null
  onSubmit: (data: Data, setValue: SetFieldValue) => unknown
  /**
   * Decides whether to submit. What is sent is the form's data: of what the schema makes of it, only trimmed
   * texts count.
   */
  validation?: ZodTypeAny
  /** Takes the place of the schema. */
  customValidateCallback?: (data: Data) => ValidationResult
  autoResetAfterSubmit?: boolean
  /** Lets `handleSubmit` fail too, for callers that wait for it. */
  throwSubmitErrors?: boolean
  /**
   * Changes from the same page that are still being saved: a submit waits until the form has followed them. Gives the
   * path where the user pressed the button.
   */
  findEarlierEdits?: () => Promise<string> | undefined
  /** Nothing is sent, so nothing is waited for: what is filled in goes to the page around the form, or opens one. */
  staysInApp?: boolean
  /**
   * What the form shows beside its user's own input, such as a colleague's booking that it would cancel, or the hours
   * that its data would pay. When that has changed by the end of such a wait, nothing is sent: the user looks first.
   */
  notice?: (data: Data) => unknown
  /** Tells the user so. */
  noticeChangedText?: string
  /** Keeps the page until the form has waited for this. Gives the path where the user pressed the button. */
  holdPage?: (wait: Promise<unknown>) => string
  /** Hears why nothing was saved: whoever has left the form doesn't see what it shows. */
  onFailure?: (error: unknown) => void
  /** Hears that the data was refused after a wait. */
  onLateRefusal?: () => void
  /** Whether to send again what may have been saved, after this question. */
  confirmRepeat?: (question: string) => Promise<unknown>
}

/** What the user changed while the form was being saved, for which the page stays. */
export interface LaterChanges {
  /** Leads on without them. */
  leave: () => unknown
  /** Whether saving again adds them; else it would make a second record. */
  canBeSaved: boolean
}

interface FormAtoms<Data extends object = object> {
  isSubmittingAtom: Atom<boolean>
  submitErrorAtom: Atom<unknown>
  /** The registered fields, in order. */
  pathsAtom: Atom<readonly string[]>
  fieldArrayPathsAtom: Atom<readonly string[]>
  formDataSelector: Atom<Data>
  /** The problems of the registered fields, each with the field's label. */
  validationErrorsSelector: Atom<FieldErrors>
  /** The last validation's problems that belong to no field. */
  otherErrorsAtom: Atom<FieldErrors>
  laterChangesAtom: Atom<LaterChanges | undefined>
  /** Goes up whenever a submit is turned down for its data. */
  refusalCountAtom: Atom<number>
  /** Goes up whenever the form gets its first values again. */
  resetCountAtom: Atom<number>
  fieldArrayFamily: (path: string) => PrimitiveAtom<FieldArrayItems>
}

interface SubmitEvent {
  preventDefault: () => void
  stopPropagation: () => void
}

export interface FormApi<Data extends object = object> {
  atoms: FormAtoms<Data>
  getFieldAtom: (path: string) => WritableAtom<FieldState, [FieldState], void>
  /** Values and labels go by position; a single label is for all. A missing value leaves what there is. */
  register: (
    paths: string | readonly string[],
    values?: readonly unknown[],
    labels?: string | readonly (string | undefined)[],
  ) => void
  /** Takes fields out of the data; registered again, they are back with their last value. */
  unregister: (patterns: FieldPathPattern | readonly FieldPathPattern[]) => void
  registerFieldArray: (path: string) => void
  /** Takes the list out of the data, with its fields, until it is registered again. */
  unregisterFieldArray: (path: string) => void
  /** Gives the items of a field array new places: see `useFieldArray`. */
  arrangeItems: (path: string, arrange: (count: number) => Arrangement) => void
  handleSubmit: (event?: SubmitEvent) => Promise<void>
  /** See `useFieldHold`. An input holds its field under an id of its own. */
  holdField: (input: string, path: string, hold: FieldHold | undefined) => void
  /** For an input that goes away: nobody knows what it would have given, so a waiting submit ends. */
  releaseField: (input: string) => void
  /**
   * Puts into the data what was typed but not confirmed, as a submit does. False while an input without a field
   * of its own has a mistake.
   */
  takeOverTyped: () => boolean
  /** The first mistake in what stands in the inputs under a path: the data holds something else. */
  findMistake: (path: string) => FieldError | undefined
  setValue: SetFieldValue
  /** Says how a row of a list is called where its problems stand apart from it; its path is "shifts.3". */
  nameRow: (path: string, name: string | undefined) => void
  /** Gives every field its first value again. */
  resetForm: () => void
  /** Takes over what has changed in the data that the form started from. */
  follow: (source: Partial<Data> | null | undefined) => void
  initialData: Partial<Data> | null | undefined
}

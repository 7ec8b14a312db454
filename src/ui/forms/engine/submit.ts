import { isEqual } from 'es-toolkit'
import { type Atom, atom, type Getter, type Setter } from 'jotai'
import { type Submission, submitAs } from '@/core/actions/submission'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { UnsentWrite } from '@/core/actions/unsentWrite'
import { getErrorBody, isApiError } from '@/core/api/errors'
import { toArray } from '@/core/util/lists'
import { validateSchema } from '../validation/schemaValidator'
import type { FieldHolds } from './fieldHolds'
import { rememberSent } from './followSource'
import { followUser } from './followUser'
import type {
  FieldError,
  FieldErrors,
  FormApi,
  FormOptions,
  LaterChanges,
  SetFieldValue,
  ValidationResult,
} from './form'
import { copyData, takeTrimmedTexts } from './formData'
import { emptyBlankFields, type FormState, withErrors } from './formState'
import { toPlainPath } from './paths'

export function createSubmitState() {
  return {
    isSubmittingAtom: atom(false),
    submitErrorAtom: atom<unknown>(undefined),
    otherErrorsAtom: atom<FieldErrors>({}),
    laterChangesAtom: atom<LaterChanges | undefined>(undefined),
    refusalCountAtom: atom(0),
  }
}

type SubmitState = ReturnType<typeof createSubmitState>

function validate<Data extends object>(data: Data, options: FormOptions<Data>): ValidationResult {
  const { validation, customValidateCallback } = options
  if (customValidateCallback) return customValidateCallback(data)
  return validation ? validateSchema(data, validation) : { success: true, data }
}

/** The registered field that a problem belongs to: the one at its path, or the nearest around it. */
function findFieldOfProblem(path: string, registered: ReadonlyMap<string, string>): string | undefined {
  let field = path
  while (!registered.has(field) && field.includes('.')) field = field.slice(0, field.lastIndexOf('.'))
  return field && registered.has(field) ? field : undefined
}

const tellPart = (errors: readonly FieldError[], part: string) =>
  part ? errors.map((error) => ({ ...error, part })) : errors

/** Replaces the errors of all fields by these; what belongs to no field is kept apart. */
function placeErrors(
  fields: FormState,
  submit: SubmitState,
  get: Getter,
  set: Setter,
  errors: FieldErrors,
): void {
  const paths = get(fields.pathsAtom)
  // inputs tell of a problem by their path; a schema and the platform know the keys in it as they are
  const registered = new Map(
    paths.flatMap((path) => [[toPlainPath(path), path] as const, [path, path] as const]),
  )
  const placed: FieldErrors = {}
  const others: FieldErrors = {}
  for (const [path, list] of Object.entries(errors)) {
    const around = findFieldOfProblem(path, registered)
    const field = around && registered.get(around)
    if (!field) others[path] = list
    else placed[field] = [...(placed[field] ?? []), ...tellPart(list, path.slice(around.length + 1))]
  }
  const cleared = Object.fromEntries(paths.map((path) => [path, undefined]))
  set(fields.errorsAtom, (current) => withErrors(current, { ...cleared, ...placed }))
  set(submit.otherErrorsAtom, others)
}

/** The messages that the platform gives for single fields of the data that it refused. */
function readServerErrors(error: unknown): FieldErrors | undefined {
  const response = isApiError(error) ? error.requestFailure.response : undefined
  const messages = response?.status === 422 ? getErrorBody(response).errors : undefined
  return (
    messages &&
    Object.fromEntries(
      Object.entries(messages).map(([path, texts]) => [path, toArray(texts).map((message) => ({ message }))]),
    )
  )
}

interface SubmittedForm<Data extends object> {
  fields: FormState
  submit: SubmitState
  fieldHolds: FieldHolds
  formDataSelector: Atom<Data>
  read: <Value>(source: Atom<Value>) => Value
  change: (apply: (get: Getter, set: Setter) => void) => void
  readOptions: () => FormOptions<Data>
  isShown: () => boolean
  setValue: SetFieldValue
  resetForm: () => void
}

/** Shows the problems at their fields; without any, gives the data to send. */
function checkData<Data extends object>(data: Data, form: SubmittedForm<Data>): Data | undefined {
  const result = validate(data, form.readOptions())
  const errors = { ...(result.success ? {} : result.errors), ...form.fieldHolds.listErrors() }
  const isValid = result.success && !Object.keys(errors).length
  form.change((get, set) => {
    placeErrors(form.fields, form.submit, get, set, errors)
    if (!isValid) set(form.submit.refusalCountAtom, (count) => count + 1)
  })
  return isValid ? takeTrimmedTexts(data, result.data) : undefined
}

function showFailure<Data extends object>(
  error: unknown,
  { change, fields, submit }: SubmittedForm<Data>,
): void {
  const errors = readServerErrors(error)
  change((get, set) => {
    if (errors) {
      placeErrors(fields, submit, get, set, errors)
      set(submit.refusalCountAtom, (count) => count + 1)
    }
    set(submit.submitErrorAtom, error)
  })
}

export function createSubmit<Data extends object>(form: SubmittedForm<Data>): FormApi<Data>['handleSubmit'] {
  const { submit, fieldHolds, change, readOptions, isShown } = form
  let isRunning = false
  /** What to ask before the next send, until the answer is yes: the last one may be saved already. */
  let question: string | undefined
  let unanswered: UnansweredWrite | undefined

  function setRunning(next: boolean) {
    isRunning = next
    change((_, set) => set(submit.isSubmittingAtom, next))
  }

  async function waitFor<Result>(work: Promise<Result> | undefined) {
    setRunning(true)
    const result = await work
    setRunning(false)
    return result
  }

  function fail(error: unknown) {
    if (error instanceof UnansweredWrite) {
      unanswered = error
      question = error.question
    }
    showFailure(error, form)
    // a form may have gone, and be refused now, because it was saved when no answer came
    readOptions().onFailure?.((!isShown() && unanswered) || error)
    if (readOptions().throwSubmitErrors) throw error
  }

  /** Whoever presses the button once more may not have read that it may be saved already. */
  async function isConfirmed(asked: string) {
    const answer = await waitFor(readOptions().confirmRepeat?.(asked))
    if (answer) question = undefined
    return Boolean(answer)
  }

  /** A validation that breaks is told as a failure too: the button would seem dead. */
  function check(data: Data) {
    try {
      return checkData(data, form)
    } catch (error) {
      fail(error)
    }
  }

  async function send(data: Data, waitedFrom?: string) {
    const sent = form.read(form.formDataSelector)
    setRunning(true)
    change((get, set) => {
      rememberSent(form.fields, get)
      set(submit.submitErrorAtom, undefined)
      set(submit.laterChangesAtom, undefined)
    })
    const user = followUser(() => form.read(form.formDataSelector), fieldHolds)
    const submission: Submission = {
      waitedFrom,
      // who closed the form gave up what was typed in it
      hasLaterChanges: () => isShown() && user.hasChanges(),
      stay(lead, canBeSaved) {
        const leave = () => {
          change((_, set) => set(submit.laterChangesAtom, undefined))
          return lead()
        }
        change((_, set) => set(submit.laterChangesAtom, { leave, canBeSaved }))
      },
    }
    try {
      await submitAs(submission, () => readOptions().onSubmit(data, form.setValue))
      unanswered = undefined
      // what was typed meanwhile isn't saved yet
      const isSaved = isEqual(form.read(form.formDataSelector), sent)
      if (isSaved && readOptions().autoResetAfterSubmit) form.resetForm()
    } catch (error) {
      fail(error)
    } finally {
      user.stop()
      setRunning(false)
    }
  }

  const describeNotice = () => readOptions().notice?.(form.read(form.formDataSelector))

  async function submitForm(
    event?: Parameters<FormApi['handleSubmit']>[0],
    followedFrom?: string,
  ): Promise<void> {
    event?.preventDefault()
    event?.stopPropagation()
    // what was made is there: sent again, it would be there twice
    const isDone = form.read(submit.laterChangesAtom)?.canBeSaved === false
    if (isRunning || isDone) return
    const fieldWait = fieldHolds.isBusy() ? fieldHolds.wait() : undefined
    let waitedFrom = followedFrom ?? (fieldWait && readOptions().holdPage?.(fieldWait))
    const isReady = !fieldWait || (await waitFor(fieldWait))
    fieldHolds.takeOver()
    change((get, set) => emptyBlankFields(form.fields, get, set))
    // a handler may change what it gets: the form's own data stays as it is
    const data = copyData(form.read(form.formDataSelector))
    const checked = isReady ? check(data) : undefined
    const earlierEdits = checked && followedFrom === undefined && readOptions().findEarlierEdits?.()
    if (earlierEdits) {
      const notice = describeNotice()
      const pathOfWait = await waitFor(earlierEdits)
      waitedFrom ??= pathOfWait
      const isSeen = isShown() ? isEqual(describeNotice(), notice) : !readOptions().notice
      if (!isSeen) return fail(new UnsentWrite(readOptions().noticeChangedText))
      // closed meanwhile, it is sent as it was: its lists went out of the data with their fields
      if (isShown()) return submitForm(undefined, waitedFrom)
    }
    const asked = readOptions().confirmRepeat && question
    if (checked && (!asked || (await isConfirmed(asked)))) return send(checked, waitedFrom)
    // whoever has gone on during a wait doesn't see what is wrong
    if (!checked && waitedFrom !== undefined) readOptions().onLateRefusal?.()
    if (readOptions().throwSubmitErrors) throw new Error(checked ? 'Not confirmed' : 'Validation failed')
  }
  return (event) => submitForm(event)
}

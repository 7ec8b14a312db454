import { useCallback, useContext, useMemo, useState } from 'react'
import { requireForm, useFormContext } from './context'
import { type FieldMarks, FieldMarksContext } from './fieldMarks'
import { useFieldName, useGivenFieldName } from './fieldName'
import { useBoundField } from './useField'
import { useOwnsField } from './useOwnsField'

/** What an input shows, when that isn't what is stored. */
export interface TransformValue<Value> {
  /** Name the type of the stored value with its parameter. */
  cast: (stored: never) => Value
  uncast: (shown: Value) => unknown
}

/** The props by which every input gets its value: those of a field in a form, or of a value elsewhere. */
export interface FormControlProps<Value> {
  /** The field's name in the form; by default that of the `FormField` around the input. */
  name?: string
  value?: Value | null
  // a method, so that a handler fits which takes no null, where an input can't be emptied
  onChange?(value: Value): void
  transformValue?: TransformValue<Value>
}

/** For the element that takes the focus. */
export interface InputAttributes {
  id?: string
  autoFocus?: boolean
  'aria-label'?: string
  'aria-describedby'?: string
  'aria-invalid'?: true
}

/** For a box that holds several elements, with a role such as "radiogroup". */
interface GroupAttributes {
  'aria-label'?: string
  'aria-labelledby'?: string
  'aria-describedby'?: string
}

export interface FormControl<Value> {
  /** Only for a controlled input: one in a form is named by its field. */
  name?: string
  /** Of the field in the form that the input belongs to, whoever holds its value. */
  path?: string
  value: Value | null | undefined
  onChange: (value: Value) => void
  inputAttributes: InputAttributes
  groupAttributes: GroupAttributes
}

const describeInput = (marks: FieldMarks, autoFocus?: boolean): InputAttributes => ({
  id: marks.inputId,
  autoFocus,
  'aria-label': marks.hiddenLabel,
  'aria-describedby': marks.describedBy,
  'aria-invalid': marks.isInvalid || undefined,
})

const describeGroup = (marks: FieldMarks): GroupAttributes => ({
  'aria-label': marks.hiddenLabel,
  'aria-labelledby': marks.labelId,
  'aria-describedby': marks.describedBy,
})

const nothing = {}

/** Ties an input to the label and messages of the field around it, when it is that field's own input. */
function useFieldAttributes(name: string | undefined, isControlled: boolean) {
  const marks = useContext(FieldMarksContext)
  const given = useGivenFieldName()
  const isOwn = useOwnsField(name, isControlled)
  return useMemo(
    () =>
      marks && isOwn
        ? { inputAttributes: describeInput(marks, given.autoFocus), groupAttributes: describeGroup(marks) }
        : { inputAttributes: nothing, groupAttributes: nothing },
    [marks, isOwn, given.autoFocus],
  )
}

/**
 * The binding of every input: to its field in the form around it, or, given `onChange` or no name, to the
 * given value.
 */
export function useFormControl<Value>(props: FormControlProps<Value>): FormControl<Value> {
  const { name, value, onChange, transformValue } = props
  const hasName = useFieldName(name, false) !== undefined
  const [isControlled] = useState(Boolean(onChange) || !hasName)
  const path = useFieldName(name)
  const form = useFormContext()
  const field = useBoundField<unknown>(isControlled ? null : requireForm(form, 'useField'), path)
  const attributes = useFieldAttributes(name, isControlled)
  const hasField = useContext(FieldMarksContext) !== null

  const stored = isControlled ? value : field.value
  const { setValue } = field
  const handleChange = useCallback(
    (shown: Value) => {
      const next = transformValue ? transformValue.uncast(shown) : shown
      if (isControlled) onChange?.(next as Value)
      else setValue(next)
    },
    [isControlled, transformValue, onChange, setValue],
  )

  const isInvalid = Boolean(field.errors?.length)
  const inputAttributes = useMemo(
    () =>
      isInvalid
        ? { ...attributes.inputAttributes, 'aria-invalid': true as const }
        : attributes.inputAttributes,
    [isInvalid, attributes.inputAttributes],
  )

  return {
    name: isControlled ? name : undefined,
    path: isControlled && !hasField ? undefined : path,
    value: transformValue ? transformValue.cast(stored as never) : (stored as Value),
    onChange: handleChange,
    inputAttributes,
    groupAttributes: attributes.groupAttributes,
  }
}

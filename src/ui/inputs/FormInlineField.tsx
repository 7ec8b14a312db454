/*
 * Ties an inline field to the form around it. The problems of its own field and of the further
 * names become one text for InlineField, while a provider hands the field's name to the input
 * inside.
 */
import { atom, useAtomValue } from 'jotai'
import { useId, useMemo } from 'react'
import { useEnclosingForm } from '../forms/engine/context'
import { FieldNameProvider } from '../forms/engine/fieldName'
import type { FieldError } from '../forms/engine/form'
import { useField } from '../forms/engine/useField'
import { useFieldLabel } from '../forms/FormField'
import { useValidationText } from '../forms/validation/ValidationMessage'
import { InlineField, type InlineFieldProps } from './InlineField'

/**
 * The omitted props are worked out here from the state of the form.
 */
interface FormInlineFieldProps extends Omit<InlineFieldProps, 'error' | 'isInvalid' | 'path' | 'inputId'> {
  name: string
  /** The full names of further inputs in the field, whose problems it shows too. */
  otherNames?: readonly string[]
  autoFocus?: boolean
}

/** An inline field of a form. The input in it needs no name: it takes that of the field. */
export function FormInlineField({
  autoFocus,
  otherNames = noNames,
  children,
  ...field
}: FormInlineFieldProps) {
  const label = useFieldLabel(field)
  const labelText = typeof label === 'string' ? label : undefined
  const { errors: ownErrors = [], fieldName } = useField(field.name, labelText)
  const errorsOfOthers = useFieldErrors(otherNames)
  const toText = useValidationText()
  // Own problems come first. Those of the others are shown too but leave isInvalid false, as it
  // concerns the first input.
  const errors = [...ownErrors, ...errorsOfOthers]
  return (
    <InlineField
      {...field}
      label={label}
      inputId={useId()}
      error={errors.map(toText).join(' / ')}
      isInvalid={ownErrors.length > 0}
      path={[fieldName, ...otherNames].join(' ')}
    >
      <FieldNameProvider name={field.name} autoFocus={autoFocus}>
        {children}
      </FieldNameProvider>
    </InlineField>
  )
}

const noNames: readonly string[] = []
const noErrors: readonly FieldError[] = []

/**
 * Joins the paths into a string, so that a new array with the same names keeps the same atom; a
 * new atom on each render could render without end. Paths therefore can't contain blanks. An empty
 * key is caught first, because splitting it would give one empty path.
 */
function useFieldErrors(paths: readonly string[]): readonly FieldError[] {
  const { getFieldAtom } = useEnclosingForm('useFieldErrors')
  const key = paths.join(' ')
  return useAtomValue(
    useMemo(
      () =>
        atom((get) => {
          const errors = key ? key.split(' ').flatMap((path) => get(getFieldAtom(path)).errors ?? []) : []
          return errors.length ? errors : noErrors
        }),
      [key, getFieldAtom],
    ),
  )
}

import { Fragment, type ReactNode, useId, useMemo } from 'react'
import { type FieldMarks, FieldMarksContext } from '../forms/engine/fieldMarks'
import { FieldNameProvider } from '../forms/engine/fieldName'
import type { FieldError } from '../forms/engine/form'
import { useField } from '../forms/engine/useField'
import { useFieldLabel } from '../forms/FormField'
import { ValidationMessage } from '../forms/validation/ValidationMessage'
import { InlineField, type InlineFieldProps } from './InlineField'

interface FormInlineFieldProps extends Omit<InlineFieldProps, 'error' | 'inputId'> {
  name: string
  autoFocus?: boolean
}

/** An inline field of a form. The input in it needs no name: it takes that of the field. */
export function FormInlineField({ autoFocus, children, ...field }: FormInlineFieldProps) {
  const label = useFieldLabel(field)
  const labelText = typeof label === 'string' ? label : undefined
  const { errors = [] } = useField(field.name, labelText)
  const inputId = useId()
  const isInvalid = errors.length > 0
  const marks = useMemo<FieldMarks>(
    () => ({ inputId, hiddenLabel: labelText, isInvalid }),
    [inputId, labelText, isInvalid],
  )
  return (
    <InlineField
      {...field}
      label={label}
      inputId={inputId}
      error={isInvalid ? joinMessages(errors) : undefined}
    >
      <FieldMarksContext value={marks}>
        <FieldNameProvider name={field.name} autoFocus={autoFocus}>
          {children}
        </FieldNameProvider>
      </FieldMarksContext>
    </InlineField>
  )
}

const joinMessages = (errors: readonly FieldError[]): ReactNode =>
  errors.map((error, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the same problem may come twice
    <Fragment key={index}>
      {index > 0 && ' / '}
      <ValidationMessage error={error} />
    </Fragment>
  ))

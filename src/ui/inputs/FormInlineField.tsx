import { Fragment, type ReactNode, useId } from 'react'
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
  return (
    <InlineField
      {...field}
      label={label}
      inputId={useId()}
      error={errors.length ? joinMessages(errors) : undefined}
    >
      <FieldNameProvider name={field.name} autoFocus={autoFocus}>
        {children}
      </FieldNameProvider>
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

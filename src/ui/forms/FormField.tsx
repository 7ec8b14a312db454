import { uniqBy } from 'es-toolkit'
import { atom, useAtomValue } from 'jotai'
import { type ReactNode, useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { type FormContextValue, useEnclosingForm } from './engine/context'
import { FieldNameProvider, useFieldName } from './engine/fieldName'
import type { FieldError } from './engine/form'
import { useRegisteredField } from './engine/useField'
import { FieldLayout, type FieldLayoutProps } from './FieldLayout'
import { FieldErrorLine } from './validation/FieldErrorLine'

interface FieldLabelProps {
  name?: string
  label?: ReactNode
  /** The attribute that the field is called after, when that isn't its own name. */
  labelName?: string
}

/** A field is called by its label, or else as the attribute that it holds. */
export function useFieldLabel({ name, label, labelName }: FieldLabelProps): ReactNode {
  const translate = useBundleTranslator('attributes')
  const attribute = labelName || name?.split('.').at(-1)
  return label ?? (attribute && translate(attribute))
}

export interface FormFieldProps extends FieldLayoutProps, FieldLabelProps {
  name: string
  autoFocus?: boolean
}

/** One field of a form. The input in it needs no name: it takes that of the field. */
export function FormField({ name, labelName, autoFocus, children, ...layout }: FormFieldProps) {
  const form = useEnclosingForm('useField')
  const path = useFieldName(name) ?? name
  const label = useFieldLabel({ name, labelName, label: layout.label })
  const errors = useFieldErrors(form, path)
  useRegisteredField(form, path, typeof label === 'string' ? label : undefined)
  return (
    <FieldLayout
      {...layout}
      label={label}
      path={path}
      error={
        errors?.length
          ? // biome-ignore lint/suspicious/noArrayIndexKey: the same problem may come twice
            uniqBy(errors, tellSame).map((error, index) => <FieldErrorLine key={index} error={error} />)
          : layout.error
      }
    >
      <FieldNameProvider name={name} autoFocus={autoFocus}>
        {children}
      </FieldNameProvider>
    </FieldLayout>
  )
}

/** Many parts of a field may have the same problem. */
const tellSame = ({ message, part }: FieldError) => `${part?.split('.').at(-1)} ${message}`

/** Only the errors: while its value is typed, the field around the input stays at rest. */
function useFieldErrors({ getFieldAtom }: FormContextValue, path: string) {
  return useAtomValue(useMemo(() => atom((get) => get(getFieldAtom(path)).errors), [getFieldAtom, path]))
}

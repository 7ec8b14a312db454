import { createContext, type ReactNode, useContext, useMemo } from 'react'
import type { FormApi } from './form'

export interface FormContextValue extends FormApi {
  /** Set while a footer of the form shows the form's feedback. */
  setFeedbackIsShown?: (isShown: boolean) => void
}

export const FormContext = createContext<FormContextValue | null>(null)

/** The form around a component; null outside a form. */
export const useFormContext = (): FormContextValue | null => useContext(FormContext)

export function requireForm(form: FormContextValue | null, user: string): FormContextValue {
  if (!form) throw new Error(`You can only use "${user}" within a FormContext`)
  return form
}

/** The form around a component that makes no sense without one. */
export const useEnclosingForm = (user: string): FormContextValue => requireForm(useFormContext(), user)

/** Publishes a form, given as props, to the fields below. */
export function FormProvider({ children, ...members }: FormContextValue & { children?: ReactNode }) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the members are what the value is made of
  const form = useMemo(() => members, Object.values(members))
  return <FormContext value={form}>{children}</FormContext>
}

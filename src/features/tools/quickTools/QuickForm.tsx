/*
 * Wraps the one input it is given in a focused, labelled field inside a window section. The caller
 * owns the form state and what submitting does, and name ties the input to its value there.
 */
import type { ReactNode } from 'react'
import type { FormApi } from '@/ui/forms/engine/form'
import { Form } from '@/ui/forms/Form'
import { FormField } from '@/ui/forms/FormField'
import { WindowSection } from '@/ui/windows/WindowSection'

interface QuickFormProps {
  form: FormApi
  name: string
  /** Read aloud only. */
  label: string
  children: ReactNode
}

/** A form of one field that Enter submits. */
export const QuickForm = ({ form, name, label, children }: QuickFormProps) => (
  <WindowSection padding={[0, 3, 3]}>
    <Form form={form} hideDebugSection>
      <FormField name={name} label={label} hideLabel autoFocus>
        {children}
      </FormField>
    </Form>
  </WindowSection>
)

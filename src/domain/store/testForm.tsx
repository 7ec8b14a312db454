import { type ReactNode, useLayoutEffect } from 'react'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { useFormData } from '@/ui/forms/useFormData'

interface TestFormProps {
  data: object
  /** Told of all that the form holds, whenever it changes. */
  onData: (data: Record<string, unknown>) => void
  onSubmit?: (data: Record<string, unknown>) => void
  children: ReactNode
}

/** A form around what a test renders. */
export function TestForm({ data, onData, onSubmit = () => {}, children }: TestFormProps) {
  const form = useForm({ initialData: data, onSubmit })
  return (
    <Form form={form}>
      {children}
      <DataReader onData={onData} />
    </Form>
  )
}

function DataReader({ onData }: Pick<TestFormProps, 'onData'>) {
  const data = useFormData<Record<string, unknown>>()
  // before anyone can see the screen that goes with it
  useLayoutEffect(() => onData(data), [data, onData])
  return null
}

/*
 * Puts one text field in a form, labelled and hinted by the contract field, and hands the answer
 * to onSubmit.
 */
import { useMemo } from 'react'
import { z } from 'zod/v3'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormActions } from '@/ui/forms/FormActions'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { TextInput } from '@/ui/inputs/text/TextInput'
import type { FieldFormProps } from './fieldForm'

/** Asks a question of the contract. */
export function TextInputFieldForm({ field, onSubmit }: FieldFormProps) {
  const { hint, is_required, label, value } = field
  // Stays the same object until the value changes, so a render alone gives the form no new
  // starting data.
  const initialData = useMemo(() => ({ value: value ?? '' }), [value])
  const form = useForm<{ value: string }>({
    initialData,
    validation: is_required ? requiredAnswer : undefined,
    // An emptied answer is passed on as undefined, not as an empty string.
    onSubmit: (data) => onSubmit(data.value || undefined),
  })
  return (
    <Form form={form}>
      <FormSection>
        <FormField name="value" label={label} optional={!is_required} autoFocus>
          <TextInput placeholder={hint ?? undefined} />
        </FormField>
      </FormSection>
      <FormActions />
    </Form>
  )
}

/**
 * Trims before measuring, so an answer of only spaces is refused.
 */
const requiredAnswer = z.object({ value: z.string().trim().min(1) })

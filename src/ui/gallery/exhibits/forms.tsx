/*
 * Shows a whole form with validation and a failing submit, a form preview and the text input in
 * its variants. PersonForm creates the form, and the fields inside find their value by name, down
 * to the rows that Contacts adds and removes. The text inputs stand outside a form, so
 * ControlledInput holds their values.
 */
import { useState } from 'react'
import { z } from 'zod/v3'
import { TextInput, type TextInputProps } from '@/ui/inputs/text/TextInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Button } from '../../buttons/Button'
import { LinkButton } from '../../buttons/LinkButton'
import { useFieldArray } from '../../forms/engine/useFieldArray'
import { useForm } from '../../forms/engine/useForm'
import { FieldLayout } from '../../forms/FieldLayout'
import { Form } from '../../forms/Form'
import { FormActions } from '../../forms/FormActions'
import { FormField } from '../../forms/FormField'
import { FormPreview } from '../../forms/FormPreview'
import { FormSection } from '../../forms/FormSection'
import type { Exhibit } from '../exhibit'

/**
 * Of the initial data, the empty first name, the email 'geen adres' and the empty city fail these
 * rules; the street passes with its 14 characters. Contacts have no rule here, and zod lets keys
 * it does not know through without an error.
 */
const schema = z.object({
  first_name: z.string().min(1),
  email: z.string().email(),
  address: z.object({ street: z.string().min(3), city: z.string().min(1) }),
})

const initialData = {
  first_name: '',
  email: 'geen adres',
  address: { street: 'Oude Gracht 12', city: '' },
  contacts: [{ first_name: 'Noor' }, { first_name: 'Bram' }],
}

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

/**
 * Gets the list by name alone, so it has to render inside the Form. Names and `remove` go by
 * position, keys by item id: when Noor at index 0 is removed, Bram moves from
 * `contacts.1.first_name` to `contacts.0.first_name` and his row keeps its key.
 */
function Contacts() {
  const { itemIds, append, remove } = useFieldArray({ name: 'contacts' })
  return (
    <FormSection title="Contactpersonen" icon="users" sub>
      {itemIds.map((id, index) => (
        <FieldRow key={id} widths={[1, 0.15]}>
          <FormField name={`contacts.${index}.first_name`} hideLabel>
            <TextInput />
          </FormField>
          <LinkButton icon="trash" color="danger" label="Weg" onClick={() => remove(index)} />
        </FieldRow>
      ))}
      <LinkButton icon="plus" label="Nog iemand" onClick={() => append({ first_name: '' })} />
    </FormSection>
  )
}

function PersonForm() {
  const form = useForm({
    initialData,
    validation: schema,
    // Busy for 1.5 seconds, then an error: a submit that passes validation never succeeds here, so
    // the form shows how it reports a failure.
    onSubmit: async () => {
      await wait(1500)
      throw new Error('De server is even niet bereikbaar.')
    },
  })
  // The address section has a name and its fields use short ones, in line with the nested
  // `address` object in the schema and the data.
  return (
    <Form form={form}>
      <FormSection title="Wie ben je?" icon="user" info="Zo vinden collega's je terug.">
        <FieldRow>
          <FormField name="first_name">
            <TextInput placeholder="Noor" />
          </FormField>
          <FormField name="email" info="We mailen je alleen over je diensten.">
            <TextInput type="email" icon="envelope" />
          </FormField>
        </FieldRow>
        <Contacts />
      </FormSection>
      <FormSection title="Adres" icon="building" name="address" collapsible startCollapsed>
        <FieldRow>
          <FormField name="street" optional>
            <TextInput nullable />
          </FormField>
          <FormField name="city">
            <TextInput />
          </FormField>
        </FieldRow>
      </FormSection>
      <FormActions>
        <Button plain label="Annuleren" />
      </FormActions>
    </Form>
  )
}

/**
 * Each entry needs its own set of property names, since these become the React key. Two entries
 * that differ only in their values would clash.
 */
const textInputs: TextInputProps[] = [
  { placeholder: 'Leeg' },
  { nullable: true },
  { search: true },
  { icon: 'phone', beginLabel: '+31', type: 'tel' },
  { endLabel: 'km', type: 'number' },
  { isLoading: true },
  { isValid: true },
  { errorTooltip: 'Dit adres kennen we al.' },
  { 'aria-invalid': true },
  { readOnly: true },
  { disabled: true },
  { square: true, width: 160 },
  { transparent: true },
]

function ControlledInput(props: TextInputProps) {
  // Only the entry with a placeholder starts empty, as a value would hide the placeholder. The
  // others start with digits, which also suit the number and phone types.
  const [value, setValue] = useState<string | null>(props.placeholder ? '' : '612345678')
  // The label lists the properties in use, such as 'icon, beginLabel, type'. The placeholder is
  // left out of it, so that entry has no names left and falls back to 'leeg'. The input itself
  // still gets the full props.
  const { placeholder, ...look } = props
  return (
    <FieldLayout label={Object.keys(look).join(', ') || 'leeg'}>
      <TextInput {...props} value={value} onChange={setValue} />
    </FieldLayout>
  )
}

const TextInputs = () => (
  <FieldRow widths={[1, 1, 1]}>
    {textInputs.map((props) => (
      <ControlledInput key={Object.keys(props).join()} {...props} />
    ))}
  </FieldRow>
)

function Preview() {
  // A form without initial data or validation is enough here, since the preview is about the frame
  // around it.
  const form = useForm({ onSubmit: () => {} })
  return (
    <FormPreview title="Inschrijven" collapsible>
      <Form form={form} hideDebugSection>
        <FormSection transparent>
          <FormField name="first_name">
            <TextInput />
          </FormField>
        </FormSection>
      </Form>
    </FormPreview>
  )
}

export const exhibits: Exhibit[] = [
  { name: 'Form', Component: PersonForm },
  { name: 'FormPreview', Component: Preview },
  { name: 'TextInput', Component: TextInputs },
]

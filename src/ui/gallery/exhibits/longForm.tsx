/*
 * Renders one form with about twenty different inputs plus an array of a hundred shifts, which
 * makes it a trial of both the inputs and the speed of the form engine. LongForm creates the form
 * from initialData and schema and passes it to Form; the sections take no props and reach their
 * values through the name on a field. Shifts goes through useFieldArray for its rows. On submit
 * the data is posted, and a toast follows once that has succeeded.
 */
import { z } from 'zod/v3'
import { apiPost } from '@/core/api/request'
import { useFeedback } from '@/core/feedback/context'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'
import { RadioGroup } from '@/ui/inputs/choices/RadioGroup'
import { SegmentedControl } from '@/ui/inputs/choices/SegmentedControl'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { ListInput } from '@/ui/inputs/lists/ListInput'
import { BreaktimeInput } from '@/ui/inputs/numbers/BreaktimeInput'
import { CurrencyInput } from '@/ui/inputs/numbers/CurrencyInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { NumberStepper } from '@/ui/inputs/numbers/NumberStepper'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { IbanInput } from '@/ui/inputs/text/IbanInput'
import { PasswordInput } from '@/ui/inputs/text/PasswordInput'
import { PhoneInput } from '@/ui/inputs/text/PhoneInput'
import { PinCodeInput } from '@/ui/inputs/text/PinCodeInput'
import { TextArea } from '@/ui/inputs/text/TextArea'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { UrlInput } from '@/ui/inputs/text/UrlInput'
import { VatNumberInput } from '@/ui/inputs/text/VatNumberInput'
import { TranslatableField } from '@/ui/inputs/translations/TranslatableField'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { LinkButton } from '../../buttons/LinkButton'
import { DateInput } from '../../dates/DateInput'
import { FileInput } from '../../files/FileInput'
import { useFieldArray } from '../../forms/engine/useFieldArray'
import { useForm } from '../../forms/engine/useForm'
import { Form } from '../../forms/Form'
import { FormActions } from '../../forms/FormActions'
import { FormField } from '../../forms/FormField'
import { FormSection } from '../../forms/FormSection'
import { OptionalField } from '../../inputs/OptionalField'
import { RichTextInput } from '../../richText/RichTextInput'
import { Select } from '../../select/Select'
import type { Exhibit } from '../exhibit'

/**
 * The position in the array becomes the value: Barmedewerker is 0 and Afwasser is 3. Reordering
 * the names therefore changes which role the numbers in initialData stand for.
 */
const roles = ['Barmedewerker', 'Kok', 'Ober', 'Afwasser'].map((label, value) => ({ value, label }))

/**
 * Shared by the SegmentedControl and the RadioGroup in Wishes. The const assertion keeps the icon
 * names and values as literal types, and makes the array readonly.
 */
const moments = [
  { value: 'day', label: 'Overdag', icon: 'sun' },
  { value: 'night', label: 'Nacht', icon: 'moon' },
] as const

/**
 * Cards take a title and a body, where the other options in this form have a label.
 */
const ways = [
  { value: 'mail', title: 'Per e-mail', body: 'Je hoort het binnen een dag.' },
  { value: 'phone', title: 'Telefonisch', body: 'We bellen je dezelfde dag.' },
]

/**
 * Built once at module level, outside the component, so rendering does not create the hundred
 * shifts again. The modulo spreads the roles: index 5 is "Dienst 6" with role 5 % 4 = 1, Kok, and
 * is unpaid because 5 is odd. Fields that are not listed here, such as iban or roles, start
 * without a value.
 */
const initialData = {
  first_name: 'Noor',
  email: '',
  shifts: Array.from({ length: 100 }, (_, index) => ({
    remarks: `Dienst ${index + 1}`,
    role: index % roles.length,
    date: '2026-03-04',
    starts_at: '08:00',
    hours: 8,
    is_paid: index % 2 === 0,
  })),
}

/**
 * Checks two fields and lets the others through unchecked. By default zod strips unknown keys from
 * its parsed result; passthrough keeps them, so shifts, iban and the rest are still present in
 * that result.
 */
const schema = z.object({ first_name: z.string().min(1), email: z.string().email() }).passthrough()

/**
 * Holds the text-like inputs, with eight fields sharing a row definition of three widths. The hint
 * on the cv field repeats the limit given to FileInput, so change the text and maxFileSize
 * together. TranslatableField takes the place of FormField around its input and carries the name
 * and label itself.
 */
const Person = () => (
  <FormSection title="Wie ben je?" icon="user">
    <FieldRow widths={[1, 1, 1]}>
      <FormField name="first_name" label="Voornaam">
        <TextInput />
      </FormField>
      <FormField name="email" label="E-mailadres">
        <TextInput type="email" icon="envelope" />
      </FormField>
      <FormField name="phone_number" label="Telefoon">
        <PhoneInput />
      </FormField>
      <FormField name="date_of_birth" label="Geboortedatum">
        <DateInput nullable />
      </FormField>
      <FormField name="website" label="Website">
        <UrlInput />
      </FormField>
      <FormField name="new_password" label="Wachtwoord">
        <PasswordInput />
      </FormField>
      <FormField name="pin_code" label="Pincode">
        <PinCodeInput />
      </FormField>
      <FormField name="cv" label="Cv" info="Een pdf tot 1 MB">
        <FileInput allowedFileTypes={['PDF']} maxFileSize={1} />
      </FormField>
    </FieldRow>
    <TranslatableField name="title" label="Functie">
      <TextInput />
    </TranslatableField>
    <FormField name="about" label="Over jou">
      <TextArea />
    </FormField>
    <FormField name="letter" label="Brief">
      <RichTextInput />
    </FormField>
  </FormSection>
)

/**
 * The limits sit on the inputs here and not in the schema, which knows nothing of these fields.
 * OptionalField wraps the bonus with an initialValue of 50, given here because initialData has no
 * bonus.
 */
const Pay = () => (
  <FormSection title="Loon" icon="coins">
    <FieldRow widths={[1, 1, 1]}>
      <FormField name="iban" label="IBAN">
        <IbanInput />
      </FormField>
      <FormField name="vat_number" label="Btw-nummer">
        <VatNumberInput />
      </FormField>
      <FormField name="wage" label="Uurloon">
        <CurrencyInput />
      </FormField>
      <FormField name="distance" label="Reisafstand">
        <NumberInput min={0} max={200} endLabel="km" />
      </FormField>
      <FormField name="interval" label="Om de zoveel weken">
        <NumberStepper min={1} max={12} />
      </FormField>
      <FormField name="break" label="Pauze">
        <BreaktimeInput />
      </FormField>
    </FieldRow>
    <OptionalField name="bonus" label="Bonus" initialValue={50}>
      <CurrencyInput />
    </OptionalField>
  </FormSection>
)

/**
 * The two moment fields use the same options under different names, so each keeps its own choice.
 * Select receives multiple here and holds a set of roles, whereas the one in Shift holds a single
 * role.
 */
const Wishes = () => (
  <FormSection title="Wensen" icon="star">
    <FieldRow widths={[1, 1, 1]}>
      <FormField name="roles" label="Functies">
        <Select options={roles} multiple />
      </FormField>
      <FormField name="has_car" label="Eigen auto">
        <YesNoSelect />
      </FormField>
      <FormField name="moment" label="Moment">
        <SegmentedControl options={moments} fill />
      </FormField>
      <FormField name="second_moment" label="Tweede keus">
        <RadioGroup options={moments} horizontal />
      </FormField>
      <FormField name="contact" label="Hoe wil je het horen?">
        <RadioCardSelect options={ways} />
      </FormField>
      <FormField name="skills" label="Vaardigheden">
        <ListInput />
      </FormField>
    </FieldRow>
  </FormSection>
)

/**
 * One row of the array, with a width for each of its seven children: six fields and the remove
 * button. Adding a field means adding a width too. The names start at the index, as in
 * "0.remarks"; the "shifts" part is on the surrounding FormSection, so this belongs inside it. The
 * click handler is wrapped so that remove gets the index and not the click event.
 */
const Shift = ({ index, onRemove }: { index: number; onRemove: (index: number) => void }) => (
  <FieldRow widths={[2, 2, 2, 1, 1, 0.5, 0.5]}>
    <FormField name={`${index}.remarks`} label={`Dienst ${index + 1}`}>
      <TextInput />
    </FormField>
    <FormField name={`${index}.role`} label="Functie">
      <Select options={roles} />
    </FormField>
    <FormField name={`${index}.date`} label="Datum">
      <DateInput />
    </FormField>
    <FormField name={`${index}.starts_at`} label="Begin">
      <TimeInput />
    </FormField>
    <FormField name={`${index}.hours`} label="Uren">
      <NumberInput min={0} max={24} />
    </FormField>
    <FormField name={`${index}.is_paid`} label="Betaald">
      <Toggle />
    </FormField>
    <LinkButton icon="trash" color="danger" label="Weg" onClick={() => onRemove(index)} />
  </FieldRow>
)

/**
 * Keyed by id and not by index, so that React ties a row to its entry when another one is removed.
 * Remove the first shift and the second moves to index 0: its label, counted from the index,
 * becomes "Dienst 1", while its remark still reads "Dienst 2" because that is data.
 */
function Shifts() {
  // This name must match the one on the FormSection below and the key in initialData, otherwise
  // the rows and their fields would point at different data.
  const { itemIds, append, remove } = useFieldArray({ name: 'shifts' })
  // A new shift is appended with remarks alone, so the inputs for role, date, start, hours and
  // paid have to cope with a missing value.
  return (
    <FormSection title="Diensten" icon="calendar" name="shifts">
      {itemIds.map((id, index) => (
        <Shift key={id} index={index} onRemove={remove} />
      ))}
      <LinkButton icon="plus" label="Nog een dienst" onClick={() => append({ remarks: '' })} />
    </FormSection>
  )
}

function LongForm() {
  // May be absent, hence the optional chaining in onSubmit: the form can still be submitted
  // without feedback around it, just without a toast.
  const feedback = useFeedback()
  const form = useForm({
    initialData,
    validation: schema,
    // Awaiting the request keeps the returned promise pending until the server has answered. If
    // apiPost rejects, the toast is skipped and the error goes on to whoever called onSubmit.
    onSubmit: async (data) => {
      await apiPost('/actions/try_form', { data, deserialize: false })
      feedback?.toast.success('Opgeslagen')
    },
  })
  return (
    <Form form={form}>
      <Person />
      <Pay />
      <Wishes />
      <Shifts />
      <FormActions />
    </Form>
  )
}

/**
 * Marked as large, unlike the exhibits with a few small samples, since it fills a page with
 * hundreds of inputs.
 */
export const exhibits: Exhibit[] = [{ name: 'Long form', Component: LongForm, isLarge: true }]

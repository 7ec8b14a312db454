/*
 * Shows the inputs for codes, numbers, texts, times, choices and lists, first on their own and at
 * the end bound to a form. Held gives an input its state: it passes a value and a change handler
 * to its child function and prints the value below the field, so what an input reports can be read
 * at once. Times keeps one value outside Held because two fields need it. In BoundInputs the form
 * takes over that role, and the inputs are found by name.
 */
import { type ReactNode, useState } from 'react'
import type { TranslationValue } from '@/core/i18n/translationValue'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'
import { RadioGroup } from '@/ui/inputs/choices/RadioGroup'
import { SegmentedControl } from '@/ui/inputs/choices/SegmentedControl'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import { ListInput } from '@/ui/inputs/lists/ListInput'
import type { ListInputItem } from '@/ui/inputs/lists/ListInputRow'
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
import { TranslatableInput } from '@/ui/inputs/translations/TranslatableInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Flex } from '@/ui/primitives/layout/Flex'
import { useForm } from '../../forms/engine/useForm'
import { FieldLayout } from '../../forms/FieldLayout'
import { Form } from '../../forms/Form'
import { FormField } from '../../forms/FormField'
import { FormSection } from '../../forms/FormSection'
import { FormInlineField } from '../../inputs/FormInlineField'
import { InlineField, InlineFieldGroup } from '../../inputs/InlineField'
import { OptionalField } from '../../inputs/OptionalField'
import { ReadOnlyValue } from '../../inputs/ReadOnlyValue'
import type { Exhibit } from '../exhibit'

/**
 * Links the type of the first value to that of the binding. TypeScript infers it from `first`, so
 * 12.5 would give plain number; where an input can also report null, the caller writes the wider
 * type, as in `Held<number | null>`.
 */
interface HeldProps<Value> {
  label: string
  /**
   * Read on mount only; a later change of this prop does not reset the value.
   */
  first: Value
  /**
   * A function instead of elements, so the caller can spread the binding onto an input or hand it
   * to several at once.
   */
  children: (binding: { value: Value; onChange: (value: Value) => void }) => ReactNode
}

/** An input with its value, which stands below it. */
function Held<Value>({ label, first, children }: HeldProps<Value>) {
  // Value should be plain data: React calls a function given to useState or to its setter instead
  // of storing it.
  const [value, setValue] = useState(first)
  // JSON shows differences that plain text hides: an empty string prints as two quotes and null as
  // null, and the text "2" has quotes where the number 2 has none.
  return (
    <FieldLayout label={label} info={<code>{JSON.stringify(value)}</code>}>
      {children({ value, onChange: setValue })}
    </FieldLayout>
  )
}

/**
 * The password input can report an empty value that is not a string, so its handler turns that
 * into '' to suit Held. That `onChange` must come after the spread, or the binding's own would
 * replace it. The code from the email starts with two of its six characters, to show a partly
 * filled input.
 */
const Codes = () => (
  <FieldRow widths={[1, 1]}>
    <Held label="Nieuw wachtwoord" first="">
      {(binding) => <PasswordInput {...binding} onChange={(text) => binding.onChange(text ?? '')} />}
    </Held>
    <Held label="Pincode" first="">
      {(binding) => <PinCodeInput {...binding} length={5} password />}
    </Held>
    <Held label="Code uit je e-mail" first="12">
      {(binding) => <PinCodeInput {...binding} length={6} center />}
    </Held>
    <Held label="Even geduld" first="1234">
      {(binding) => <PinCodeInput {...binding} isLoading />}
    </Held>
  </FieldRow>
)

/**
 * Null stands for an empty number field, so most of these name the wider type. The stepper can
 * report a string as well, hence number or string there. The break counts in hours: 0.5 is half an
 * hour. The second field starts at 0 because its muted look depends on that value.
 */
const Numbers = () => (
  <FieldRow widths={[1, 1, 1]}>
    <Held<number | null> label="Getal" first={1234.5}>
      {(binding) => <NumberInput {...binding} nullable />}
    </Held>
    <Held<number | null> label="Tot 100, gedempte nul" first={0}>
      {(binding) => <NumberInput {...binding} min={0} max={100} precision={0} mutedWhenValueIsZero />}
    </Held>
    <Held<number | null> label="Bedrag" first={12.5}>
      {(binding) => <CurrencyInput {...binding} endLabel="per uur" />}
    </Held>
    <Held<number | null> label="Pauze in uren" first={0.5}>
      {(binding) => <BreaktimeInput {...binding} valueType="hours" />}
    </Held>
    <Held<number | string> label="Om de zoveel weken" first={2}>
      {(binding) => <NumberStepper {...binding} min={1} max={12} endLabel="weken" />}
    </Held>
  </FieldRow>
)

/**
 * The two IBANs differ in their last digit only. By the standard check the first leaves remainder
 * 1 after division by 97, as it must; one more in the last digit adds 27 and gives 28, so the
 * second fails. The first text is in braces because a quoted JSX attribute would show the line
 * break as a backslash and an n.
 */
const Texts = () => (
  <FieldRow widths={[1, 1, 1]}>
    <Held label="Toelichting" first={'Neem je veiligheidsschoenen mee.\nMeld je bij de receptie.'}>
      {(binding) => <TextArea {...binding} />}
    </Held>
    <Held label="IBAN" first="NL91ABNA0417164300">
      {(binding) => <IbanInput {...binding} />}
    </Held>
    <Held label="IBAN met een fout" first="NL91ABNA0417164301">
      {(binding) => <IbanInput {...binding} />}
    </Held>
    <FieldLayout label="Alleen te lezen">
      <ReadOnlyValue label="Vlot Uitzendbureau" />
    </FieldLayout>
    <Held label="Btw-nummer" first="">
      {(binding) => <VatNumberInput {...binding} />}
    </Held>
    <Held<string | null> label="Website" first="http://vlot.nl">
      {(binding) => <UrlInput {...binding} />}
    </Held>
    <Held<string | null> label="Telefoon" first="+31612345678">
      {(binding) => <PhoneInput {...binding} />}
    </Held>
    <Held<TranslationValue> label="Functie" first={{ nl: 'Kok', en: 'Cook' }}>
      {(binding) => <TranslatableInput {...binding} />}
    </Held>
  </FieldRow>
)

/**
 * Shows a night shift, from 22:00 on 12 March to 06:00 on the 13th. Both fields get the 12th as
 * their date, on which 06:00 would lie before the start, so the end also gets the start through
 * `forceValueAfter`.
 */
function Times() {
  // Held here and not in Held, because the end field has to follow it when it changes. Its form is
  // date and time in one string; null means that no time is filled in.
  const [start, setStart] = useState<string | null>('2026-03-12 22:00:00')
  // The inline fields at the bottom have fixed values and handlers that do nothing, as they only
  // show the layout. The error under the end is passed in by hand and not worked out from 08:00
  // and 07:00.
  return (
    <Flex vertical gap={3}>
      <FieldRow widths={[1, 1, 1]}>
        <Held<string | null> label="Tijd" first="08:30">
          {(binding) => <TimeInput {...binding} nullable />}
        </Held>
        <FieldLayout label="Begin" info={start}>
          <TimeInput valueType="dateTime" date="2026-03-12" value={start} onChange={setStart} />
        </FieldLayout>
        <Held<string | null> label="Einde" first="2026-03-13 06:00:00">
          {(binding) => (
            <TimeInput {...binding} valueType="dateTime" date="2026-03-12" forceValueAfter={start} />
          )}
        </Held>
      </FieldRow>
      <div>
        <InlineFieldGroup>
          <InlineField label="Begin" icon="clock">
            <TimeInput value="08:00" onChange={() => {}} hideClockIcon />
          </InlineField>
          <InlineField label="Einde" error="Het einde ligt voor het begin">
            <TimeInput value="07:00" onChange={() => {}} hideClockIcon />
          </InlineField>
          <InlineField label="Pauze" icon="utensils" iconColor="tertiary">
            <BreaktimeInput value={30} onChange={() => {}} hideIcon />
          </InlineField>
        </InlineFieldGroup>
      </div>
    </Flex>
  )
}

/**
 * `as const` keeps the values and icon names as literal types and makes the list readonly. Three
 * controls share it, so the radio group that needs a disabled year copies it into a new array.
 */
const segments = [
  { value: 'day', label: 'Dag', icon: 'calendar-day' },
  { value: 'week', label: 'Week', icon: 'calendar-week', color: 'success' },
  { value: 'month', label: 'Maand', icon: 'calendar-alt' },
] as const

/**
 * The two cards differ in their optional parts: the first has a list of checks and no colour, the
 * second a colour and no checks.
 */
const cards = [
  {
    value: 'planner',
    title: 'De planner kiest',
    body: 'Jij bepaalt **wie** er werkt.',
    icon: 'user',
    checks: [
      { label: 'Medewerkers zien de dienst', checked: false },
      { label: 'Jij boekt', checked: true },
    ],
  },
  {
    value: 'open',
    title: 'Open dienst',
    body: 'Wie het eerst reageert, werkt.',
    icon: 'calendar-star',
    color: 'primary',
  },
] as const

/**
 * The five toggles share one boolean, so a click on one moves the others too, the disabled and
 * loading ones included. The inverted one shows the opposite of that same value. The yes-or-no
 * field starts at null, which is neither answer. Both radio groups and the segmented control start
 * at 'week' but each has its own Held, so they change apart from each other.
 */
const Choices = () => (
  <Flex vertical gap={3}>
    <Flex gap={4} wrap>
      <Held label="Toggles" first={true}>
        {({ value, onChange }) => (
          <Flex vertical gap={2}>
            <Toggle
              isChecked={value}
              onChange={onChange}
              label="Stuur een herinnering"
              labelIcon="bell"
              count={3}
              subContent="Een dag van tevoren."
            />
            <Toggle isChecked={value} onChange={onChange} label="Omgekeerd" invertValue color="success" />
            <Toggle
              isChecked={value}
              onChange={onChange}
              label="Met uitleg"
              tooltip={{ label: 'Zo werkt het.' }}
            />
            <Toggle isChecked={value} onChange={onChange} label="Uitgeschakeld" isDisabled />
            <Toggle isChecked={value} onChange={onChange} label="Bezig" isLoading />
          </Flex>
        )}
      </Held>
      <Held<boolean | null> label="Ja of nee" first={null}>
        {(binding) => <YesNoSelect {...binding} nullable muteNo placeholder="Kies" />}
      </Held>
      <Held label="Staand" first="week">
        {(binding) => (
          <RadioGroup
            {...binding}
            options={[...segments, { value: 'year', label: 'Jaar', isDisabled: true }]}
          />
        )}
      </Held>
      <Held label="Liggend" first="week">
        {(binding) => (
          <RadioGroup {...binding} horizontal hideLabels options={segments} label="Kies een periode" />
        )}
      </Held>
    </Flex>
    <Held<string | null> label="SegmentedControl" first="week">
      {(binding) => <SegmentedControl {...binding} options={segments} nullable fill />}
    </Held>
    <Held label="RadioCardSelect" first="planner">
      {(binding) => <RadioCardSelect {...binding} options={cards} />}
    </Held>
  </Flex>
)

/**
 * Items can be objects with a text per language as well as plain strings; `translatable` goes with
 * this form.
 */
const translated = [
  { nl: 'Kok', en: 'Cook' },
  { nl: 'Ober', en: 'Waiter' },
]

/**
 * The item type is written out because the first list would otherwise be inferred as strings only,
 * which is narrower than what ListInput can report.
 */
const Lists = () => (
  <FieldRow widths={[1, 1]}>
    <Held<ListInputItem[]>
      label="Vaardigheden"
      first={['Koken', 'Afwassen', 'Bedienen', 'Een vol restaurant leiden']}
    >
      {(binding) => <ListInput {...binding} />}
    </Held>
    <Held<ListInputItem[]> label="Vertaald" first={translated}>
      {(binding) => <ListInput {...binding} translatable />}
    </Held>
  </FieldRow>
)

/**
 * The counterpart of Held: no input here gets a value or handler of its own, so the field around
 * it has to supply them from the form. The names must match the keys in the data for a first value
 * to arrive.
 */
function BoundInputs() {
  // The data sets up a few starting points: the title has only a Dutch text, the first name is
  // null so the optional field begins without a value, and the toggle begins on. `hours_breaktime`
  // is absent, which shows a field that starts with nothing.
  const form = useForm({
    initialData: { title: { nl: 'Kok' }, first_name: null, is_enabled: true },
    onSubmit: () => {},
  })
  return (
    <Form form={form}>
      <FormSection title="In een formulier">
        <TranslatableField name="title">
          <TextInput />
        </TranslatableField>
        <OptionalField name="first_name" toggleLabel="Afwijkende naam" initialValue="Noor">
          <TextInput />
        </OptionalField>
        <FormField name="is_enabled">
          <Toggle />
        </FormField>
        <FormInlineField name="hours_breaktime">
          <BreaktimeInput valueType="hours" hideIcon />
        </FormInlineField>
      </FormSection>
    </Form>
  )
}

/**
 * Each group of inputs is one exhibit, so its fields stand together. State lives inside the
 * components and is gone once an exhibit unmounts.
 */
export const exhibits: Exhibit[] = [
  { name: 'Codes', Component: Codes },
  { name: 'Numbers', Component: Numbers },
  { name: 'Texts', Component: Texts },
  { name: 'Times', Component: Times },
  { name: 'Choices', Component: Choices },
  { name: 'ListInput', Component: Lists },
  { name: 'BoundInputs', Component: BoundInputs },
]

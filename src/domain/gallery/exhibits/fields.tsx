/*
 * Shows the larger form fields in the gallery: custom attributes, addresses, week schedules and
 * rates. Most examples render inside `Example`, which gives them a form with starting data, and
 * fields find their value in it by their `name`. The sample data is defined beside the example
 * that uses it, with names and ids that have to match. Most exhibits get their records from
 * `withRecords`; the rates have a store of their own, because they need payout methods, salary
 * houses and shift types that fit together.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import type { ReactNode } from 'react'
import { AddressDisplay } from '@/domain/address/AddressDisplay'
import { AddressLookupField } from '@/domain/address/AddressLookupField'
import { LocationNameField } from '@/domain/address/LocationNameField'
import { AttributeSection } from '@/domain/attributes/AttributeSection'
import { InlineAttributeFields } from '@/domain/attributes/InlineAttributeFields'
import { PropertyGroups } from '@/domain/attributes/PropertyGroups'
import { useAttributePropertyList } from '@/domain/attributes/useAttributePropertyList'
import { records } from '@/domain/gallery/records'
import { withRecords } from '@/domain/gallery/withRecords'
import { RateAgreementRateFields } from '@/domain/rates/fields/RateAgreementRateFields'
import { buildSalaryHouse, payoutMethod } from '@/domain/rates/fixtures'
import type { AttributeDefinition, AttributeEntry } from '@/domain/records/attributes'
import type { PostalAddress } from '@/domain/records/people'
import type { ShiftTypeSet } from '@/domain/records/rates'
import { createTestStore, type TestRecords } from '@/domain/store/testStore'
import { WeekScheduleEditor } from '@/domain/weekSchedule/WeekScheduleEditor'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormFooter } from '@/ui/forms/FormFooter'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import type { Exhibit } from '@/ui/gallery/exhibit'
import { InlineFieldGroup } from '@/ui/inputs/InlineField'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { Flex } from '@/ui/primitives/layout/Flex'

/**
 * Made once for the module, so that the examples share one cache and a new render doesn't empty
 * it.
 */
const readCache = new QueryClient()

/**
 * The keys of `data` are the names of the fields inside; a field whose name isn't among them
 * starts without a value.
 */
function Example({ data, children }: { data: object; children: ReactNode }) {
  // Submitting does nothing, so an exhibit can be submitted without saving anything.
  const form = useForm({ initialData: data, onSubmit: () => {} })
  return (
    <QueryClientProvider client={readCache}>
      <Form form={form}>{children}</Form>
    </QueryClientProvider>
  )
}

/**
 * The name follows from the type: `text` gives `custom_text`. Two attributes of one type would
 * therefore share a value, unless `rest`, which is spread last, gives one of them another name.
 */
const attribute = (
  type: AttributeDefinition['type'],
  nl: string,
  rest: Partial<AttributeDefinition> = {},
): AttributeDefinition => ({ type, name: `custom_${type}`, label: { nl }, ...rest })

/**
 * An option has no key besides its label, which is why `values` holds the Dutch text, such as
 * 'Maat M', as the choice.
 */
const sizes = ['S', 'M', 'L'].map((size) => ({ nl: `Maat ${size}` }))

/**
 * The order matters: the inline example takes the first four, which have to stay plain attributes
 * and not the group.
 */
const attributes: AttributeEntry[] = [
  attribute('text', 'Personeelsnummer', { info: { nl: 'Staat op de loonstrook.' }, nullable: true }),
  attribute('number', 'Reistijd', { unit: 'min', decimals: 0, minValue: 0, nullable: true }),
  attribute('currency', 'Reisvergoeding'),
  attribute('boolean', 'Heeft een eigen auto'),
  {
    type: 'group',
    name: 'group_clothes',
    label: { nl: 'Werkkleding' },
    attributes: [
      attribute('enum', 'Broek', { options: sizes }),
      attribute('enumMultiple', 'Shirts', { options: sizes }),
      attribute('date', 'Uitgereikt op', { nullable: true }),
    ],
  },
  attribute('time', 'Kan beginnen om', { nullable: true }),
  attribute('url', 'Portfolio'),
  attribute('email', 'Privéadres'),
  attribute('phoneNumber', 'Bij nood bellen'),
  attribute('modelId', 'Vaste planner'),
  attribute('longText', 'Bijzonderheden'),
]

/**
 * Keyed by the names that `attribute` makes. Those in the clothes group lie at the same level as
 * the others, not under `group_clothes`. There is no `custom_modelId`, so 'Vaste planner' stays
 * empty in the section that is filled in.
 */
const values = {
  custom_text: 'P-1204',
  custom_number: 25,
  custom_currency: 1234.5,
  custom_boolean: true,
  custom_enum: 'Maat M',
  custom_enumMultiple: ['Maat M', 'Maat L'],
  custom_date: '2026-03-04',
  custom_time: '08:30',
  custom_url: 'https://www.vlot.example/portfolio',
  custom_email: 'sanne@vlot.example',
  custom_phoneNumber: '+31612345678',
  custom_longText: 'Eet geen vlees.\nWerkt liever niet op maandag.',
}

/**
 * The same attributes appear twice in one form. The section names `new` and `known` keep their
 * values apart, as the attribute names are equal.
 */
const Attributes = () => (
  <Example data={{ new: {}, known: values }}>
    <FieldRow>
      <AttributeSection name="new" title="Leeg" attributes={attributes} />
      <AttributeSection name="known" title="Ingevuld" attributes={attributes} />
    </FieldRow>
  </Example>
)

/**
 * Needs no form: the attributes are read straight from `values` and listed together with one
 * ordinary property.
 */
function Properties() {
  const properties = useAttributePropertyList({
    model: values,
    attributes,
    properties: [{ key: 'city', value: 'Utrecht', icon: 'building' }],
  })
  return <PropertyGroups properties={properties} />
}

/**
 * Here the values are the form data itself, without a section name before them, so the fields are
 * found by their bare names.
 */
const Inline = () => (
  <Example data={values}>
    <InlineFieldGroup>
      <InlineAttributeFields attributes={attributes.slice(0, 4)} />
    </InlineFieldGroup>
  </Example>
)

const home: PostalAddress = {
  street: 'Dorpsstraat',
  house_number: 10,
  house_number_suffix: 'A',
  postal_code: '3531AB',
  city: 'Utrecht',
  province: 'UT',
  country_code: 'nl',
  source: 'PDOK',
}

/**
 * Differs from `home` in what it lacks, a suffix and a province, as well as in its country and in
 * having been entered by hand.
 */
const abroad: PostalAddress = {
  street: 'Meir',
  house_number: 50,
  postal_code: '2000',
  city: 'Antwerpen',
  country_code: 'be',
  source: 'ManualInput',
}

/**
 * The form has no `new` and no `name`, so those two fields show their empty state. The displays
 * below get their addresses directly, outside the form.
 */
const Addresses = () => (
  <Example data={{ known: home, abroad }}>
    <AddressLookupField name="new" />
    <AddressLookupField name="known" nullable />
    <AddressLookupField name="abroad" nullable />
    <LocationNameField name="name" clientName="Zorgcentrum De Linde" address={home} />
    <Flex gap={5} alignItems="flex-start">
      <AddressDisplay address={home} />
      <AddressDisplay address={abroad} />
    </Flex>
  </Example>
)

/**
 * The ids count from 1 in the order of the codes, so N has id 3. It is also the one tied to
 * certain days; the other two have null there. The times are equal for all three.
 */
const shiftTypeSet: ShiftTypeSet = {
  id: 1,
  title: 'Zorg',
  sort_order: 1,
  shift_types: ['D', 'A', 'N'].map((code, index) => ({
    id: index + 1,
    shift_type_set_id: 1,
    key: code,
    code,
    title: code,
    days_of_week: code === 'N' ? [1] : null,
    shift_attributes: { start_time: '07:30', end_time: '16:00', minutes_breaktime: 30 },
  })),
}

/**
 * The first two editors keep their value in the form under their name. The third is given a fixed
 * value without days and a handler that ignores changes, so it shows the editor used without a
 * form field.
 */
const Schedules = () => (
  <Example data={{}}>
    <WeekScheduleEditor name="simple" autoApply hideNumberOfWorkers formSection={{ title: 'Rooster' }} />
    <WeekScheduleEditor
      name="full"
      autoApply
      shiftTypeSet={shiftTypeSet}
      allowedOnCallShiftTypes={['SleepAtLocation']}
    />
    <WeekScheduleEditor
      value={{ same_for_all_days: false, days: [] }}
      onChange={() => {}}
      shiftTypeSet={shiftTypeSet}
      allowedOnCallShiftTypes={['SleepAtLocation', 'StandByAtHome']}
    />
    <FormFooter>
      <SubmitButton />
    </FormFooter>
  </Example>
)

/**
 * Scale `a` is defined in `rateRecords` with steps 1 to 6, so step 3 exists. A change to the
 * scales there has to keep this choice valid.
 */
const rate = { type: 'SalaryHouse', salary_house_id: 1, scale_key: 'a', scale_step: 3 }

/**
 * The same fields for three models: a worker's rate and a client's rate, both with starting data,
 * and the rates of a salary house by shift type, which start empty.
 */
const Rates = () => (
  <Example data={{ rate, client: { type: 'Fixed', apply_worker_rate_surcharges: 'None' } }}>
    <RateAgreementRateFields name="rate" modelType="WorkerRateAgreement" payoutMethod={payoutMethod} />
    <RateAgreementRateFields name="client" modelType="Placement:ClientRate" />
    <RateAgreementRateFields name="shiftTypes" modelType="SalaryHouse" salaryHouseRateType="ShiftTypeSet" />
  </Example>
)

/**
 * The lists named here replace those of the shared `records` as a whole; they aren't merged with
 * them. Shift types are given twice, inside their set and as records of their own. The spreads
 * copy just the outer objects, so nested values are still shared with the fixtures.
 */
const rateRecords: TestRecords = {
  ...records,
  payoutMethods: [{ ...payoutMethod }],
  salaryHouses: [
    {
      ...buildSalaryHouse([]),
      title: 'Cao Zorg',
      scales: [
        { key: 'a', title: '35', has_steps: true, min_step: 1, max_step: 6 },
        { key: 'b', title: 'Stagiair', has_steps: false },
      ],
    },
  ],
  shiftTypeSets: [{ ...shiftTypeSet }],
  shiftTypes: shiftTypeSet.shift_types?.map((shiftType) => ({ ...shiftType })),
  tenantSettings: [
    {
      id: 1,
      type: 'Salary',
      settings: { additional_rate_agreement_types: [{ key: 'night', label: 'Nacht' }] },
    },
  ],
}

/**
 * Created once, outside any component, so that the store and the type of its wrapper stay the same
 * between renders.
 */
const { wrapper: RateStore } = createTestStore(rateRecords, { type: 'Staff' })

export const exhibits: Exhibit[] = [
  {
    name: 'RateAgreementRateFields',
    // Takes the place of `withRecords`, whose records don't include the changes made in
    // `rateRecords`.
    Component: () => (
      <RateStore>
        <Rates />
      </RateStore>
    ),
  },
  { name: 'Attributes', Component: withRecords(Attributes) },
  { name: 'AttributeProperties', Component: withRecords(Properties) },
  { name: 'InlineAttributeFields', Component: withRecords(Inline) },
  { name: 'AddressLookupField', Component: withRecords(Addresses) },
  { name: 'WeekScheduleEditor', Component: withRecords(Schedules) },
]

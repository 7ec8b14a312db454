/*
 * Shows the select in many states, and three wrappers for fixed kinds of choice. A table of
 * examples holds the props that differ; one small component turns each entry into a labelled
 * select with its own state, so choices don't affect one another. The wrappers for an enumeration,
 * a month and a year sit together in the provider for small selects, each with a state of its own.
 */
import { useState } from 'react'
import { registerEnum } from '@/core/enums/registry'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { FieldRow } from '@/ui/primitives/layout/FieldRow'
import { FieldLayout } from '../../forms/FieldLayout'
import { EnumSelect } from '../../select/EnumSelect'
import { MonthSelect } from '../../select/MonthSelect'
import type { SelectOption } from '../../select/option'
import { Select } from '../../select/Select'
import { SmallSelectsProvider } from '../../select/SmallSelects'
import type { SelectProps } from '../../select/selectProps'
import { YearSelect } from '../../select/YearSelect'
import type { Exhibit } from '../exhibit'

/**
 * The examples below choose from these by value, so their value 2 is the forklift driver. Changing
 * a value here means changing the examples too.
 */
const roles: SelectOption[] = [
  { value: 1, label: 'Barmedewerker', icon: 'beer', color: 'primary', count: 1204 },
  { value: 2, label: 'Heftruckchauffeur met certificaat', icon: 'truck', color: 'secondary', info: 'nieuw' },
  {
    value: 3,
    label: 'Verpleegkundige',
    icon: 'user-nurse',
    color: 'tertiary',
    meta: [
      { icon: 'map-marker-alt', label: 'Utrecht' },
      { icon: 'clock', label: 'Nachtdienst' },
    ],
  },
  { value: 4, label: 'Kok', icon: 'utensils', labelForSearch: 'keuken' },
]

const people: SelectOption[] = Array.from({ length: 5000 }, (_, index) => {
  // With 5 first names and 4 last names in turn, the pairs repeat after 20 people, so the index in
  // the last name keeps the labels apart. Index 2500 gives 'Noor Bakker 2500'.
  const user = {
    id: index,
    type: 'Worker' as const,
    email: '',
    first_name: ['Noor', 'Bram', 'Sanne', 'Daan', 'Fatima'][index % 5]!,
    last_name: `${['Bakker', 'Visser', 'Yildiz', 'Jansen'][index % 4]} ${index}`,
  }
  return {
    value: index,
    label: `${user.first_name} ${user.last_name}`,
    avatarForUser: user,
    meta: [
      { icon: 'id-badge', color: 'tertiary', label: 'Uitzendkracht' },
      { icon: 'user-tag', label: 'Barmedewerker, Heftruckchauffeur met certificaat, Kok' },
    ],
  }
})

type Example = Partial<SelectProps> & { title: string }

/**
 * The title is also the React key, so it must be unique. An entry with `multiple` takes an array
 * as its value, the others a single value or none.
 */
const examples: Example[] = [
  { title: 'Leeg', placeholder: 'Kies een functie' },
  { title: 'Gekozen, leeg te maken', value: 2, nullable: true },
  { title: 'Met feiten', value: 3, icon: 'user-tag', beginLabel: 'Functie' },
  { title: 'Meer waarden', value: [1, 3], multiple: true, nullable: true, placeholder: 'Kies functies' },
  { title: 'Eigen invoer', value: 'Gastheer', combo: true },
  { title: 'Meer eigen invoer', value: ['Vip'], multiple: true, combo: true },
  { title: 'Vijfduizend mensen', value: 2500, options: people },
  { title: 'Bezig', isLoading: true, options: [], noOptionsPlaceholder: 'Nog niets te kiezen' },
  { title: 'Alleen lezen', value: 1, readOnly: true },
  { title: 'Alleen lezen, meer waarden', value: [1, 2], multiple: true, readOnly: true },
  { title: 'Zonder zoeken', value: 4, disableSearch: true },
  { title: 'Klein', value: 4, small: true, nullable: true },
  { title: 'Zonder kader', value: 4, transparent: true },
]

function Example({ title, value: initial, ...props }: Example) {
  // The table's value counts at the first render; after that the state rules. Below, options stand
  // before the spread props so that an entry can replace the roles, as the 5000 people do; value
  // and onChange stand after them so that the state wins.
  const [value, setValue] = useState(initial)
  return (
    <FieldLayout label={title}>
      <Select options={roles} {...props} value={value} onChange={setValue} />
    </FieldLayout>
  )
}

const Selects = () => (
  <FieldRow widths={[1, 1, 1]}>
    {examples.map((example) => (
      <Example key={example.title} {...example} />
    ))}
    <FieldLayout label="Om mee te vergelijken">
      <TextInput value="Een tekstveld" onChange={() => {}} />
    </FieldLayout>
  </FieldRow>
)

/**
 * Registered when the module loads, not on each render.
 */
const Weather = registerEnum('Weather', ['Sun', 'Rain'], {
  Sun: { icon: 'sun', color: 'warning', title: 'Zon' },
  Rain: { icon: 'cloud-rain', color: 'secondary', title: 'Regen' },
})

function Wrappers() {
  const [weather, setWeather] = useState<string | null>(null)
  const [month, setMonth] = useState<number | null>(3)
  const [year, setYear] = useState<number | null>(1990)
  return (
    <SmallSelectsProvider>
      <FieldRow widths={[1, 1, 1]}>
        <EnumSelect
          enumeration={Weather}
          nullOption={{ label: 'Maakt niet uit' }}
          aria-label="Het weer"
          value={weather}
          onChange={setWeather}
        />
        <MonthSelect value={month} onChange={setMonth} />
        <YearSelect value={year} onChange={setYear} nullable />
      </FieldRow>
    </SmallSelectsProvider>
  )
}

export const exhibits: Exhibit[] = [
  { name: 'Select', Component: Selects },
  { name: 'SelectWrappers', Component: Wrappers },
]

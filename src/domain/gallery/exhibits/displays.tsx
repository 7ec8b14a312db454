/*
 * Shows the components that display properties and workers with made-up data, as exhibits for the
 * gallery. Three small components each lay out a few variants, and the exported list names them
 * and wraps each in `withRecords`. Nothing here keeps state, and the actions do nothing.
 */
import { ProfileCard } from '@/domain/display/properties/ProfileCard'
import { PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import { PropertyList } from '@/domain/display/properties/PropertyList'
import { PropertySections } from '@/domain/display/properties/PropertySections'
import { ValueDisplay } from '@/domain/display/values/ValueDisplay'
import { WorkerProfileCard } from '@/domain/display/worker/WorkerProfileCard'
import { withRecords } from '@/domain/gallery/withRecords'
import type { Exhibit } from '@/ui/gallery/exhibit'
import { Flex } from '@/ui/primitives/layout/Flex'

/**
 * One entry for each kind of value to display: dates with and without a time, whole and broken
 * numbers, links, text over two lines, a list, nested objects and null. Keys such as `status` and
 * `role_id` are passed on with the values, so renaming one may change how its value is shown.
 */
const values: Record<string, unknown> = {
  status: 'Booked',
  date: '2026-03-04',
  starts_at: '2026-03-04 08:30:00',
  created_at: '2026-03-04 08:30:00',
  hourly_rate: 15.5,
  hours_breaktime: 0.5,
  location_id: 12,
  role_id: 1,
  email: 'info@vlot.example',
  website: 'https://www.vlot.example/over-ons',
  phone_number: '+31612345678',
  is_active: false,
  remarks: 'Eerste regel\nTweede regel',
  dates: ['2026-03-04', '2026-03-05'],
  worker_additional_rates: { night: 20, weekend: 22.5 },
  count: 12,
  settings: { a: [1, 2] },
  nothing: null,
}

/**
 * The key doubles as the label, so that each value on screen can be traced to its entry above.
 */
const properties = Object.entries(values).map(([key, value]) => ({ key, label: key, value }))

/**
 * Adds to the flat properties one entry that has properties of its own instead of a value, to show
 * a group with icons.
 */
const Grid = () => (
  <PropertyGrid
    properties={[
      ...properties,
      {
        key: 'group',
        label: 'Met iconen',
        icon: 'star',
        properties: [{ key: 'city', value: 'Utrecht', icon: 'building', color: 'secondary' }],
      },
    ]}
  />
)

/**
 * Stands in wherever a card needs a handler, as an exhibit has nothing to carry out.
 */
const nothing = () => {}

/**
 * The first card is filled in completely. The other two are loading and get no properties, one
 * with a message of its own and one without.
 */
const Cards = () => (
  <Flex vertical gap={3}>
    <Flex wrap gap={3} alignItems="stretch">
      <ProfileCard
        size="lg"
        title="Contracten"
        icon="file-contract"
        count={2}
        actions={[{ key: 'add', icon: 'plus', title: 'Toevoegen', onAction: nothing }]}
        properties={[
          { key: 1, title: 'Uitzendovereenkomst', icon: 'file' },
          { key: 2, title: 'Geheimhouding', icon: 'file' },
        ]}
        buttons={[{ key: 'all', label: 'Bekijk alles', onAction: nothing }]}
        isSaved
      />
      <ProfileCard size="md" title="Documenten" icon="folder" color="secondary" isLoading />
      <ProfileCard size="md" title="Uren" icon="clock" isLoading loadingMessage="Even rekenen" />
    </Flex>
    <PropertyList
      properties={[
        { key: 'city', value: 'Utrecht', icon: 'building' },
        { key: 'email', value: <ValueDisplay value="info@vlot.example" /> },
        { key: 'more', label: 'Meer', properties: [{ key: 'iban', value: 'NL91 ABNA 0417 1643 00' }] },
      ]}
    />
    <PropertySections
      groups={[
        { key: 'a', title: 'Adres', icon: 'building', items: [{ key: 'city', title: 'Utrecht' }] },
        { key: 'b', title: 'Financieel', icon: 'coins', items: [{ key: 'iban', title: 'NL91 ABNA' }] },
      ]}
    />
  </Flex>
)

/**
 * The cards get the numbers 1 and 2 and no worker objects, so what they show of a worker isn't set
 * here. The variants differ in header or link, in pools and roles, and in having children.
 */
const Workers = () => (
  <Flex vertical gap={2}>
    <WorkerProfileCard worker={1} asHeader showPools showRoles />
    <WorkerProfileCard worker={1} uri="/kandidaten/1" showPools />
    <WorkerProfileCard worker={2} uri="/kandidaten/2" showRoles>
      <span>Nog iets over deze kandidaat</span>
    </WorkerProfileCard>
  </Flex>
)

/**
 * The wrapping happens once, when the module loads. Done during a render it would make a new
 * component type each time, and React would mount the exhibit afresh and lose its state.
 */
export const exhibits: Exhibit[] = [
  { name: 'ValueDisplay, PropertyGrid', Component: withRecords(Grid) },
  { name: 'ProfileCard, PropertyList', Component: withRecords(Cards) },
  { name: 'WorkerProfileCard', Component: withRecords(Workers) },
]

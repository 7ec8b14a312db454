/*
 * Builds gallery samples of the list and table components and hands them out as pairs of a name
 * and a component. The sample data sits at module level, so its row objects keep their identity
 * between renders, and people feeds four selectable lists at once. Selection state belongs to the
 * SelectionProvider around a list, not to the list or its rows; SelectedKeys reads it back through
 * the context to show that both sides see the same atom. The row handlers are no-ops, apart from
 * the click counter in KeyValues.
 */
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { Flex } from '@/ui/primitives/layout/Flex'
import { IconLink } from '../../lists/IconLink'
import { KeyValueList } from '../../lists/KeyValueList'
import { List, type ListRow } from '../../lists/List'
import { MetaList } from '../../lists/MetaList'
import { UserQuote } from '../../lists/UserQuote'
import { useSelectionContext } from '../../selection/context'
import { SelectionProvider } from '../../selection/SelectionProvider'
import type { SelectionMode } from '../../selection/selectionRules'
import { StyledTable } from '../../table/StyledTable'
import { ToolbarRow } from '../../table/ToolbarRow'
import type { Exhibit } from '../exhibit'

/**
 * Serves both as the avatar of a list row and as the author in UserQuote, so a change here shows
 * up in two exhibits. The const assertion keeps type as the literal 'Worker' instead of widening
 * it to string.
 */
const sanne = {
  id: 7,
  type: 'Worker',
  email: 'sanne@example.nl',
  first_name: 'Sanne',
  last_name: 'de Wit',
} as const

/**
 * Gives rows a handler to receive without any effect, so that a row can be shown in its clickable,
 * editable or deletable form.
 */
const nothing = () => {}

/**
 * Each row combines a different set of optional fields: one that links, one with handlers and an
 * avatar, an active one, a loading one, one with a two-line title and buttons, and a sum. Keys
 * must stay unique within the array. The asterisks in row 3 count on the markdown prop that Lists
 * passes.
 */
const rows: ListRow[] = [
  {
    key: 1,
    title: 'Zorgcentrum De Linde',
    subTitle: 'Dinsdag 4 maart',
    icon: 'calendar',
    color: 'primary',
    labels: [{ key: 'open', icon: 'clock', label: 'Open' }],
    tags: [{ key: 'id', icon: 'hashtag', label: '10482' }],
    meta: [
      { key: 'time', icon: 'clock', label: '07:00 - 15:30' },
      { key: 'role', icon: 'user', label: 'Verzorgende IG', color: 'secondary', useColorForText: true },
    ],
    linkTo: '/diensten/10482',
  },
  {
    key: 2,
    title: 'Sanne de Wit',
    label: 'Nieuwe reactie',
    avatar: sanne,
    meta: [{ key: 'phone', icon: 'phone', label: '06 12 34 56 78' }],
    unread: true,
    accentColor: 'attention',
    onClick: nothing,
    onEdit: nothing,
    onDelete: nothing,
  },
  {
    key: 3,
    title: 'Actieve rij met **nadruk**',
    icon: 'star',
    color: 'attention',
    isActive: true,
    onClick: nothing,
  },
  { key: 4, title: 'Wordt opgehaald', icon: 'file', isLoading: true, muted: true },
  {
    key: 5,
    title: ['Eerste regel', 'Tweede regel'],
    icon: 'envelope',
    body: <em>Er is nog niets ondertekend.</em>,
    buttonActions: [
      { key: 'sign', label: 'Ondertekenen', icon: 'check', onAction: nothing },
      { key: 'later', label: 'Later', plain: true, onAction: nothing },
    ],
  },
  { key: 6, title: 'Totaal: 38,5 uur', variant: 'Sum' },
]

const Lists = () => <List items={rows} label="Deze week" markdown rounded />

/**
 * The index is both the React key and the selection key, so initialSelection={[1]} points at Bram
 * Smit. Index 3, Dewi Mulder, is the one row that has its selection disabled.
 */
const people: ListRow[] = ['Anna Bakker', 'Bram Smit', 'Chris Vos', 'Dewi Mulder'].map((title, index) => ({
  key: index,
  title,
  icon: 'user',
  selectionKey: index,
  selectionDisabled: index === 3,
}))

/**
 * Split from Keys because useAtomValue needs a real atom and a hook may not be called
 * conditionally. Keys is mounted once there is a context; a null context is returned as it is,
 * which React renders as nothing.
 */
function SelectedKeys() {
  const context = useSelectionContext()
  return context && <Keys context={context} />
}

/**
 * Subscribes to the atom, so it renders again when the selection changes. A selection of [1] reads
 * "Gekozen: 1"; with nothing selected, join gives an empty string and the fallback 'niets'
 * appears. Key 0 still shows, since the joined text "0" is truthy.
 */
const Keys = ({ context }: { context: NonNullable<ReturnType<typeof useSelectionContext>> }) => (
  <output>Gekozen: {useAtomValue(context.selectionAtom).join(', ') || 'niets'}</output>
)

const modes: SelectionMode[] = ['Toggle', 'Single', 'Multiple']

/**
 * Every list has its own provider, so the same people can be selected differently in each. The
 * last list copies the rows to add an onClick, leaving the shared people array untouched, and
 * shows a row click next to selection; it passes no mode and starts with key 0, Anna Bakker.
 */
const Selections = () => (
  <Flex wrap gap={4} alignItems="flex-start">
    {modes.map((mode) => (
      <SelectionProvider key={mode} mode={mode} initialSelection={[1]}>
        <Flex vertical gap={2}>
          <List items={people} label={mode} enableSelection rounded />
          <SelectedKeys />
        </Flex>
      </SelectionProvider>
    ))}
    <SelectionProvider initialSelection={[0]}>
      <List
        label="Met een eigen klik"
        items={people.map((row) => ({ ...row, onClick: nothing }))}
        enableSelection
        rounded
      />
    </SelectionProvider>
  </Flex>
)

/**
 * Ten thousand rows, enough to make rendering them all at once costly. Indexes divisible by 3 get
 * a second line, so row 0 ("Dienst 1") has one and rows 1 and 2 do not: virtualizing has to cope
 * with mixed content.
 */
const manyRows: ListRow[] = Array.from({ length: 10_000 }, (_, index) => ({
  key: index,
  title: `Dienst ${index + 1}`,
  subTitle: index % 3 ? undefined : 'Met een tweede regel',
  icon: 'calendar',
  meta: [{ key: 'time', icon: 'clock', label: '07:00 - 15:30' }],
  selectionKey: index,
}))

/**
 * The maxHeight bounds the scroll area, which virtualize needs to work out which rows are in view.
 */
const LongList = () => (
  <SelectionProvider>
    <List items={manyRows} virtualize enableSelection maxHeight={400} rounded />
  </SelectionProvider>
)

/**
 * Covers the label variants: left out beside a dotted key, given as text, too long to fit, and
 * explicitly false.
 */
function KeyValues() {
  const [clicks, setClicks] = useState(0)
  return (
    <KeyValueList
      items={[
        { key: 'worker.first_name', title: 'Sanne' },
        { key: 'client', label: 'Opdrachtgever', title: 'De Linde', icon: 'building', linkTo: '/klanten/3' },
        {
          key: 'clicks',
          label: 'Een heel lang kopje dat niet past',
          title: `${clicks} keer geklikt`,
          icon: 'star',
          color: 'attention',
          // Updating the state renders the item list again, so the title goes from "0 keer
          // geklikt" to "1 keer geklikt" and shows that a changed item reaches the screen.
          onClick: () => setClicks(clicks + 1),
          meta: [{ key: 'a', icon: 'clock', label: 'Zojuist' }],
        },
        { key: 'none', label: false, body: 'Zonder kopje' },
      ]}
    />
  )
}

/**
 * The explicit {' '} pieces keep the spaces around the link, because JSX drops whitespace that
 * contains a line break. The MetaList mixes an item object with a ready-made element, which
 * therefore carries its own key; the repeated label is 300 characters long, to show overflow.
 */
const Remarks = () => (
  <Flex vertical gap={3} alignItems="flex-start">
    <UserQuote user={sanne} label="Opmerking" color="secondary">
      Ik ben er om kwart voor zeven, de sleutel ligt bij de receptie.
    </UserQuote>
    <span>
      Bekijk ook{' '}
      <IconLink to="/diensten" icon="calendar" iconColor="primary">
        alle diensten
      </IconLink>{' '}
      van deze week.
    </span>
    <MetaList
      items={[{ key: 'long', icon: 'file', label: 'lang '.repeat(60) }, <b key="b">een element</b>]}
    />
  </Flex>
)

/**
 * Draws the same table once per set of props. The joined prop names serve as the React key, for
 * instance "bordered,transparent", so two looks with the same props in the same order would clash.
 * The column spans have to add up to the three header cells, and the total is the sum of both
 * rows: 18,50 + 22,20 = 40,70.
 */
const Tables = () => (
  <Flex vertical gap={3} alignItems="flex-start">
    <ToolbarRow>
      <span>Werkbalk</span>
      <button type="button">Vandaag</button>
    </ToolbarRow>
    {[{}, { fluid: true, checkered: true, compact: true }, { bordered: true, transparent: true }].map(
      (look) => (
        <StyledTable key={Object.keys(look).join()} {...look}>
          <thead>
            <tr>
              <th>Van</th>
              <th>Tot</th>
              <th className="text-right">Uurloon</th>
            </tr>
          </thead>
          <tbody>
            <tr>
              <td>07:00</td>
              <td className="muted">15:30</td>
              <td className="text-right">€ 18,50</td>
            </tr>
            <tr className="groupHeader">
              <td colSpan={3}>Avond</td>
            </tr>
            <tr>
              <td>18:00</td>
              <td className="border-left">20:00</td>
              <td className="text-right">€ 22,20</td>
            </tr>
          </tbody>
          <tfoot>
            <tr className="border-top">
              <td colSpan={2}>Totaal</td>
              <td className="text-right">€ 40,70</td>
            </tr>
          </tfoot>
        </StyledTable>
      ),
    )}
  </Flex>
)

export const exhibits: Exhibit[] = [
  { name: 'List', Component: Lists },
  { name: 'Selection', Component: Selections },
  { name: 'Long list', Component: LongList },
  { name: 'KeyValueList', Component: KeyValues },
  { name: 'UserQuote, IconLink, MetaList', Component: Remarks },
  { name: 'StyledTable, ToolbarRow', Component: Tables },
]

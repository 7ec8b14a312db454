/*
 * Checks the rules behind a select without rendering one: how a value changes, which options count
 * as chosen, which rows a menu lists and how searches rank their results. The cases for chosen
 * options and menu rows share a list of three cities. Those for the menu go through a helper that
 * supplies a literal search and reduces each row to its value.
 */
import { expect, test } from 'vitest'
import { addChoice, createOptionFinder, findSelectedOptions, removeChoice } from './choice'
import { createFuzzySearch } from './fuzzySearch'
import { listMenuRows, moveMark } from './menuRows'
import type { SelectOption } from './option'
import { findLiteralMatches } from './textSearch'

/**
 * The null counts as a place among the facts, so a match in "Noord-Holland" is reported with
 * `refIndex` 1.
 */
const cities: SelectOption[] = [
  { value: 'ams', label: 'Amsterdam', meta: [null, { label: 'Noord-Holland' }] },
  { value: 'utr', label: 'Utrecht' },
  { value: 'rot', label: 'Rotterdam' },
]

// With `maxItems: 2`, a, b, c is cut from the front, so the oldest goes. An equal object counts as
// chosen already, though it is another instance. Without `multiple` the chosen value simply
// replaces the old one, even when it is false.
test.each([
  ['another', ['a'], 'b', { multiple: true }, ['a', 'b']],
  ['one too many', ['a', 'b'], 'c', { multiple: true, maxItems: 2 }, ['b', 'c']],
  ['the same again', [{ id: 1 }], { id: 1 }, { multiple: true }, [{ id: 1 }]],
  ['the first', null, 'a', { multiple: true }, ['a']],
  ['the only one', 'a', false, {}, false],
])('choosing %s', (_, value, chosen, settings, expected) => {
  expect(addChoice(value, chosen, settings)).toEqual(expected)
})

test('the last chip leaves null where the value may be empty, else an empty list', () => {
  expect(removeChoice(['a', 'b'], 'a', true)).toEqual(['b'])
  expect(removeChoice(['a'], 'a', true)).toBeNull()
  expect(removeChoice(['a'], 'a')).toEqual([])
})

// "gone" has no option and drops out of the first list without leaving a gap. In the last case
// null counts as not set, so neither `combo` nor `getDisplayValue` gets to name it.
test.each([
  ['in the order of the value', { value: ['rot', 'gone', 'ams'] }, ['Rotterdam', 'Amsterdam']],
  ['typed ones too', { value: ['Ede', 'ams'], combo: true }, ['Ede', 'Amsterdam']],
  ['without an option', { value: 'gone' }, []],
  ['with a name for it', { value: 'gone', getDisplayValue: (value: unknown) => `#${value}` }, ['#gone']],
  ['nothing chosen', { value: null, combo: true, getDisplayValue: () => 'none' }, []],
])('chosen options: %s', (_, selection, labels) => {
  const selected = findSelectedOptions({ findOption: createOptionFinder(cities), ...selection })
  expect(selected.map(({ label }) => label)).toEqual(labels)
})

// The map finds false directly. The searched `{ a: [1] }` is a new object that the map can't know,
// so the deep comparison has to find it; `{ a: [2] }` differs only inside its list.
test('false and objects are found among the options', () => {
  const find = createOptionFinder([
    { value: false, label: 'no' },
    { value: { a: [1] }, label: 'object' },
  ])
  expect([find(false)?.label, find({ a: [1] })?.label, find({ a: [2] })]).toEqual(['no', 'object', undefined])
})

const rowsOf = (input: { value?: unknown; multiple?: boolean; combo?: boolean; searchText?: string }) => {
  const { rows, enterIndex } = listMenuRows({
    options: cities,
    findOption: createOptionFinder(cities),
    value: null,
    searchText: '',
    search: (text) => findLiteralMatches(cities, text),
    customTexts: { selected: 'selected', add: 'add' },
    ...input,
  })
  // Gives what Enter would choose rather than an index. Without rows the index is 0, which holds
  // nothing, hence undefined.
  return [rows.map(({ value }) => value), rows[enterIndex]?.value]
}

// In the last case "am" matches Amsterdam and Rotterdam, and Amsterdam drops out as already
// chosen. "Ede" has no option and comes first, then the typed text, so `enterIndex` is 1, the
// count of such chosen values.
test.each([
  ['all; Enter keeps the value', { value: 'utr' }, ['ams', 'utr', 'rot'], 'utr'],
  ['without those chosen', { value: ['ams'], multiple: true }, ['utr', 'rot'], 'utr'],
  ['matches', { searchText: 'dam', value: 'rot' }, ['ams', 'rot'], 'ams'],
  ['no matches', { searchText: 'x' }, [], undefined],
  ['what was typed, blanks included', { combo: true, searchText: ' Ede ' }, [' Ede '], ' Ede '],
  ['no row for the value of an option', { combo: true, searchText: ' utr ' }, ['utr'], 'utr'],
  ['Enter takes the new text', { combo: true, value: 'Ede', searchText: 'Epe' }, ['Ede', 'Epe'], 'Epe'],
  [
    'the same among several',
    { combo: true, multiple: true, value: ['Ede', 'ams'], searchText: 'am' },
    ['Ede', 'am', 'rot'],
    'am',
  ],
])('menu: %s', (_, input, values, onEnter) => {
  expect(rowsOf(input)).toEqual([values, onEnter])
})

// The mark stops at either end instead of going round, and from null even a step up marks row 0.
test.each([
  [null, -1, 0],
  [null, 1, 0],
  [2, 1, 2],
  [0, -1, 0],
] as const)('from row %s by %s to row %s', (marked, step, expected) => {
  expect(moveMark(marked, step, 3)).toBe(expected)
})

test('a fuzzy search tells what it found, also in the facts of an option', () => {
  const { find } = createFuzzySearch(cities)
  // Ranges include their last character: "da" takes places 6 and 7 in both names.
  expect(find('da').map(({ label, match }) => [label, match?.matches[0]?.indices])).toEqual([
    ['Amsterdam', [[6, 7]]],
    ['Rotterdam', [[6, 7]]],
  ])
  // No name begins with the swapped letters, so all share the last rank and the score decides.
  expect(find('amstredam')[0]?.value).toBe('ams')
  expect(find('holland')[0]?.match?.matches).toMatchObject([{ key: 'meta.label', refIndex: 1 }])
})

test('a name comes first for who types it without its letters', () => {
  const options = ['Duk', 'Đukić'].map((label) => ({ value: label, label }))
  expect(createFuzzySearch(options).find('dukic')[0]?.label).toBe('Đukić')
  expect(findLiteralMatches(options, 'dukic')).toEqual([options[1]])
})

test.each(['zorgcentrum de linde', 'linde'])(
  'a fuzzy search for "%s" puts the name before others that mention it',
  (text) => {
    // The ward has this same label among its facts and is listed first, so the order of the
    // options can't explain the result. For "linde" the name gets rank 1 as a later word, the ward
    // rank 4.
    const client = { label: 'Zorgcentrum De Linde' }
    const { find } = createFuzzySearch([
      { value: 'ward', label: 'Afdeling West', meta: [client, { label: 'Zeist' }] },
      { value: 'main', label: client.label, meta: [{ label: 'Woerden' }] },
    ])
    expect(find(text).map(({ value }) => value)).toEqual(['main', 'ward'])
  },
)

// For "jansen jan" the longer word is placed first and takes "Jansen", which leaves "jan" only the
// first name of Jan Jansen; Ans Jansen has no word left for it. "west linde" takes one word from
// the label and one from a fact, which gives rank 3.
test.each([
  ['naomi dijk', 'Naomi van Dijk'],
  ['Dijk, Naomi', 'Naomi van Dijk'],
  ['N. van Dijk', 'Naomi van Dijk'],
  ['jansen jan', 'Jan Jansen'],
  ['nunez jose', 'José Núñez'],
  ['west linde', 'Afdeling West'],
])('a fuzzy search for "%s" finds "%s" first', (text, name) => {
  const names = [
    'Naomi Mulder',
    'Sander Dijkstra',
    'Naomi van Dijk',
    'Ans Jansen',
    'Jan Jansen',
    'José Núñez',
  ]
  const options = names.map((label) => ({ value: label, label }))
  const ward = { value: 'ward', label: 'Afdeling West', meta: [{ label: 'Zorgcentrum De Linde' }] }
  expect(createFuzzySearch([...options, ward]).find(text)[0]?.label).toBe(name)
})

/*
 * Checks moving, naming and merging of attribute trees. Trees are built with short helpers and
 * mostly compared as drawn text, such as a g(c d), which shows order and nesting at once; labels
 * and choices, which the drawing leaves out, are compared as objects.
 */
import { expect, test } from 'vitest'
import type { Choice } from '@/core/enums/choices'
import { isAttributeGroup } from '@/domain/attributes/definitions'
import type { AttributeEntry } from '@/domain/records/attributes'
import {
  createDefinition,
  createGroup,
  keepChangesOfOthers,
  moveBeside,
  moveByStep,
  moveIntoGroup,
} from './attributeTree'

const field = (name: string): AttributeEntry => ({ type: 'text', name, label: {} })
const group = (name: string, ...attributes: AttributeEntry[]): AttributeEntry => ({
  ...{ type: 'group', name, label: {}, attributes },
})

/**
 * A group is its name with its entries in brackets, so an empty one is h() and can't be taken for
 * a field.
 */
const draw = (entries: readonly AttributeEntry[]): string =>
  entries
    .map((entry) => (isAttributeGroup(entry) ? `${entry.name}(${draw(entry.attributes ?? [])})` : entry.name))
    .join(' ')

/**
 * Drawn as a b g(c d) h(). The moves start from it and most merges use it as the opened tree, so
 * the functions must not change it in place.
 */
const tree = [field('a'), field('b'), group('g', field('c'), field('d')), group('h')]

// The index counts without the moved entry: for a after c, the siblings c and d give 0 + 1 = 1,
// hence g(c a d). By key, d has no next sibling, so it lands after its group.
test.each([
  ['within a list, down', moveBeside(tree, 'a', 'b', 'after'), 'b a g(c d) h()'],
  ['within a list, up', moveBeside(tree, 'g', 'a', 'before'), 'g(c d) a b h()'],
  ['into a group, as the second', moveBeside(tree, 'a', 'c', 'after'), 'b g(c a d) h()'],
  ['out of a group', moveBeside(tree, 'd', 'a', 'before'), 'd a b g(c) h()'],
  ['a group into another', moveBeside(tree, 'h', 'c', 'before'), 'a b g(h() c d)'],
  ['into an empty group', moveIntoGroup(tree, 'b', 'h'), 'a g(c d) h(b)'],
  ['onto itself', moveBeside(tree, 'b', 'b', 'after'), 'a b g(c d) h()'],
  ['a group into itself', moveBeside(tree, 'g', 'd', 'after'), 'a b g(c d) h()'],
  ['by key, down', moveByStep(tree, 'a', 1), 'b a g(c d) h()'],
  ['by key, down into a group', moveByStep(tree, 'b', 1), 'a g(b c d) h()'],
  ['by key, down out of a group', moveByStep(tree, 'd', 1), 'a b g(c) d h()'],
  ['by key, up out of a group', moveByStep(tree, 'c', -1), 'a b c g(d) h()'],
  ['by key, up at the top', moveByStep(tree, 'a', -1), 'a b g(c d) h()'],
])('an entry moves %s', (_, moved, expected) => expect(draw(moved)).toBe(expected))

test('new entries have names that no other has', () => {
  const names = Array.from({ length: 200 }, () => [createDefinition().name, createGroup().name]).flat()
  expect(new Set(names).size).toBe(400)
  // The letter w is not among the characters that names are made of.
  for (const name of names) expect(name).toMatch(/^(custom|group)_[a-vx-z\d]{16}$/)
})

test('what a colleague changed meanwhile stays, beside what was changed here', () => {
  const named = (name: string, nl: string) => ({ ...field(name), label: { nl } })
  const edited = [field('mine'), named('b', 'Hier'), group('g', field('d'), field('a'))]
  const stored = [
    ...[named('a', 'Daar'), named('b', 'Daar'), group('g', field('c'), field('theirs')), group('h')],
    group('new', field('in new'), field('d')),
  ]
  // Here a went into g, while c and h were deleted; the colleague moved d to new. As both moved
  // something, the places chosen here win and d stays in g. The deleted c and h don't return,
  // though they are still stored.
  const merged = keepChangesOfOthers(tree, edited, stored)
  expect(draw(merged)).toBe('mine b g(d a theirs) new(in new)')
  expect(merged[1]?.label).toEqual({ nl: 'Hier' })
  expect(merged[2]).toMatchObject({ attributes: [{}, { label: { nl: 'Daar' } }, {}] })
  // Untouched fields that are no longer stored go, but a group stays: h is kept.
  expect(draw(keepChangesOfOthers(tree, tree, [group('g', field('c'))]))).toBe('g(c) h()')
})

test.each([
  [
    'changes another',
    [field('a'), { ...field('b'), label: { nl: 'Hier' } }, ...tree.slice(2)],
    'b g(d a c) h()',
  ],
  ['adds and removes others', [field('a'), group('g', field('c'), field('mine'))], 'g(a c mine)'],
  ['moves a new one up', [field('mine'), ...tree], 'mine a b g(c d) h()'],
])('only who moves something too undoes what a colleague moved: one who %s', (_, edited, expected) => {
  // The colleague put a into g and turned its order around. A new entry at the end of its level is
  // no move, so g(c mine) still takes the stored order; one put first is a move, and the order
  // here stays.
  const stored = [field('b'), group('g', field('d'), field('a'), field('c')), group('h')]
  expect(draw(keepChangesOfOthers(tree, edited, stored))).toBe(expected)
})

test('two people may each change a part of the same entry', () => {
  const [opened, mine, theirs] = [
    { nl: 'Maten', en: 'Sizes' },
    { nl: 'Kleding', en: 'Sizes' },
    { nl: 'Maten', en: 'Clothes' },
  ].map((label) => [
    { ...group('g', field('c')), label },
    { ...field('a'), label, isRequired: label.en === 'Clothes' },
  ])
  // Each language is compared by itself: nl changed here, en there. isRequired is false both when
  // opened and here, so the stored true counts.
  expect(keepChangesOfOthers(opened!, mine!, theirs!)).toEqual([
    { ...group('g', field('c')), label: { nl: 'Kleding', en: 'Clothes' } },
    { ...field('a'), label: { nl: 'Kleding', en: 'Clothes' }, isRequired: true },
  ])
})

test('two people may each change the choices of an attribute', () => {
  const withChoices = (...options: Choice[]) => [{ ...field('a'), options }]
  const opened = withChoices('S', 'M', 'L', 'XL')
  const mine = withChoices('XL', 'S', { nl: 'Medium', value: 'M' }, 'L', 'XS')
  const theirs = withChoices('S', 'M', { nl: 'Large', value: 'L' }, 'XXL')
  // Choices are matched by value, so a renamed M is still M. XL is unchanged here and gone there,
  // so it goes; XS and XXL are new on either side, and the colleague's comes last.
  expect(keepChangesOfOthers(opened, mine, theirs)).toEqual(
    withChoices('S', { nl: 'Medium', value: 'M' }, { nl: 'Large', value: 'L' }, 'XS', 'XXL'),
  )
  expect(keepChangesOfOthers(opened, opened, theirs)).toEqual(theirs)
})

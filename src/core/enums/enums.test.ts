/*
 * Tests the enum registry, the icons of attribute types and the moves within an attribute tree.
 * The tree tests share one nested tree and compare it as text through `draw`, so that an expected
 * result shows order and nesting at a glance. That tree must stay unchanged, since several tests
 * start from it.
 */
import { expect, test } from 'vitest'
import { z } from 'zod/v3'
import { AttributeType, getAttributeTypeIcon } from './attributes'
import { insertAttribute, moveAttribute, removeAttribute, type TreeAttribute } from './attributeTree'
import { type EnumDefinition, isEnumDefinition, registerEnum } from './registry'

test('an enum keeps the order of its keys, with an empty record for those without meta', () => {
  const size = registerEnum('Size', ['Small', 'Large'], { Large: { icon: 'star', limit: 10 } })
  const key: 'Small' | 'Large' = 'Small'
  // The annotation is a check too: the type of a key without meta must still let `icon` be read.
  const icon: 'star' | undefined = size.enum[key].icon
  const anyEnum: EnumDefinition = size
  expect(icon).toBeUndefined()
  expect(size.enum).toEqual({ Small: {}, Large: { icon: 'star', limit: 10 } })
  expect(anyEnum.keys).toEqual(['Small', 'Large'])
  // sent by a platform that is ahead of the app
  expect(anyEnum.enum.Huge).toEqual({})
  expect(Object.keys(size.enum)).toEqual(['Small', 'Large'])

  const form = z.object({ size: size.schema.nullable() })
  const isValid = (value: unknown) => form.safeParse({ size: value }).success
  // "small" shows that case counts, and "toString" that an inherited name is no key; null passes
  // because of `nullable`.
  expect(['Small', 'Large', null, 'small', 'toString', 1].filter(isValid)).toEqual(['Small', 'Large', null])
})

test('an enum is told from anything else', () => {
  // Without its schema the same object no longer counts as an enum.
  const { schema, ...rest } = AttributeType
  expect([AttributeType, rest, null, 'text', []].map(isEnumDefinition)).toEqual([
    true,
    false,
    false,
    false,
    false,
  ])
})

test.each([
  ['currency', 'sack'],
  ['group', undefined],
  [undefined, undefined],
  ['toString', undefined],
  [AttributeType, 'list'],
])('the icon of an attribute type', (type, icon) => {
  expect(getAttributeTypeIcon(type)).toBe(icon)
})

const field = (name: string): TreeAttribute => ({ name, type: 'text' })
const group = (name: string, ...attributes: TreeAttribute[]): TreeAttribute => ({
  name,
  type: 'group',
  attributes,
})

/** "a g(b c)" for the attribute a and the group g with b and c. */
const draw = (attributes: readonly TreeAttribute[]): string =>
  attributes
    .map(({ name, type, attributes: children }) =>
      type === 'group' ? `${name}(${draw(children ?? [])})` : name,
    )
    .join(' ')

const inner = group('h', field('d'))
/**
 * Drawn as "a g(b c h(d)) e", the starting point of the expectations below.
 */
const tree = [field('a'), group('g', field('b'), field('c'), inner), field('e')]

test('attributes are moved without a change to the tree that was given', () => {
  const before = structuredClone(tree)
  const move = (...parameters: [TreeAttribute, number, (string | false)?]) =>
    draw(moveAttribute(tree, ...parameters))
  // The attribute is taken out before it is inserted, so the index counts among those that are
  // left: b and h, with c put before them.
  expect(move(field('c'), 0, 'g')).toBe('a g(c b h(d)) e')
  // An index past the end, 9 in a group of one, places the attribute last.
  expect(move(field('a'), 9, 'h')).toBe('g(b c h(d a)) e')
  expect(move(field('d'), 1)).toBe('a d g(b c h()) e')
  // A group moves with its children, and `false` stands for the top level.
  expect(move(inner, 0, false)).toBe('h(d) a g(b c) e')
  // there is no such place: nothing may get lost
  expect(move(group('g', inner), 0, 'h')).toBe('a g(b c h(d)) e')
  expect(move(field('a'), 0, 'unknown')).toBe('a g(b c h(d)) e')
  expect(tree).toEqual(before)
})

test('removing leaves groups where they are, and inserting starts from the current group', () => {
  expect(draw(removeAttribute(tree, 'g'))).toBe('a g(b c h(d)) e')
  // The field x goes and the group x stays, although it has no list of attributes.
  expect(draw(removeAttribute([{ name: 'x', type: 'group' }, field('x')], 'x'))).toBe('x()')
  expect(removeAttribute(undefined, 'x')).toEqual([])
  // The list given is already that of group g, so x goes straight into it, without a search for a
  // group.
  expect(draw(insertAttribute('g', [field('b')], 'g', field('x'), 0))).toBe('x b')
})

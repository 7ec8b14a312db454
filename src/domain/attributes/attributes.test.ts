/*
 * Tests how a tree of attributes is flattened and how worker policies turn into rights, on small
 * trees built by the two helpers below. A table runs the same policies for several kinds of user,
 * and the last test sends a group without a list through both functions.
 */
import { expect, test } from 'vitest'
import type { AttributeDefinition, AttributeEntry } from '@/domain/records/attributes'
import { flattenAttributes } from './definitions'
import { applyAttributePolicies } from './policies'

const attribute = (name: string, policies: Partial<AttributeDefinition> = {}): AttributeEntry => ({
  type: 'text',
  name,
  label: { nl: name },
  ...policies,
})
const group = (name: string, ...attributes: AttributeEntry[]): AttributeEntry => ({
  type: 'group',
  name,
  label: { nl: name },
  attributes,
})

test('a flat list keeps the order of the tree and tells the groups around each attribute', () => {
  const tree = [
    attribute('a'),
    group('g', attribute('b'), group('h', attribute('c')), group('i')),
    attribute('d'),
  ]
  const flat = flattenAttributes(tree)
  // The empty group 'i' leaves no trace, and at the top level groups is undefined, not an empty
  // list.
  expect(flat.map(({ name, groups }) => [name, groups?.map((around) => around.name)])).toEqual([
    ['a', undefined],
    ['b', ['g']],
    ['c', ['g', 'h']],
    ['d', undefined],
  ])
  expect(flattenAttributes(undefined)).toEqual([])
})

const policies = ['Full', 'ReadOnly', 'ReadOnlyWithRelationship', 'None', undefined] as const

// Expected rights match the policies by position. Only the third, ReadOnlyWithRelationship,
// changes with the flag, and only for a worker; an undefined policy counts as 'Full'.
test.each([
  ['Worker', true, ['edit', 'read', 'read', 'hidden', 'edit']],
  ['Worker', false, ['edit', 'read', 'edit', 'hidden', 'edit']],
  ['Client', true, ['edit', 'edit', 'edit', 'edit', 'edit']],
  ['Staff', true, ['edit', 'edit', 'edit', 'edit', 'edit']],
] as const)(
  'what a %s may do, also inside groups',
  (userType, hideAttributesOnlyWithRelationship, expected) => {
    const attributes = [group('g', ...policies.map((policyWorker) => attribute('a', { policyWorker })))]
    const [applied] = applyAttributePolicies({ attributes, userType, hideAttributesOnlyWithRelationship })
    // If the group did not come back, the empty list fails the comparison below instead of
    // throwing here.
    const entries = applied && 'attributes' in applied ? applied.attributes : []
    const rights = entries.map((entry) => {
      if (!('isHidden' in entry)) return 'group'
      // Hidden is asked first, so an entry that is both hidden and read-only counts as hidden.
      return entry.isHidden ? 'hidden' : entry.isReadOnly ? 'read' : 'edit'
    })
    expect(rights).toEqual(expected)
  },
)

test('a group that was just added may have no list of attributes yet', () => {
  const attributes: AttributeEntry[] = [{ type: 'group', name: 'new', label: { nl: 'Nieuw' } }]
  expect(flattenAttributes(applyAttributePolicies({ attributes, userType: 'Worker' }))).toEqual([])
})

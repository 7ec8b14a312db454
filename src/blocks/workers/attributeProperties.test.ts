// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { UserType } from '@/core/auth/user'
import { compact } from '@/core/util/lists'
import { createTestStore } from '@/domain/store/testStore'
import { useAttributeProperties } from './useAttributeProperties'

const attribute = (name: string, policies: object = {}) => ({
  ...{ type: 'text', name, label: { nl: name } },
  ...policies,
})

/**
 * `custom_dutch` lies two groups deep, in `group_b` within `group_a`. It has to end up under
 * `group_a`, since only the outermost group becomes a section.
 */
const attributeConfigurations = [
  {
    id: 1,
    model: 'Worker',
    model_attributes: [
      attribute('custom_size'),
      attribute('custom_empty'),
      attribute('custom_secret', { policyWorker: 'None' }),
      {
        ...{ type: 'group', name: 'group_a', label: { nl: 'Achtergrond' } },
        attributes: [
          { type: 'group', name: 'group_b', label: { nl: 'Talen' }, attributes: [attribute('custom_dutch')] },
          attribute('custom_related', { policyWorker: 'ReadOnlyWithRelationship' }),
        ],
      },
    ],
  },
]

/**
 * The null leaves `custom_empty` out for both types of user, though no policy hides it.
 */
const model = {
  custom_size: 'L',
  custom_empty: null,
  custom_secret: 'x',
  custom_dutch: 'B2',
  custom_related: 'y',
}

// Both policies here are for workers, so staff see the secret and the related attribute even
// though attributes that need a relationship are hidden in both rows.
test.each<[UserType, string[], string[]]>([
  ['Staff', ['name', 'custom_size', 'custom_secret'], ['custom_dutch', 'custom_related']],
  ['Worker', ['name', 'custom_size'], ['custom_dutch']],
])('the own attributes that a %s may see join the groups', (type, ungrouped, grouped) => {
  const { wrapper } = createTestStore({ attributeConfigurations }, { type })
  // "company" comes first and has no items. So the test shows that ungrouped attributes go to the
  // group with the key "default" and not to the first one, and that a group without items comes
  // back with an empty list.
  const base = [{ key: 'company' }, { key: 'default', items: [{ key: 'name' }] }]
  const { result } = renderHook(
    () =>
      useAttributeProperties({ modelType: 'Worker', model, base, hideAttributesOnlyWithRelationship: true }),
    { wrapper },
  )
  const keys = result.current.map(({ key, items }) => [key, items && compact(items).map((item) => item.key)])
  expect(keys).toEqual([
    ['company', []],
    ['default', ungrouped],
    ['group_a', grouped],
  ])
  // The hook must fill copies. If it pushed into the caller's own items, they would grow with each
  // render.
  expect(base[1]?.items).toHaveLength(1)
})

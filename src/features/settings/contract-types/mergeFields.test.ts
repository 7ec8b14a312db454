// biome-ignore-all lint/suspicious/noTemplateCurlyInString: merge fields look like this
import { uniq } from 'es-toolkit'
import { expect, test } from 'vitest'
import type { AttributeConfiguration, AttributeDefinition } from '@/domain/records/attributes'
import { findTags, listMergeFields } from './mergeFields'

const attribute: AttributeDefinition = {
  ...{ type: 'text', name: 'custom_kenmerk', label: { nl: '' } },
  ...{ policyWorker: 'None', policyClient: 'None' },
}

/**
 * Gives the same attribute name a label, but on Job: the fallback for a contract field's label
 * looks by name through the configurations of all models.
 */
const configurations: AttributeConfiguration[] = [
  { id: 1, model: 'Job', model_attributes: [{ ...attribute, label: { nl: 'Kenmerk' } }] },
]

/**
 * The source is spread last, so a case can replace these defaults.
 */
const list = (source: Partial<Parameters<typeof listMergeFields>[0]>) =>
  listMergeFields({ configurations, translate: (label) => label?.nl, ...source })

// The tenant has no related model, which leaves the contract alone. The second case names the
// client first and still gets the worker first, as the order follows the list of models. In the
// third, the location flag adds Location with its address, and the role flag that is false adds
// nothing.
test.each<[source: Parameters<typeof list>[0], groups: string[]]>([
  [{ parties: ['Tenant'] }, ['Contract']],
  [
    { parties: ['Client', 'Worker'] },
    ['Contract', 'Worker', 'Worker.user', 'Worker.address', 'Client', 'Client.officeAddress'],
  ],
  [
    { parties: ['Client'], settings: { is_location_specific: true, is_role_specific: false } },
    ['Contract', 'Client', 'Client.officeAddress', 'Location', 'Location.address'],
  ],
])('%j has merge fields of %j', (source, groups) => {
  // Drops the field's own name from the path, so that only the model and its relation remain.
  const found = list(source).map(({ model, path }) => [model, ...path.slice(0, -1)].join('.'))
  // Removing duplicates keeps the first of each, so this checks the order of the groups too.
  expect(uniq(found)).toEqual(groups)
})

test('a template may use all that tells of someone, and nothing that is only for the platform', () => {
  // The attribute sits inside a group here, to show that nested attributes become fields of the
  // contract themselves.
  const fields = list({
    parties: ['Client', 'Worker'],
    attributes: [{ type: 'group', name: 'group_a', label: { nl: 'Groep' }, attributes: [attribute] }],
  })
  const tags = fields.map(({ tag }) => tag)
  expect(tags).toEqual(
    expect.arrayContaining([
      '${contract.valid_from}',
      '${worker.user.first_name}',
      '${client.officeAddress.city}',
    ]),
  )
  expect(fields.find(({ tag }) => tag === '${contract.custom_kenmerk}')?.label).toBe('Kenmerk')
  // Looks for leftovers in the finished tags: names that end in id, ids or at, names that start
  // with is_, and some fields named in full.
  expect(
    tags.filter((tag) => /[._](id|ids|at)\}|\.is_|pin_code|fcm_tokens|signing_status|next_booked/.test(tag)),
  ).toEqual([])
})

test('tags are found as often as they stand in a text', () => {
  // A dollar sign without braces and braces without a dollar sign do not count. The last two tags
  // touch each other and still come out apart, because a match ends at the first closing brace.
  expect(findTags('${a.b}, $c, {d} en ${a.b}${e}')).toEqual(['${a.b}', '${a.b}', '${e}'])
})

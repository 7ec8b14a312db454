/*
 * Checks the schema as a whole, the columns that a report gets from it, and the conversion of
 * percentages to texts and back. The expected numbers are totals over the schema, so they have to
 * move along with it.
 */
import { expect, test, vi } from 'vitest'
import type { AttributeConfiguration } from '@/domain/records/attributes'
import { percentageListTransform } from './percentageList'
import { attributeTypeToColumnType, getReportColumns } from './reportColumns'
import { reportModelSchema } from './schema'

const models = Object.values(reportModelSchema).flatMap((model) => model ?? [])

test('the schema holds all that the server can report, and every join leads to a model of it', () => {
  expect(models).toHaveLength(28)
  expect(models.flatMap(({ columns }) => columns)).toHaveLength(333)
  const joins = models.flatMap((model) => model.joins)
  // The schema leaves out a join whose target is no model, so a mistyped target shows up as a
  // lower count here.
  expect(joins).toHaveLength(78)
  expect(joins.filter(({ model }) => !reportModelSchema[model])).toEqual([])
  expect(reportModelSchema.Job?.columns[1]).toEqual({
    name: 'title',
    label: 'Titel',
    type: 'TranslationValue',
    isAlias: false,
  })
  expect(reportModelSchema.User?.columns.map(({ name }) => name)).toContain('pin_code')
})

/**
 * The attributes sit in a group to show that groups are flattened, and the second has no Dutch
 * label, so its name has to serve.
 */
const configurations: AttributeConfiguration[] = [
  {
    id: 1,
    model: 'Location',
    model_attributes: [
      {
        type: 'group',
        name: 'group_1',
        label: { nl: 'Bereikbaarheid' },
        attributes: [
          { type: 'enumMultiple', name: 'custom_ov', label: { nl: 'Openbaar vervoer' } },
          { type: 'boolean', name: 'custom_parking', label: { en: 'Parking' } },
        ],
      },
    ],
  },
]

test('joined columns follow the model own columns by path, without the secrets of users', () => {
  const paths = ['worker', 'worker.user', 'location', 'unknown.user']
  const columns = getReportColumns('Shift', paths, configurations)
  const names = columns.map(({ name }) => name)
  const countUnder = (prefix: RegExp) => names.filter((name) => prefix.test(name)).length
  // Aliases count here, unlike for filters: Shift has 25 columns and 13 aliases. User has 19 and
  // 3, less the two secret ones, and Location has 9 of its own and the 2 custom ones.
  expect([/^\w+$/, /^worker\.\w+$/, /^worker\.user\.\w+$/, /^location\.\w+$/].map(countUnder)).toEqual([
    38, 21, 20, 11,
  ])
  expect(names.filter((name) => /pin_code$|fcm_tokens/.test(name))).toEqual([])
  expect(names.slice(38, 40)).toEqual(['worker.id', 'worker.gender'])
  expect(columns.slice(-2)).toEqual([
    { name: 'location.custom_ov', label: 'Openbaar vervoer', type: 'JSON', isAlias: false },
    { name: 'location.custom_parking', label: 'custom_parking', type: 'Boolean', isAlias: false },
  ])
  // a path counts without the steps before it
  expect(getReportColumns('Shift', ['worker.user'])).toHaveLength(38 + 21 + 20)
})

test('an attribute type without a column type is reported as text', () => {
  // Results are remembered by type, so the warning reaches this spy only if nothing above has
  // asked for 'time' yet.
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  expect([attributeTypeToColumnType('currency'), attributeTypeToColumnType('time')]).toEqual([
    'Number',
    'String',
  ])
  expect(warn.mock.calls).toEqual([['Unknown AttributeType: time']])
  warn.mockRestore()
})

test('percentages are edited as texts', () => {
  expect(percentageListTransform.cast([12.5, 100, 0.12345])).toEqual(['12,5%', '100%', '0,123%'])
  // A zero is kept, while a number that isn't a text, like the 7, is dropped along with null and
  // 'tien'.
  expect(percentageListTransform.uncast(['12,5%', ' 8.25', '0', 'tien', 7, null])).toEqual([12.5, 8.25, 0])
})

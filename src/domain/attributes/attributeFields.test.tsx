// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import { AttributeType } from '@/core/enums/attributes'
import type { AttributeDefinition, AttributeEntry } from '@/domain/records/attributes'
import { TestForm } from '@/domain/store/testForm'
import { createTestStore } from '@/domain/store/testStore'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { AttributeField } from './AttributeFields'
import { AttributeSection } from './AttributeSection'
import { AttributeValue } from './AttributeValue'
import { chooseAttributes } from './definitions'
import { InlineAttributeFields } from './InlineAttributeFields'
import { PropertyGroups } from './PropertyGroups'
import { applyAttributePolicies } from './policies'
import { attributeValueSchema, buildAttributesSchema } from './schema'
import { useAttributePropertyList } from './useAttributePropertyList'

const attribute = (name: string, rest: Partial<AttributeDefinition> = {}): AttributeDefinition => ({
  type: 'text',
  name,
  label: { nl: name },
  ...rest,
})
const group = (name: string, ...attributes: AttributeEntry[]): AttributeEntry => ({
  type: 'group',
  name,
  label: { nl: name },
  attributes,
})

const attributes: AttributeEntry[] = [
  attribute('open'),
  attribute('secret', { policyWorker: 'None' }),
  group('private', attribute('hidden', { policyWorker: 'None' })),
  group(
    'shared',
    attribute('fixed', { policyWorker: 'ReadOnly' }),
    attribute('related', { policyWorker: 'ReadOnlyWithRelationship' }),
  ),
]
const values = { open: 'a', secret: 'b', hidden: 'c', fixed: 'd', related: 'e' }

type UserKind = 'Worker' | 'Staff'

const attributeConfigurations = [{ id: 1, model: 'Worker', model_attributes: attributes }]

function show(content: ReactNode, type: UserKind, data: object = values) {
  const onData = vi.fn()
  const { wrapper: Store } = createTestStore({ attributeConfigurations }, { type })
  renderInTheme(
    <Store>
      <TestForm data={data} onData={onData}>
        {content}
      </TestForm>
    </Store>,
  )
  return () => onData.mock.lastCall?.[0]
}

const listInputs = () => screen.getAllByRole<HTMLInputElement>('textbox').map(({ value }) => value)
const listTitles = () => screen.getAllByRole('heading').map(({ textContent }) => textContent)

test.each<[UserKind, string[], number, string[]]>([
  ['Worker', ['a'], 2, ['Extra', 'shared']],
  ['Staff', ['a', 'b', 'c', 'd', 'e'], 0, ['Extra', 'private', 'shared']],
])('what a %s may fill in', (type, inputs, locked, titles) => {
  show(<AttributeSection title="Extra" model="Worker" />, type)
  expect(listInputs()).toEqual(inputs)
  expect(listTitles()).toEqual(titles)
  expect(screen.queryAllByRole('button', { name: '[tooltip]' })).toHaveLength(locked)
})

const selection = [
  { name: 'hidden', isRequired: true },
  { name: 'gone' },
  { name: 'open', isRequired: false },
]

test('a selection asks for its attributes in its own order, whatever the policies say', async () => {
  const read = show(<AttributeSection name="extra" model="Worker" selection={selection} />, 'Worker', {})
  const [first, second] = screen.getAllByRole('textbox')
  expect([first, second]).toEqual([screen.getByLabelText('hidden'), screen.getByLabelText('open')])
  expect(screen.getAllByText('[optional]')).toHaveLength(1)
  await userEvent.type(first!, 'x')
  expect(read()).toMatchObject({ extra: { hidden: 'x' } })
})

test('who signs up is not asked for records, and workers only read them in their own details', () => {
  const buddy = attribute('buddy', { type: 'modelId' })
  const asked = [{ name: 'buddy', isRequired: true }]
  expect(chooseAttributes([buddy], asked)).toEqual([])
  expect(buildAttributesSchema({ attributes: [buddy], selection: asked }).safeParse({}).success).toBe(true)
  const isLocked = (userType: UserKind) =>
    applyAttributePolicies({ attributes: [buddy], userType }).some(
      (one) => 'isReadOnly' in one && one.isReadOnly,
    )
  expect([isLocked('Worker'), isLocked('Staff')]).toEqual([true, false])
})

test.each<[type: AttributeDefinition['type'], stored: unknown, shown: string]>([
  ['time', ['Nederlands'], ''],
  ['time', '07:30', '07:30'],
  ['number', 'XL', ''],
  ['number', 4, '4'],
])('an attribute that is a %s by now, of %j, shows "%s"', (type, stored, shown) => {
  show(<AttributeField attribute={attribute('open', { type })} />, 'Staff', { open: stored })
  expect(listInputs()).toEqual([shown])
})

test.each([
  ['time', '07:30'],
  ['date', '2026-01-02'],
] as const)('a %s that is emptied is gone', async (type, stored) => {
  const read = show(<AttributeField attribute={attribute('open', { type })} />, 'Staff', { open: stored })
  await userEvent.clear(screen.getByLabelText('open'))
  await userEvent.tab()
  expect(read()).toEqual({ open: null })
})

test('a text that is too long stays whole: cut off, a wrong number would look right', async () => {
  const read = show(<AttributeField attribute={attribute('open', { maxLength: 3 })} />, 'Staff', {})
  await userEvent.click(screen.getByRole('textbox'))
  await userEvent.paste('12345')
  expect(read()).toEqual({ open: '12345' })
})

test('inline fields', () => {
  show(<InlineAttributeFields model="Worker" selection={selection} />, 'Worker')
  expect(listInputs()).toEqual(['c', 'a'])
})

function Facts({ relatedOnly }: { relatedOnly: boolean }) {
  const properties = useAttributePropertyList({
    model: { ...values, empty: '' },
    modelType: 'Worker',
    hideAttributesOnlyWithRelationship: relatedOnly,
  })
  return (
    <section aria-label="facts">
      <PropertyGroups properties={properties} />
    </section>
  )
}

test.each<[UserKind, boolean, string]>([
  ['Worker', true, 'open:a shared fixed:d'],
  ['Worker', false, 'open:a shared fixed:d related:e'],
  ['Staff', true, 'open:a secret:b private hidden:c shared fixed:d related:e'],
])('what a %s reads of a record (without a relationship: %s)', (type, relatedOnly, facts) => {
  show(<Facts relatedOnly={relatedOnly} />, type)
  expect(screen.getByRole('region', { name: 'facts' }).textContent).toBe(facts.replace(/[ :]/g, ''))
})

test.each<[Partial<AttributeDefinition>, unknown, string]>([
  [{ type: 'modelId' }, 4, 'Anna Bos'],
  [{ type: 'modelIdMultiple' }, [5, 4, 99], 'Zoë Vos, Anna Bos, #99'],
  [{ type: 'modelIdMultiple', resource: 'roles' }, [4], 'Kok'],
  [{ type: 'modelIdMultiple', resource: 'clients' }, [4], '#4'],
  [{ type: 'date' }, '2026-03-04', '4 maart 2026'],
  [{ type: 'number', unit: 'km' }, 12.5, '12,5 km'],
  [{ type: 'enum', options: [{ nl: 'Klein', en: 'Small', value: 'S' }] }, 'S', 'Klein'],
  // stored by who read it in English
  [{ type: 'enumMultiple', options: [{ nl: 'Klein', en: 'Small', value: 'S' }] }, ['Small', 'XL'], 'KleinXL'],
])('%j shows what its values are called', (definition, value, expected) => {
  const { wrapper: Store } = createTestStore({
    users: [
      { id: 1, first_name: 'Anna', last_name: 'Bos' },
      { id: 2, first_name: 'Zoë', last_name: 'Vos' },
    ],
    workers: [
      { id: 4, user_id: 1 },
      { id: 5, user_id: 2 },
    ],
    // which only staff read
    roles: [{ id: 4, title: { nl: 'Kok' }, internal_title: 'Kok (nieuw)' }],
  })
  const { container } = renderInTheme(
    <Store>
      <AttributeValue attribute={attribute('a', definition)} value={value} />
    </Store>,
  )
  expect(container.textContent).toBe(expected)
})

test.each<[Partial<AttributeDefinition>, unknown[], unknown[]]>([
  [{ type: 'text', maxLength: 3 }, ['abc'], ['', 'abcd', 1]],
  [{ type: 'enum' }, ['Rood'], ['']],
  [{ type: 'number', minValue: 0, maxValue: 5 }, [-1, 5], [6, '5']],
  [{ type: 'number', minValue: 1 }, [1], [0]],
  [{ type: 'url' }, ['https://vlot.example'], ['http://vlot.example', '']],
  [{ type: 'phoneNumber' }, ['+31612345678', '0612345678'], ['+316', '']],
  [{ type: 'date' }, ['2026-03-04'], ['4 maart', '']],
  [{ type: 'boolean' }, [true, 0], ['ja']],
  [{ type: 'modelId' }, [4], ['4', null]],
  [{ type: 'modelIdMultiple' }, [[4, 5]], [[], 4]],
  [{ type: 'enumMultiple' }, [['a']], [[], 'a']],
])('the rule for %j', (definition, right, wrong) => {
  const schema = attributeValueSchema(attribute('a', definition), true)
  const accepts = (value: unknown) => schema.safeParse(value).success
  expect(right.map(accepts)).toEqual(right.map(() => true))
  expect(wrong.map(accepts)).toEqual(wrong.map(() => false))
})

test('a form checks what it asks for; what may be left out may be empty', () => {
  const accepts = (value: object, ...selected: { name: string; isRequired?: boolean }[]) =>
    buildAttributesSchema({
      attributes: [attribute('a', { type: 'url' }), group('g', attribute('b', { type: 'boolean' }))],
      selection: selected.length ? selected : null,
    }).safeParse(value).success
  expect([{}, { a: null }, { a: '' }, { a: 'x' }].map((value) => accepts(value))).toEqual([
    true,
    true,
    true,
    false,
  ])
  expect(accepts({}, { name: 'a', isRequired: true })).toBe(false)
  expect(accepts({ a: 'x' }, { name: 'b', isRequired: true })).toBe(true)
})

test.each(AttributeType.keys.filter((type) => type !== 'group'))(
  'a %s that was emptied while it had another type keeps nobody from saving',
  (type) => {
    const schema = buildAttributesSchema({ attributes: [attribute('a', { type })] })
    expect(['', []].map((a) => schema.safeParse({ a }).success)).toEqual([true, true])
  },
)

test.each(['enum', 'enumMultiple'] as const)('an %s without choices is asked of nobody', (type) => {
  const accepts = (options?: string[]) =>
    buildAttributesSchema({ attributes: [attribute('a', { type, options, isRequired: true })] }).safeParse({})
      .success
  expect([accepts(), accepts([]), accepts(['M'])]).toEqual([true, true, false])
})

test('a choice from before there could be several is one of them', () => {
  const schema = buildAttributesSchema({ attributes: [attribute('a', { type: 'enumMultiple' })] })
  expect(schema.parse({ a: 'M' })).toEqual({ a: ['M'] })
  expect(schema.parse({ a: '2' })).toEqual({ a: ['2'] })
})

test('a choice is added to those that were stored as one text', async () => {
  const shirts = attribute('open', { type: 'enumMultiple', options: ['S', 'M', 'L'] })
  const stored = { open: '["S","M"]' }
  const read = show(<AttributeField attribute={shirts} />, 'Staff', stored)
  await userEvent.type(screen.getByRole('combobox'), 'L{Enter}')
  expect(read()).toEqual({ open: ['S', 'M', 'L'] })
  expect(buildAttributesSchema({ attributes: [shirts] }).safeParse(stored).success).toBe(true)
})

test('a number that was typed before its field became one for phones leaves the form standing', async () => {
  show(<AttributeField attribute={attribute('open', { type: 'phoneNumber' })} />, 'Staff', {
    open: 612345678,
  })
  expect(await screen.findByRole('combobox')).toBeTruthy()
  expect(listInputs()).toEqual([''])
})

test.each(['number', 'currency'] as const)(
  'a %s that was stored as a text keeps nobody from saving',
  (type) => {
    const shown = attribute('open', { type, minValue: 5 })
    show(<AttributeField attribute={shown} />, 'Staff', { open: '7.50' })
    expect(listInputs()).toEqual([expect.stringMatching(/^7,50?$/)])
    const accepts = (open: string) =>
      buildAttributesSchema({ attributes: [shown] }).safeParse({ open }).success
    expect(['7.50', '4', 'XL'].map(accepts)).toEqual([true, false, false])
  },
)

test.each([
  ['text', true],
  ['enum', true],
  // their inputs show no number
  ['phoneNumber', false],
  ['date', false],
  ['time', false],
] as const)('a %s that was stored as a number keeps nobody from saving', (type, isFilledIn) => {
  const accepts = (isRequired: boolean) =>
    buildAttributesSchema({
      attributes: [attribute('a', { type, isRequired, options: ['42'] })],
    }).safeParse({ a: 42 }).success
  expect([accepts(false), accepts(true)]).toEqual([true, isFilledIn])
})

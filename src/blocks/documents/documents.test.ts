/*
 * Tests the parts of the document lists that work without rendering: the facts told about a
 * document, the selection by owner and state, and the filter sent to the server for documents
 * about to end. One worker's document serves as the base, and cases vary it by spreading changes
 * over it.
 */
import { expect, test } from 'vitest'
import type { UserType } from '@/core/auth/user'
import type { I18nApi } from '@/core/i18n/useI18n'
import type { Document } from '@/domain/records/documents'
import { describeDocument } from './documentMeta'
import { buildExpiryFilter } from './expiring/useExpiringDocuments'
import { selectDocuments } from './useModelDocuments'

/**
 * Its own fields cover different reasons to be left out: custom_school is the title,
 * custom_TIGRIS_id is excluded by name, custom_level is closed to workers and custom_left has no
 * value.
 */
const document: Document = {
  id: 1,
  model_type: 'App\\Models\\Worker',
  model_id: 5,
  document_type_id: 1,
  files: [],
  valid_until: '2020-01-01',
  custom_school: 'ROC',
  custom_TIGRIS_id: 'x',
  custom_level: 4,
  custom_left: null,
  type: {
    id: 1,
    title: { nl: 'Diploma' },
    model_type: 'Worker',
    visible_to_relations: false,
    model_attributes: [
      { type: 'number', name: 'custom_level', label: { nl: 'Niveau' }, policyWorker: 'None' },
    ],
    settings: {
      titleAttribute: 'custom_school',
      requiresStaffVerification: true,
      workerCanCreate: true,
      dateValidationType: 'Now',
    },
  },
}

/**
 * Returns keys as they are, so expectations do not hang on translations; only tt reads a real
 * text, the Dutch one.
 */
const texts = {
  t: (key: string) => key,
  attr: (key: string) => key,
  word: (key: string) => key,
  tt: (value?: { nl?: string }) => value?.nl ?? '',
} as unknown as I18nApi

test('a document tells its validity, and in detail also its own fields and verification', () => {
  const describe = (one: Document, detailed: boolean, userType: UserType = 'Staff') =>
    describeDocument(one, texts, { locale: 'nl', detailed, userType }).map(({ label, color }) => [
      label,
      color,
    ])
  // The end in 2020 has passed, hence danger. The missing verification stays untold without
  // detail.
  expect(describe(document, false)).toEqual([['valid_until 1 januari 2020', 'danger']])
  // Without an end date that fact disappears. The extra field has no attribute, so it goes by its
  // bare name and its object is written as JSON.
  expect(describe({ ...document, valid_until: null, custom_extra: { a: 1 } }, true)).toEqual([
    ['Niveau: 4', 'muted'],
    ['extra: {"a":1}', 'muted'],
    ['requires-verification', 'danger'],
  ])
  // one field is hidden from workers, and of a deleted one nobody knows whether it was
  expect(describe({ ...document, valid_until: null, custom_extra: 'x' }, true, 'Worker')).toEqual([
    ['requires-verification', 'danger'],
  ])
})

test('the own fields of a document read as people write them', () => {
  // Each key is used three times below: as attribute type, as label and, after custom_, as field
  // name.
  const values = {
    boolean: true,
    number: 1234.5,
    currency: 12.5,
    date: '1998-06-01',
    phoneNumber: '+31612345678',
    enumMultiple: '["B","C"]',
  }
  // The new attributes replace those of the base document, while its settings remain. For
  // enumMultiple the stored value is JSON text, and the options come in two forms: B with a title
  // of its own and C as plain text.
  const filled: Document = {
    ...document,
    valid_until: null,
    type: {
      ...document.type!,
      model_attributes: Object.keys(values).map((type) => ({
        ...{ type: type as keyof typeof values, name: `custom_${type}`, label: { nl: type } },
        ...(type === 'enumMultiple' && { options: [{ nl: 'Auto', value: 'B' }, 'C'] }),
      })),
    },
    ...Object.fromEntries(Object.entries(values).map(([type, value]) => [`custom_${type}`, value])),
  }
  const labels = describeDocument(filled, texts, { locale: 'nl', detailed: true, userType: 'Staff' })
  // Not an exact match, because the base document adds facts of its own, such as its level and the
  // need for verification.
  expect(labels.map(({ label }) => label)).toEqual(
    expect.arrayContaining([
      'boolean: yes',
      'number: 1234,5',
      'currency: € 12,50',
      'date: 1 juni 1998',
      'phoneNumber: 06 - 123 456 78',
      'enumMultiple: Auto, C',
    ]),
  )
})

test('documents are found by owner and state', () => {
  const documents = [
    document,
    { ...document, id: 2, model_id: 6, verified_at: '2026-01-01 10:00:00' },
    { ...document, id: 3, model_type: 'App\\Models\\Client', valid_until: null },
  ]
  const find = (search: Parameters<typeof selectDocuments>[1]) =>
    selectDocuments(documents, search).map(({ id }) => id)
  // Documents 1 and 3 both have owner id 5, but 3 belongs to a client, so the kind has to count as
  // well as the id.
  expect(find({ model: { id: 5, $model: 'Worker' } })).toEqual([1])
  // Documents 1 and 2 are both of workers; 2 drops out because it has been verified.
  expect(find({ modelType: 'Worker', unverified: true })).toEqual([1])
  // Documents 1 and 2 ended in 2020. Document 3 has no end and therefore never expires.
  expect(find({ exceptExpired: true })).toEqual([3])
})

test('documents that are about to end are asked for by owner', () => {
  const days = { expiresAfter: '2026-01-01', expiresBefore: '2026-02-01' }
  // Writes each condition as one line of text. Those without a key are skipped, which also lets
  // TypeScript know that the rest have an operator.
  const ask = (search: Parameters<typeof buildExpiryFilter>[0]) =>
    buildExpiryFilter({ ...days, ...search }).q.flatMap((condition) =>
      'key' in condition
        ? `${condition.key} ${condition.operator} ${condition.value ?? condition.values}`
        : [],
    )
  // Relies on the order in which the filter is built: both dates, the check that there is a date,
  // the types and then the owner.
  const [from, through, isSet, ...others] = ask({ worker: true, documentTypeIds: [1, 2] })
  expect([from, through]).toEqual(['valid_until >= 2026-01-01', 'valid_until <= 2026-02-01'])
  // Only contained, since this condition has no value and its text ends in undefined.
  expect(isSet).toContain('IS NOT NULL')
  expect(others).toEqual(['document_type_id IN 1,2', 'model_type = App\\Models\\Worker'])
  // The first three conditions are about dates. No types are given, so the owner follows at once:
  // first its kind, then its id.
  expect(ask({ location: { id: 7 } }).slice(3)).toEqual([
    'model_type = App\\Models\\Location',
    'model_id = 7',
  ])
})

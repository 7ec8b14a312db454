/*
 * Checks how the settings and attributes of a document type decide which form values are accepted
 * and which are sent. Small types are built for each case, validated through the same schema
 * validator that the forms use, and the errors are compared by path.
 */
import { expect, test } from 'vitest'
import type { UserType } from '@/core/auth/user'
import type { DocumentType, DocumentTypeSettings } from '@/domain/records/documents'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { getDocumentSchema, pickDocumentValues } from './documentSchema'

/**
 * The later settings win, so a case names only what it changes. Without any, the type asks for
 * exactly one file and no dates.
 */
const typeWith = (
  settings: Partial<DocumentTypeSettings>,
  model_attributes: DocumentType['model_attributes'] = [],
): DocumentType => ({
  ...{ id: 1, title: { nl: 'Diploma' }, model_type: 'Worker', visible_to_relations: false },
  model_attributes,
  settings: { workerCanCreate: true, dateValidationType: 'Now', ...settings },
})

/**
 * Gives the first message for each path, or an empty object when all is well. The values are
 * checked as if they were the first item of docs, hence the docs.0 in the expected paths.
 */
const check = (type: DocumentType, values: object, userType?: UserType) => {
  const result = validateSchema(values, getDocumentSchema(type, userType), 'docs.0')
  return result.success
    ? {}
    : Object.fromEntries(Object.entries(result.errors).map(([path, [error]]) => [path, error?.message]))
}

// Each row holds a description, the settings, the values and the expected errors. A count of 0
// lifts the limit, where leaving it out means 1. In the last row the start is later than the end,
// yet there is no error: zod strips keys that the schema lacks, so valid_from is gone before the
// dates are compared.
test.each<[string, Partial<DocumentTypeSettings>, object, object]>([
  ['no file', {}, {}, { 'docs.0.file_ids': '@min_files' }],
  ['one file', {}, { file_ids: [1] }, {}],
  ['two files', {}, { file_ids: [1, 2] }, { 'docs.0.file_ids': '@max_files' }],
  [
    'too few',
    { minNumberOfFiles: 2, maxNumberOfFiles: 3 },
    { file_ids: [1] },
    { 'docs.0.file_ids': '@min_files' },
  ],
  ['as many as one likes', { minNumberOfFiles: 0, maxNumberOfFiles: 0 }, { file_ids: [1, 2, 3] }, {}],
  ['none where none is needed', { minNumberOfFiles: 0 }, {}, {}],
  ['nothing to ask', { noFiles: true }, {}, {}],
  [
    'an emptied date',
    { noFiles: true, hasValidUntil: true },
    { valid_until: null },
    { 'docs.0.valid_until': '@invalid_type.date.undefined' },
  ],
  [
    'an end before its start',
    { noFiles: true, hasValidFrom: true, hasValidUntil: true },
    { valid_from: '2026-02-01', valid_until: '2026-01-31' },
    { 'docs.0.valid_until': '@ends_before_start' },
  ],
  [
    'a start that its type no longer asks for',
    { noFiles: true, hasValidUntil: true },
    { valid_from: '2026-02-01', valid_until: '2026-01-31' },
    {},
  ],
])('a document with %s is checked by the settings of its type', (_what, settings, values, errors) => {
  expect(check(typeWith(settings), values)).toEqual(errors)
})

// The required attribute sits in a group, so this also covers that groups are opened up.
test('an attribute that someone does not get to see never keeps a document from being sent', () => {
  const type = typeWith({ noFiles: true }, [
    {
      ...{ type: 'group', name: 'group_1', label: { nl: 'School' } },
      attributes: [
        {
          type: 'text',
          name: 'custom_level',
          label: { nl: 'Niveau' },
          isRequired: true,
          policyWorker: 'None',
        },
      ],
    },
  ])
  // a form in which no attribute shows holds nothing for them
  for (const values of [{ custom_attributes: {} }, {}]) {
    // The path has no group_1 in it, as values are stored by attribute name alone. Only paths are
    // compared, which leaves the message free to change.
    expect(Object.keys(check(type, values, 'Staff'))).toEqual(['docs.0.custom_attributes.custom_level'])
    expect(check(type, values, 'Worker')).toEqual({})
  }
})

test('only what the chosen type asks for is sent', () => {
  // Asks for a start but for no end and no verification by staff.
  const type = typeWith({ hasValidFrom: true }, [
    { type: 'text', name: 'custom_level', label: { nl: 'Niveau' } },
  ])
  // The end date and custom_number are what an earlier chosen type could have left in the form.
  const filledIn = {
    ...{ file_ids: [1], valid_from: '2026-01-01', valid_until: '2027-01-01', is_verified: true },
    custom_attributes: { custom_level: '3', custom_number: 'X1' },
  }
  // The verification mark is not dropped but turned to false, because the type does not require
  // one.
  expect(pickDocumentValues(filledIn, type)).toEqual({
    ...{ file_ids: [1], valid_from: '2026-01-01', is_verified: false },
    custom_attributes: { custom_level: '3' },
  })
})

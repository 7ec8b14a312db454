/*
 * Checks the rules for documents as plain functions, without rendering or a store: title and icon,
 * expiry, who may upload what, and small tests of names and records. Two builders give a type and
 * a document with defaults, over which a test lays only what it is about.
 */
import { expect, test, vi } from 'vitest'
import type { UserType } from '@/core/auth/user'
import type { I18nApi } from '@/core/i18n/useI18n'
import type { Document, DocumentType, DocumentTypeSettings } from '@/domain/records/documents'
import { getModelTypeFromClass, toModelClass } from './modelClass'
import {
  documentIcon,
  documentTitle,
  isDocumentExpired,
  isWordFile,
  requiresStaffVerification,
  selectCreatableDocumentTypes,
} from './rules'

/**
 * Settings are merged with the defaults, but fields come last: settings passed among the fields
 * would replace the merged ones as a whole.
 */
const typeWith = (
  settings: Partial<DocumentTypeSettings>,
  fields: Partial<DocumentType> = {},
): DocumentType => ({
  id: 1,
  title: { nl: 'Diploma' },
  model_type: 'Worker',
  visible_to_relations: false,
  settings: { workerCanCreate: false, dateValidationType: 'Now', ...settings },
  ...fields,
})

/**
 * An undefined type stands for a deleted one; the document keeps its document_type_id.
 */
const documentOf = (type: DocumentType | undefined, fields: Partial<Document> = {}): Document => ({
  id: 1,
  model_type: 'App\\Models\\Worker',
  model_id: 5,
  document_type_id: 1,
  files: [{ id: 1, name: 'scan.PDF', mime_type: 'application/pdf' }],
  type,
  ...fields,
})

test('a document is titled and drawn by its type', () => {
  // Only tt exists, which the cast hides from the type check; a title that called word would
  // throw.
  const texts = { tt: (title?: { nl?: string }) => title?.nl ?? '' } as unknown as I18nApi
  const titleOf = (document: Document, userType: UserType = 'Staff') =>
    documentTitle(document, texts, { locale: 'nl', userType })
  // Names a field but defines none, so whether its value is shown depends on the kind of user
  // alone.
  const type = typeWith({ titleAttribute: 'custom_school' }, { category: 'Education' })
  expect(titleOf(documentOf(type, { custom_school: 'ROC' }))).toBe('Diploma: ROC')
  // a deleted field no longer tells from whom it was hidden
  expect(titleOf(documentOf(type, { custom_school: 'ROC' }), 'Worker')).toBe('Diploma')
  expect(titleOf(documentOf(type))).toBe('Diploma')
  expect(titleOf(documentOf(undefined))).toBe('#1')
  const options = [{ nl: 'Hogeschool', value: 'HBO' }]
  const model_attributes = [
    { type: 'enum', name: 'custom_school', label: { nl: 'School' }, options, policyClient: 'None' } as const,
  ]
  // With a definition the stored 'HBO' is written as the label of its option.
  const withSchool = documentOf({ ...type, model_attributes }, { custom_school: 'HBO' })
  expect(titleOf(withSchool)).toBe('Diploma: Hogeschool')
  // the agency hides the field from clients
  expect(titleOf(withSchool, 'Client')).toBe('Diploma')
  // The icon of the category goes before that of the PDF; without a category the first file
  // decides.
  expect(documentIcon(documentOf(type))).toBe('university')
  expect(documentIcon(documentOf(typeWith({})))).toBe('file-pdf')
  expect(documentIcon(documentOf(undefined, { files: [] }))).toBe('file')
})

test('a document is valid up to and including its last day', () => {
  // half past twelve at night in Amsterdam
  vi.setSystemTime('2026-06-11T22:30:00Z')
  // There it is already 12 June, while UTC still has the 11th; a day taken from UTC would keep the
  // first date valid. Without a date a document doesn't expire.
  const expired = ['2026-06-11', '2026-06-12', null].map((valid_until) => isDocumentExpired({ valid_until }))
  // Comes before the expectation, so that a failure doesn't leave the date set for later tests.
  vi.useRealTimers()
  expect(expired).toEqual([true, false, false])
})

test.each([
  [[3, 7], [7], true],
  [[3, 7], [2], false],
  [true, [], true],
  [false, [7], false],
])(
  'a type for %j can be uploaded by a worker with the roles %j: %s',
  (workerCanCreate, role_ids, expected) => {
    const types = [typeWith({ workerCanCreate })]
    // Number turns true into 1 and false into 0, the expected count for a single type.
    expect(selectCreatableDocumentTypes(types, { role_ids })).toHaveLength(Number(expected))
    expect(selectCreatableDocumentTypes(types, null)).toEqual([])
    const ofClients = typeWith({ workerCanCreate }, { model_type: 'Client' })
    expect(selectCreatableDocumentTypes([ofClients], { role_ids })).toEqual([])
  },
)

test('small tests of files and records', () => {
  // The ending needs its dot and lower case.
  expect(['cv.docx', 'cv.doc', 'CV.DOCX', 'docx'].map((name) => isWordFile({ name }))).toEqual([
    true,
    true,
    false,
    false,
  ])
  expect([toModelClass('Location'), null].map(getModelTypeFromClass)).toEqual(['Location', ''])
  const type = typeWith({ requiresStaffVerification: true })
  expect(requiresStaffVerification({ type })).toBe(true)
  // Once verified, the document no longer waits, though its type still asks for it.
  expect(requiresStaffVerification({ type, verified_at: '2026-01-01 10:00:00' })).toBe(false)
})

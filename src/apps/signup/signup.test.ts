/*
 * Checks the rules of the signup without rendering anything: which step a state leads to, which
 * steps a flow lists, what the schemas of the steps reject, and what is dropped before data is
 * sent or kept as a draft. Validation cases end in a list of the paths that have an error, so an
 * empty list means that the data passes. The document cases share two kinds and a few helpers,
 * which key a selection and then lay items under those keys in the order asked. The shared
 * constants are spread into new objects and not changed, so the tests don't depend on their order.
 */
import { expect, test } from 'vitest'
import { z } from 'zod/v3'
import type { UserSignupState, UserType } from '@/core/auth/user'
import type { AttributeEntry } from '@/domain/records/attributes'
import type { DocumentType } from '@/domain/records/documents'
import type { SignupFlow, SignupFlowDisplayOptions, SignupFlowDocumentType } from '@/domain/records/settings'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import {
  type DocumentTypeItem,
  keyAskedDocuments,
  prepareDocumentTypes,
  validateDocumentTypes,
} from './documents/documentSelections'
import { leaveOutDraftSecrets } from './draftSecrets'
import { listSignupSteps } from './signupFlow'
import { getSignupStep } from './signupStep'
import { clientBasicsSchema, withoutDroppedFields } from './steps/clientBasics'
import { locationSchema } from './steps/locationSchema'
import {
  showsCompany,
  startsSelfEmployed,
  withoutTypedCompany,
  workerBasicsSchema,
} from './steps/workerBasics'

// Documents are the third step for a worker but the fourth for a client, who passes the location
// first. The verification has a path but no step key.
test.each<[UserSignupState, UserType, string, string | undefined]>([
  ['PendingEmailVerification', 'Worker', '/inschrijven/stap-1/verificatie', undefined],
  ['PendingBasicInformation', 'Client', '/inschrijven/stap-2/gegevens', 'basics'],
  ['PendingLocation', 'Client', '/inschrijven/stap-3/locatie', 'location'],
  ['PendingDocuments', 'Worker', '/inschrijven/stap-3/documenten', 'documents'],
  ['PendingDocuments', 'Client', '/inschrijven/stap-4/documenten', 'documents'],
  ['PendingWelcomeConfirmation', 'Worker', '/inschrijven/compleet/welkom', 'welcome'],
])('%s of a %s leads to %s', (signup_state, type, uri, step) => {
  // toEqual treats a missing key like one that is undefined, so the verification row matches a
  // result without any step.
  expect(getSignupStep({ signup_state, type })).toEqual({ uri, step })
})

/**
 * Asks for kind 1, which is the passport below; the cases spread this and override only what they
 * are about.
 */
const asked: SignupFlowDocumentType = { document_type_id: 1, required: true, allow_multiple: false }

test('the steps follow from who signs up and from any document that the flow lists', () => {
  // The cast is enough because listing the steps reads nothing of a flow but its display options,
  // user type and document types.
  const keysFor = (flow: Pick<SignupFlow, 'user_type' | 'document_types'>) =>
    listSignupSteps({ display_options: {}, ...flow } as SignupFlow).map(({ key }) => key)
  expect(keysFor({ user_type: 'Worker', document_types: {} })).toEqual(['account', 'basics', 'welcome'])
  // The only document listed is for a Worker while a Client signs up. The documents step is there
  // all the same, because the flow is searched under every kind of record and not just under the
  // user's own.
  expect(keysFor({ user_type: 'Client', document_types: { Worker: [asked] } })).toEqual([
    ...['account', 'basics', 'location', 'documents', 'welcome'],
  ])
})

// The columns are the relation that the flow fixes (null leaves it open), the relations of the
// agency, whether the company part shows and whether the worker starts as self-employed. A fixed
// relation wins over the agency's list: SelfEmployed shows the company even where only Salaried is
// offered. With null and both relations it shows too, but the worker starts as an employee.
test.each([
  ['Salaried', ['Salaried', 'SelfEmployed'], false, false],
  ['SelfEmployed', ['Salaried'], true, true],
  [null, ['Salaried', 'SelfEmployed'], true, false],
  [null, ['SelfEmployed'], true, true],
  [null, ['Salaried'], false, false],
  ['Salaried', ['SelfEmployed'], false, false],
] as const)('a flow for %s at an agency with %j', (relation, relations, shows, starts) => {
  expect([showsCompany({ relation, relations }), startsSelfEmployed({ relation, relations })]).toEqual([
    shows,
    starts,
  ])
})

/** The paths at which data breaks the rules. */
const findProblems = (data: unknown, schema: z.ZodTypeAny) => {
  // Errors are keyed by path, so a path counts once, and the wording of a message plays no part in
  // these tests.
  const result = validateSchema(data, schema)
  return result.success ? [] : Object.keys(result.errors)
}

/**
 * Without these two options the same fields may stay empty, as the rows with {} show.
 */
const required = { worker_company_information_required: true, worker_phone_number_required: true }
/**
 * Seven digits pass as a number here, whereas the row with six digits is refused.
 */
const company = {
  company_name: 'Bakkerij',
  chamber_of_commerce_number: '1234567',
  iban: 'NL02ABNA0123456789',
}

// The columns are a description, the display options, whether the worker is self-employed, the
// fields that are filled in, and the paths expected to fail, written relative to the worker.
test.each<[string, SignupFlowDisplayOptions, boolean, object, string[]]>([
  [
    'fields that were emptied again',
    {},
    true,
    { company_name: '', chamber_of_commerce_number: '', iban: '' },
    [],
  ],
  [
    'a number of six digits',
    {},
    true,
    { chamber_of_commerce_number: '123456' },
    ['chamber_of_commerce_number'],
  ],
  ['a blank pasted along', {}, true, { chamber_of_commerce_number: '12345678 ' }, []],
  ['a letter in it', {}, true, { chamber_of_commerce_number: '1234567a' }, ['chamber_of_commerce_number']],
  ['a wrong account', {}, true, { iban: 'NL03ABNA0123456789' }, ['iban']],
  [
    'nothing',
    required,
    true,
    {},
    ['company_name', 'chamber_of_commerce_number', 'iban', 'user.phone_number'],
  ],
  ['all', required, true, { ...company, user: { phone_number: '+31612345678' } }, []],
  ['no company of an employee', required, false, { user: { phone_number: '+31612345678' } }, []],
])('a worker with %s', (_, displayOptions, isSelfEmployed, worker, problems) => {
  const messages = { phoneNumber: 'phone', chamberOfCommerceNumber: 'number' }
  // The details are an empty object schema, so that the problems found come from this step's own
  // rules.
  const schema = workerBasicsSchema({ displayOptions, details: z.object({}), isSelfEmployed, messages })
  // A row without a user gets an empty one; a row that brings its own replaces it as a whole.
  const found = findProblems({ worker: { user: {}, ...worker } }, schema)
  // Both lists are sorted, since the order in which problems are found doesn't matter.
  expect(found.sort()).toEqual(problems.map((path) => `worker.${path}`).sort())
})

test('what an employee had typed of a company is not sent', () => {
  const worker = { gender: 'Female', company_name: 'Noor Zorg', iban: 'NL02ABNA01' }
  // The self-employed worker keeps even an unfinished account number, as this only strips and
  // doesn't validate. The employee loses the company name and the account but keeps the gender.
  const sent = [true, false].map((is_self_employed) => withoutTypedCompany({ ...worker, is_self_employed }))
  expect(sent).toEqual([
    { ...worker, is_self_employed: true },
    { gender: 'Female', is_self_employed: false },
  ])
})

test('a client may empty what is optional, and needs a number only where it is asked for', () => {
  const check = (displayOptions: SignupFlowDisplayOptions) => {
    // These accept anything, a missing value included, so only the rules for the client's own
    // fields can fail.
    const free = { address: z.any(), contactAttributes: z.any(), clientAttributes: z.any() }
    const schema = clientBasicsSchema({ displayOptions, ...free, phoneMessage: 'phone' })
    const data = { name: 'Bakkerij', billing_email: '', client_contact_phone_number: '' }
    return findProblems({ ...data, chamber_of_commerce_number: '' }, schema)
  }
  // Required without being displayed asks for nothing: the client would have no field to fill in.
  // Only both options together make the empty number a problem.
  const isRequired = { require_client_chamber_of_commerce_number: true }
  expect(check(isRequired)).toEqual([])
  expect(check({ ...isRequired, display_client_chamber_of_commerce_number: true })).toEqual([
    'chamber_of_commerce_number',
  ])
})

test('what a client typed before its field was dropped is neither checked nor sent', () => {
  // Both optional values are half typed, so that a field which is kept by mistake would stand out.
  const typed = { name: 'Bakkerij', billing_email: 'karim@', chamber_of_commerce_number: '123' }
  // The email's field is displayed, so its value stays for the schema to judge, however
  // incomplete. The number has no display option here and goes.
  expect(withoutDroppedFields(typed, { display_client_billing_email: true })).toEqual({
    name: 'Bakkerij',
    billing_email: 'karim@',
  })
  expect(withoutDroppedFields(typed, {})).toEqual({ name: 'Bakkerij' })
})

test('another address than that of the office is checked, with its problems at its fields', () => {
  // The street is missing from the data below, which matters only once the office's address isn't
  // used. The problem then sits at address.street and not at the address as a whole.
  const rules = { attributes: z.any(), address: z.object({ street: z.string(), city: z.string() }) }
  const check = (usesOfficeAddress: boolean) =>
    findProblems(
      { name: 'Bakkerij', use_client_office_address: usesOfficeAddress, address: { city: 'Utrecht' } },
      locationSchema({ ...rules, usesOfficeAddress }),
    )
  expect([check(true), check(false)]).toEqual([[], ['address.street']])
})

test('blanks are no name', () => {
  const free = { address: z.any(), contactAttributes: z.any(), clientAttributes: z.any() }
  const schemas = [
    clientBasicsSchema({ displayOptions: {}, ...free, phoneMessage: 'phone' }),
    locationSchema({ attributes: z.any(), address: z.any(), usesOfficeAddress: true }),
  ]
  // Four blanks have a length but count as empty in both schemas, so each adds one 'name' to the
  // list.
  const data = { name: '    ', use_client_office_address: true }
  expect(schemas.flatMap((schema) => findProblems(data, schema))).toEqual(['name', 'name'])
})

/**
 * The smallest number of files that passes is two and the largest three.
 */
const passport = { id: 1, settings: { minNumberOfFiles: 2, maxNumberOfFiles: 3 } } as DocumentType
const promise = { id: 2, settings: { noFiles: true } } as DocumentType
const enough = { file_ids: [1, 2] }

const keyAsked = (selection: SignupFlowDocumentType[]) => keyAskedDocuments(selection, [passport, promise])

/**
 * Items are matched to the asked documents by position, and a position without an item gets
 * undefined. A key such as type_1_1 holds the kind and how many of that kind came before it, not
 * the place in the whole selection.
 */
const place = (selection: SignupFlowDocumentType[], items: (DocumentTypeItem | undefined)[] = []) =>
  Object.fromEntries(keyAsked(selection).map(({ key }, position) => [key, items[position]]))

const checkDocuments = (selection: SignupFlowDocumentType[], items?: DocumentTypeItem[]) => {
  const rules = { findType: (wanted: number) => [passport, promise].find(({ id }) => id === wanted) }
  const result = validateDocumentTypes(
    { document_types: place(selection, items) },
    { document_types: keyAsked(selection) },
    { ...rules, userType: 'Worker' },
  )
  return result.success ? [] : Object.keys(result.errors)
}
const item = (...documents: object[]) => ({ document_type_id: 1, is_enabled: true, documents })

// Paths name the key, then the document within it. Four files in the second document exceed the
// maximum of three, which gives type_1_0.documents.1.file_ids. Where only one document is allowed,
// an empty second one is ignored. An item that is absent fails at its first document if files are
// required.
test.each<[string, SignupFlowDocumentType[], DocumentTypeItem[] | undefined, string[]]>([
  [
    'two of one kind: the second too',
    [asked, asked],
    [item(enough), item({})],
    ['type_1_1.documents.0.file_ids'],
  ],
  [
    'too many files',
    [{ ...asked, allow_multiple: true }],
    [item(enough, { file_ids: [1, 2, 3, 4] })],
    ['type_1_0.documents.1.file_ids'],
  ],
  ['a second one that is no longer asked for', [asked], [item(enough, {})], []],
  ['nothing yet', [asked], undefined, ['type_1_0.documents.0.file_ids']],
  ['a kind that asks for nothing', [{ ...asked, document_type_id: 2 }], undefined, []],
  ['a kind that no longer exists', [{ ...asked, document_type_id: 3 }], undefined, []],
  [
    'an optional one left out again',
    [{ ...asked, required: false }],
    [{ ...item({}), is_enabled: false }],
    [],
  ],
])('documents: %s', (_, selection, items, problems) => {
  expect(checkDocuments(selection, items)).toEqual(problems.map((path) => `document_types.${path}`))
})

test('only documents that were added are sent, each as what it was added for', () => {
  const selection = [asked, { ...asked, document_type_id: 2 }, { ...asked, document_type_id: 3 }]
  // One kind has its files, one was never touched and one was switched off, so only the first
  // should be sent.
  const items = place(selection, [item(enough), undefined, { ...item({}), is_enabled: false }])
  const sent = [{ document_type_id: 1, documents: [enough] }]
  expect(prepareDocumentTypes(keyAsked(selection), items)).toEqual(sent)
  // the agency asks for something else first
  expect(prepareDocumentTypes(keyAsked(selection.toReversed()), items)).toEqual(sent)
  // Without the first kind in the selection, its files have no asked document to belong to.
  expect(prepareDocumentTypes(keyAsked(selection.slice(1)), items)).toEqual([])
  // or deletes the kind
  expect(prepareDocumentTypes(keyAskedDocuments(selection, [promise]), items)).toEqual([])
  // and when it only wants one of a kind any more
  const two = place(selection, [item(enough, {})])
  // The item holds two documents but the kind allows one, so the first is sent and the second
  // dropped.
  expect(prepareDocumentTypes(keyAsked(selection), two)).toEqual(sent)
})

test('numbers of people, their papers and their bank accounts are not kept on the device', () => {
  const label = { nl: 'Vraag' }
  const size = { type: 'enum', name: 'custom_size', label } as const
  const attributes: AttributeEntry[] = [
    { type: 'group', name: 'group_1', label, attributes: [size] },
    { type: 'text', name: 'custom_bsn', label },
  ]
  // The same attributes are used directly in the worker and nested in a document, so both depths
  // are covered.
  const custom_attributes = { custom_bsn: '123456782', custom_size: 'M' }
  const worker = { ...custom_attributes, company_name: 'Bakkerij', address: null }
  const document = { file_ids: [1], valid_until: '2033-01-01' }
  // The null address and the null entry among the documents must survive the walk through the
  // data. The empty VAT number is gone from the result but isn't listed in leftOut, since nothing
  // typed was lost; the paths listed there include the index in each list.
  expect(
    leaveOutDraftSecrets(
      {
        worker: { ...worker, iban: 'NL02ABNA0123456789', vat_registration_number: '' },
        document_types: [{ documents: [{ ...document, custom_attributes }] }, null],
      },
      attributes,
    ),
  ).toEqual({
    data: {
      worker: { custom_size: 'M', company_name: 'Bakkerij', address: null },
      document_types: [{ documents: [{ ...document, custom_attributes: { custom_size: 'M' } }] }, null],
    },
    leftOut: [
      ...['worker.custom_bsn', 'worker.iban'],
      'document_types.0.documents.0.custom_attributes.custom_bsn',
    ],
  })
})

// @vitest-environment jsdom
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { DocumentType } from '@/domain/records/documents'
import type { TestRecords } from '@/domain/store/testStore'
import { DocumentTypeForm } from './DocumentTypeForm'

// jsdom doesn't implement scrollIntoView, so a component that calls it would throw without this.
Element.prototype.scrollIntoView = () => {}

/**
 * Holds the parsed body of each request; when it stays empty after a save, validation stopped the
 * form.
 */
const sent: DocumentType[] = []

beforeEach(() => {
  sent.length = 0
  // The stub suits only requests with a JSON body: without one, JSON.parse would fail on the text
  // undefined.
  vi.stubGlobal('fetch', async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)))
    return new Response('{}')
  })
  setTenantUrlPrefix(1)
})

afterEach(() => {
  // Puts the real fetch back, so that the stub doesn't outlive the test.
  vi.unstubAllGlobals()
  setTenantUrlPrefix(null)
})

/**
 * Valid as it stands: the unset minimum counts as 1 against a maximum of 4. Tests spread it and
 * change what they need.
 */
const type: DocumentType = {
  ...{ id: 3, title: { nl: 'Diploma' }, model_type: 'Worker', category: 'Education' },
  visible_to_relations: false,
  settings: { workerCanCreate: true, dateValidationType: 'Now', maxNumberOfFiles: 4 },
}

/**
 * The index gives the ids: Kok is 5 and Ober is 6, the numbers the first test expects.
 */
const roles = ['Kok', 'Ober'].map((nl, index) => ({ id: index + 5, title: { nl } }))

/**
 * Without documents or signup flows nothing locks the model type; a test passes them to get the
 * lock or the warnings.
 */
const show = (
  documentType: DocumentType,
  documents: TestRecords['documents'] = [],
  signupFlows: TestRecords['signupFlows'] = [],
) =>
  renderForUser(<DocumentTypeForm documentType={documentType} />, {
    roles,
    documents,
    signupFlows,
    tenantSettings: [],
  })

const save = () => userEvent.click(screen.getByRole('button', { name: '[submit]' }))

async function choose(field: string, option: string) {
  await userEvent.click(screen.getByRole('combobox', { name: field }))
  await userEvent.click(await screen.findByRole('option', { name: option }))
}

test('who may add documents is everyone, no one, or who has one of the chosen roles', async () => {
  show(type)
  await choose('[label]', '[roles]')
  await save()
  // what stands there is not what would be saved
  expect(sent).toEqual([])
  // This second combobox is there only since the third option was picked. Each choice adds one id.
  await choose('[roles]', 'Kok')
  await choose('[roles]', 'Ober')
  await save()
  expect(sent.at(-1)?.settings.workerCanCreate).toEqual([5, 6])
  await choose('[label]', '[no]')
  await save()
  expect(sent.at(-1)?.settings.workerCanCreate).toBe(false)
})

test('settings that do not show are kept', async () => {
  // Client hides the worker question and noFiles hides the file inputs; the values of both have to
  // come back in the body.
  show({ ...type, model_type: 'Client', settings: { ...type.settings, noFiles: true } })
  expect(screen.queryByLabelText('[max-number-of-files]')).toBeNull()
  await save()
  expect(sent).toEqual([{ ...type, model_type: 'Client', settings: { ...type.settings, noFiles: true } }])
})

test('a document can have the files that it needs', async () => {
  // A minimum of 5 against the base maximum of 4 breaks the rule of the schema.
  show({ ...type, settings: { ...type.settings, minNumberOfFiles: 5 } })
  await save()
  expect(sent).toEqual([])
  expect(screen.getByLabelText('[max-number-of-files]').getAttribute('aria-invalid')).toBe('true')
})

test('a type without a maximum of files can be changed, and stays without', async () => {
  // 0 is below the default minimum of 1, so this passes only because the schema lets 0 through
  // before it compares.
  show({ ...type, settings: { ...type.settings, maxNumberOfFiles: 0 } })
  await save()
  expect(sent[0]?.settings.maxNumberOfFiles).toBe(0)
})

test('a type that documents have stays of whom it is, and tells how many wait once they must be looked at', async () => {
  // One of the two documents has no verified_at, so one waits. The test looks for the translation
  // key, not for the number.
  const ofType = { document_type_id: type.id }
  show(type, [
    { id: 1, ...ofType },
    { id: 2, ...ofType, verified_at: '2026-01-05 10:00:00' },
  ])
  expect(screen.queryByRole('combobox', { name: '[model_type]' })).toBeNull()
  expect(screen.queryByText('[unseen-documents]')).toBeNull()
  await userEvent.click(screen.getByRole('switch', { name: '[requires-staff-verification]' }))
  expect(screen.getByText('[unseen-documents]')).toBeTruthy()
})

test('a type that newcomers are asked for stays of whom it is', () => {
  // No documents are passed, so the lock can come from the flow alone.
  show(type, [], [{ id: 1, document_types: { Worker: [{ document_type_id: type.id }] } }])
  expect(screen.queryByRole('combobox', { name: '[model_type]' })).toBeNull()
})

test('who lets go of end dates hears that those of documents stay', async () => {
  const settings = { ...type.settings, hasValidUntil: true }
  // The document has an end date, so only the switched-on toggle holds the warning back.
  show({ ...type, settings }, [{ id: 1, document_type_id: type.id, valid_until: '2026-01-05' }])
  expect(screen.queryByText('[ending-documents]')).toBeNull()
  await userEvent.click(screen.getByRole('switch', { name: '[has-valid-until]' }))
  expect(screen.getByText('[ending-documents]')).toBeTruthy()
})

/*
 * Drives the document actions over HTTP against a platform started anew for each test, checking
 * both the status and what is left in the database. The setup inserts three document types that
 * the tests name by id: 1 and 2 for workers, with different workerCanCreate lists, and 3 for
 * clients. A type added within a test therefore gets id 4. The last test goes around the actions
 * and writes records directly, to see role_ids follow from documents.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Database } from '../database'
import { startTestPlatform } from '../testPlatform'

let platform: Awaited<ReturnType<typeof startTestPlatform>>
let database: Database
beforeEach(async () => {
  platform = await startTestPlatform()
  database = platform.databases[0]!
  const type = { title: { nl: 'Bewijs' }, visible_to_relations: true, model_attributes: [] }
  const settings = { noFiles: true, requiresStaffVerification: true, dateValidationType: 'Now' } as const
  database.insert('documentTypes', {
    ...type,
    model_type: 'Worker',
    settings: { ...settings, workerCanCreate: [1] },
  })
  database.insert('documentTypes', {
    ...type,
    model_type: 'Worker',
    settings: { ...settings, workerCanCreate: [2] },
  })
  database.insert('documentTypes', {
    ...type,
    model_type: 'Client',
    settings: { ...settings, workerCanCreate: false },
  })
})
afterEach(() => platform.close())

const act = async (name: string, action: string, body: object) =>
  (await platform.send(`POST /actions/${action}`, { token: await platform.signIn(name), body })).status

// A 404 stands for an owner that the sender can't see, a 403 for an owner or type that the sender
// may not use, and a 422 for a type made for another model. Sanne may add to worker 1, for
// instance, but type 3 belongs to clients.
test.each([
  ['sanne', 1, 'Worker', 2, 200],
  ['wim', 1, 'Worker', 1, 200],
  ['wim', 1, 'Worker', 2, 404],
  ['wim', 2, 'Worker', 1, 403],
  ['wim', 3, 'Client', 1, 403],
  ['zorgplein', 3, 'Client', 1, 200],
  ['zorgplein', 3, 'Client', 2, 404],
  ['zorgplein', 1, 'Worker', 1, 403],
  ['sanne', 3, 'Worker', 1, 422],
])(
  '%s who adds a document of type %i to %s %i gets %i',
  async (name, document_type_id, model_type, model_id, status) => {
    expect(await act(name, 'create_document', { document_type_id, model_type, model_id })).toBe(status)
    expect(database.all('documents')).toHaveLength(status === 200 ? 1 : 0)
  },
)

test('only staff verify a document, and change it', async () => {
  // The flag doesn't make wim's request fail; the document is added and the flag is ignored,
  // because readVerification answers only to staff.
  const added = { document_type_id: 1, model_type: 'Worker', model_id: 1, is_verified: true }
  await act('wim', 'create_document', added)
  expect(database.find('documents', 1)?.verified_at).toBeFalsy()
  const change = { document_id: 1, is_verified: true }
  expect(await act('wim', 'edit_document', change)).toBe(403)
  expect(await act('sanne', 'edit_document', change)).toBe(200)
  expect(database.find('documents', 1)).toMatchObject({ verified_by_user_id: 1 })
  // The document is verified by now, so a second true changes nothing and the first verifier
  // stays.
  await act('sofie', 'edit_document', change)
  expect(database.find('documents', 1)).toMatchObject({ verified_by_user_id: 1 })
})

test('a document holds the files that its type asks for, of those that the sender may see', async () => {
  database.insert('documentTypes', {
    ...{ title: { nl: 'Pas' }, visible_to_relations: true, model_type: 'Worker' },
    settings: { workerCanCreate: true, dateValidationType: 'Now' },
  })
  const file = { name: 'pas.pdf', size: 1, mime_type: 'application/pdf', path: 'x.pdf' }
  database.insert('files', { ...file, created_by_user_id: 1 })
  const pass = { document_type_id: 4, model_type: 'Worker', model_id: 1 }
  // Type 4 lacks noFiles, so a document without file_ids is refused before any file is looked up.
  expect(await act('wim', 'create_document', pass)).toBe(422)
  expect(await act('wim', 'create_document', { ...pass, file_ids: [1] })).toBe(404)
  expect(await act('sanne', 'create_document', { ...pass, file_ids: [1] })).toBe(200)
  expect(database.find('documents', 1)?.files).toEqual([
    { id: 1, name: file.name, mime_type: file.mime_type },
  ])
})

test('a role for who has a document is given once staff have looked at it, and to nobody else', () => {
  const isProven = { key: 'documentType:1', type: 'Document', value: true } as const
  const role = database.insert('roles', {
    title: { nl: 'Kraanmachinist' },
    is_archived: false,
    worker_filter: { q: [isProven] },
    salary_settings: {},
  })
  // Reads the workers again on each call, because role_ids has to move along with every change
  // below without an action being sent.
  const listAble = () =>
    database.all('workers').flatMap(({ id, role_ids }) => (role_ids.includes(role.id) ? id : []))
  expect(listAble()).toEqual([])
  const proof = database.insert('documents', {
    ...{ document_type_id: 1, model_type: 'App\\Models\\Worker', model_id: 2, files: [] },
  })
  expect(listAble()).toEqual([])
  const type = database.find('documentTypes', 1)!
  // An unverified document counts as soon as its type no longer requires verification, and stops
  // counting when the old settings return.
  database.update('documentTypes', 1, { settings: { ...type.settings, requiresStaffVerification: false } })
  expect(listAble()).toEqual([2])
  database.update('documentTypes', 1, { settings: type.settings })
  expect(listAble()).toEqual([])
  database.update('documents', proof.id, { verified_at: '2024-06-10 10:00:00' })
  expect(listAble()).toEqual([2])
  database.remove('documents', proof.id)
  expect(listAble()).toEqual([])
})

// @vitest-environment jsdom
import { mapValues } from 'es-toolkit'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createDeviceCopy } from './deviceCopy'
import { type PlatformRecord, readRecords } from './record'

/**
 * Stands for the device's database. Arrays arrive here as JSON text, because the copy turns them
 * into text before it calls setMany; the index stays an object.
 */
const saved = new Map<string, unknown>()
const database = {
  get: vi.fn(async (key) => saved.get(key)),
  getMany: vi.fn(async (keys) => keys.map((key: string) => saved.get(key))),
  keys: vi.fn(async () => [...saved.keys()]),
  setMany: vi.fn(async (entries) => {
    for (const [key, value] of entries) saved.set(key, value)
  }),
} as unknown as NonNullable<Parameters<typeof createDeviceCopy>[1]>

/**
 * A missing title leaves the record equal to its saved form: JSON drops the undefined field, and
 * toEqual takes no notice of it.
 */
const role = (id: number, title?: string): PlatformRecord & { title?: string } => ({ id, title })
/**
 * With 250 ids to an entry these fill five: 1–249, 250–499, 500–749, 750–999 and 1000 alone. That
 * is more than the four entries of one write.
 */
const roles = Array.from({ length: 1000 }, (_, index) => role(index + 1))

const open = () => createDeviceCopy('key', database)
const savedTime = () => JSON.parse(localStorage.getItem('key:pieces:at') ?? 'null')
/**
 * The time is written after the last entry, so once it is there the entries are too.
 */
const allSaved = (at: string) => vi.waitFor(() => expect(savedTime()).toBe(at))
const writtenEntries = () => vi.mocked(database.setMany).mock.calls.flatMap(([entries]) => entries)

/**
 * Opens a new window unless it is given one. Reading the records also turns the text held by that
 * window into records, so that its next update has something to compare with.
 */
async function readAll(copy = open()) {
  const found = await copy.read()
  return found && { ...found, resources: mapValues({ ...found.resources }, readRecords) }
}

/** Each holds a lock until it gives it free; the next one in line gets it then. */
function stubLocks() {
  // One line for all names: a callback runs when the promise that the one before it returned has
  // settled, which is when that window closes and its last write is done.
  let held: Promise<unknown> = Promise.resolve()
  const request = (_name: string, callback: () => unknown) => {
    held = held.then(callback)
    return held
  }
  // A window looks for locks when it is opened, so those opened before this call write without
  // waiting for a turn.
  vi.stubGlobal('navigator', { locks: { request } })
}

beforeEach(() => {
  saved.clear()
  localStorage.clear()
  vi.clearAllMocks()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

// Record 600 is in entry 2 (600 / 250 = 2.4) and 5000 in entry 20. Writing both takes 250 + 1 =
// 251 records, under the limit of 300.
test('a changed record takes few others along', async () => {
  open().replace({ roles, pools: [] }, 't1')
  await allSaved('t1')
  vi.clearAllMocks()

  const copy = open()
  const { resources } = (await readAll(copy)) ?? {}
  expect(resources).toEqual({ roles, pools: [] })
  const changed = resources!.roles!.map((record) => (record.id === 600 ? role(600, 'new') : record))
  copy.update({ roles: [...changed, role(5000)] }, 't2')
  await allSaved('t2')
  const written = writtenEntries().flatMap(([, value]) =>
    typeof value === 'string' ? JSON.parse(value) : [],
  )
  expect(written).toContainEqual(role(600, 'new'))
  expect(written.length).toBeLessThan(300)
  expect((await readAll())?.resources.roles).toEqual([...changed, role(5000)])

  // Roles are not among these resources, so their entries are emptied and the new index no longer
  // names them.
  copy.replace({ pools: [role(1)] }, 't3')
  await allSaved('t3')
  expect(await readAll()).toEqual({ resources: { pools: [role(1)] }, at: 't3' })
})

test('the window that takes over never leaves its older records under the time of newer ones', async () => {
  stubLocks()
  const [first, second, third] = [open(), open(), open()]
  first.replace({ roles: [role(1, 'newer')] }, 't2')
  const older = role(1, 'older')
  for (const copy of [second, third]) copy.replace({ roles: [older] }, 't1')
  await allSaved('t2')
  const timesWhileWriting: unknown[] = []
  // Takes the place of the second window's only write: it notes the time at that moment and saves
  // nothing. The time must be gone by then, as t2 belongs to the newer records.
  vi.mocked(database.setMany).mockImplementationOnce(async () => void timesWhileWriting.push(savedTime()))
  first.close()
  await allSaved('t1')
  expect(timesWhileWriting).toEqual([null])

  // what the last one has is there already
  vi.clearAllMocks()
  second.close()
  // Lets the lock pass to the third window before its update. On taking over it finds its own time
  // t1 saved and drops what it had waiting; an update that came earlier would take entry 0 along.
  await new Promise((resolve) => setTimeout(resolve))
  third.update({ roles: [older, role(300)] }, 't3')
  await allSaved('t3')
  expect(writtenEntries().map(([key]) => key)).toEqual(['key:pieces:roles:1', 'key:pieces'])
})

test('a record that another window has saved, but that is gone since, does not come back', async () => {
  open().replace({ roles: [role(1)] }, 't1')
  await allSaved('t1')
  stubLocks()
  const [first, second] = [open(), open()]
  const { resources } = (await readAll(second)) ?? {}
  first.update({ roles: [role(1), role(2), role(300)] }, 't2')
  await allSaved('t2')
  // Record 2 shares entry 0 with record 1, while 300 has entry 1 to itself, which the second
  // window has never seen.
  const gone = [2, 300].map((id) => ({ id, deleted_at: 't' }))
  // The second window sees no change in entry 0, so only the told record 2 gets it written again.
  // Entry 1 stays on the device, but the new index doesn't name it and so nobody reads it.
  second.update({ ...resources }, 't3', { roles: gone })
  first.close()
  await allSaved('t3')
  expect(await readAll()).toEqual({ resources: { roles: [role(1)] }, at: 't3' })
})

test.each<[how: string, remove: () => void]>([
  ['', () => [saved, localStorage].forEach((store) => void store.clear())],
  [' in part, as it was being written,', () => saved.delete('key:pieces:roles:1')],
])(
  'a copy that was removed%s while its user was away is whole again once they are back',
  async (_how, remove) => {
    const copy = open()
    copy.replace({ roles, pools: [role(1)] }, 't1')
    await allSaved('t1')
    remove()
    // Hands in no entries, only a time. The writer still compares the device with all that the
    // window holds, and adds what is missing.
    copy.update({}, 't2')
    await allSaved('t2')
    expect(await readAll()).toEqual({ resources: { roles, pools: [role(1)] }, at: 't2' })
  },
)

test('a copy in which nothing changes stays when the device doesn’t answer for a moment', async () => {
  const copy = open()
  copy.replace({ roles }, 't1')
  await allSaved('t1')
  // Without a list of keys nothing counts as missing, and the new time is written all the same.
  vi.mocked(database.keys).mockRejectedValueOnce(new Error('Connection lost'))
  copy.update({}, 't2')
  await allSaved('t2')
  expect(await readAll()).toEqual({ resources: { roles }, at: 't2' })
})

test('what a window that was behind has saved doesn’t stay under the time of a newer one', async () => {
  stubLocks()
  const first = open()
  first.replace({ roles: [role(1, 'oldest')] }, 't1')
  await allSaved('t1')
  const behind = open()
  await readAll(behind)
  // Has to wait, as the first window holds the lock. Its records build on t1 and will be written
  // after those of t3.
  behind.update({ roles: [role(1, 'older')] }, 't2')
  // it reads what was saved after it opened
  const last = open()
  first.update({ roles: [role(1, 'newest')] }, 't3')
  await allSaved('t3')
  await readAll(last)
  first.close()
  await allSaved('t2')
  // Hands in only pools. The window knows of t3 but finds t2 saved, which is earlier, so it writes
  // all its entries again, the newest roles among them.
  last.update({ pools: [role(1)] }, 't4')
  behind.close()
  await allSaved('t4')
  expect(await readAll()).toEqual({ resources: { roles: [role(1, 'newest')], pools: [role(1)] }, at: 't4' })
})

test('after closing, nothing more of what was handed in is written', async () => {
  stubLocks()
  const [first, second] = [open(), open()]
  first.replace({ roles, pools: roles }, 't1')
  await vi.waitFor(() => expect(database.setMany).toHaveBeenCalled())
  first.close()
  // Counted right after closing: a write under way is in it already, so whatever follows must come
  // from the second window.
  const written = writtenEntries()
  second.replace({ jobs: [role(1)] }, 't2')
  await allSaved('t2')
  expect(writtenEntries().slice(written.length)).toEqual([
    ['key:pieces:jobs:0', JSON.stringify([role(1)])],
    ['key:pieces', { jobs: ['0'] }],
  ])
})

test('records that another window changes while they are read never come with the time of before', async () => {
  open().replace({ roles: [role(1, 'newer')] }, 't2')
  await allSaved('t2')
  // Another window saves older records between the two looks at the time. The first look gave t2
  // and the second gives t1, so all is read again, this time through the usual getMany.
  vi.mocked(database.getMany).mockImplementationOnce(async () => {
    const older = [role(1, 'older')]
    saved.set('key:pieces:roles:0', older)
    localStorage.setItem('key:pieces:at', '"t1"')
    return [older]
  })
  expect(await readAll()).toEqual({ at: 't1', resources: { roles: [role(1, 'older')] } })
})

test.each<[how: string, damage: () => unknown]>([
  ['without an entry', () => saved.delete('key:pieces:roles:1')],
  ['with an entry of another form', () => saved.set('key:pieces:roles:1', [null])],
  ['with half an entry', () => saved.set('key:pieces:roles:1', '[{"id":')],
  ['without its index', () => saved.delete('key:pieces')],
  ['with a time that is none', () => localStorage.setItem('key:pieces:at', '{')],
  ['on a device that refuses', () => vi.mocked(database.get).mockRejectedValueOnce(new Error('closed'))],
])('a copy %s counts as none', async (_how, damage) => {
  open().replace({ roles }, 't1')
  await allSaved('t1')
  // Comes before readAll opens its window, since a window reads the saved time as it opens.
  damage()
  expect(await readAll()).toBeUndefined()
})

test('a device that never answers keeps nobody waiting', async () => {
  // Without a saved time the read would end at once and never ask the device.
  localStorage.setItem('key:pieces:at', '"t1"')
  vi.useFakeTimers()
  vi.mocked(database.get).mockReturnValueOnce(new Promise(() => {}))
  const reading = open().read()
  // The async form also lets promises go on between the timers; the read gives up after these
  // 10,000 milliseconds.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await reading).toBeUndefined()
})

const email = { id: 1, type: 'Email', settings: { smtp: { password: 'secret' } } }

test.each<[form: string, entries: Record<string, unknown>]>([
  ['one map', { 'key:data': { roles, tenantSettings: [email] } }],
  [
    'a list for each resource',
    { 'key:names': ['roles', 'tenantSettings'], 'key:data:roles': roles, 'key:data:tenantSettings': [email] },
  ],
])('%s from an earlier version of the app is taken over, without its secrets', async (_form, entries) => {
  for (const [key, value] of Object.entries(entries)) saved.set(key, value)
  // The time is under the older key alone, so the window finds none of its own and takes the older
  // copy over.
  localStorage.setItem('key:at', '"t1"')
  const expected = { resources: { roles, tenantSettings: [{ id: 1, type: 'Email' }] }, at: 't1' }
  expect(await readAll()).toEqual(expected)
  // The read has itself handed the records to the writer. From here on a new window finds its own
  // time and reads the entries instead.
  await allSaved('t1')
  expect(await readAll()).toEqual(expected)
  // Searches everything left on the device, the older entries included: they are emptied in the
  // same go.
  expect(JSON.stringify([...saved])).not.toContain('secret')
  // that version would take it for the records of the present time
  expect(localStorage.getItem('key:at')).toBeNull()
})

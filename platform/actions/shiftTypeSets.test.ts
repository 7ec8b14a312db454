/*
 * Follows one set of shift types from creation through an edit to its removal, and compares the
 * ids of the stored types along the way.
 */
import { expect, test } from 'vitest'
import { startTestPlatform } from '../testPlatform'

const shift_attributes = { start_time: '07:00', end_time: '15:00' }
const early = { key: 'early', code: 'V', title: 'Vroeg', shift_attributes }
const late = { key: 'late', code: 'L', title: 'Laat', shift_attributes }

test('types stay the same record as long as their set has them', async () => {
  const platform = await startTestPlatform()
  const database = platform.databases[0]!
  const send = async (request: string, body?: unknown) =>
    (await platform.send(request, { token: await platform.signIn('sanne'), body })).status
  const listTypes = () => database.all('shiftTypes').map(({ id, code }) => [id, code])

  // A set needs at least one type.
  expect(await send('POST /actions/create_shift_type_set', { title: 'Zorg', shift_types: [] })).toBe(422)
  expect(
    await send('POST /actions/create_shift_type_set', { title: 'Zorg', shift_types: [early, late] }),
  ).toBe(200)
  const [first, second] = listTypes()
  const id = database.all('shiftTypeSets').at(-1)?.id
  // The edit swaps the order, gives the late type another code and the early type another key.
  // Only a match by key can tell which record stays.
  const changed = [
    { ...late, code: 'LA' },
    { ...early, key: 'new' },
  ]
  await send('POST /actions/edit_shift_type_set', { id, title: 'Zorg', shift_types: changed })
  expect(first?.[1]).toBe('V')
  // The late type keeps its id under its new code. The early one, with its new key, only has to
  // have some id.
  expect(listTypes()).toEqual([
    [second?.[0], 'LA'],
    [expect.any(Number), 'V'],
  ])
  // Removing the set takes its types along.
  await send(`DELETE /resources/shift_type_sets/${id}`)
  expect(listTypes()).toEqual([])
  await platform.close()
})

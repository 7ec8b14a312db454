/*
 * Pins down how far reports can follow joins and which filters come out of that. The counts rest
 * on the whole schema, so adding a column or a join there can change them.
 */
import { expect, test } from 'vitest'
import { buildReportFilterOptions } from './filterOptions'
import { reportJoinPaths } from './joinPaths'

// Client shows how its 6 come about: officeAddress, contractSignerContact, and under the latter
// user, client, client.officeAddress and client.contractSignerContact.
test.each([
  ['Shift', 298],
  ['Declaration', 338],
  ['DeclarationComponent', 559],
  ['Client', 6],
])('%s has %i paths of joins', (model, count) => {
  expect(reportJoinPaths(model).size).toBe(count)
})

test('a model is passed once more on its own path', () => {
  const paths = [...reportJoinPaths('Client').keys()]
  expect(paths).toContain('contractSignerContact.client.contractSignerContact')
  expect(paths).not.toContain('contractSignerContact.client.contractSignerContact.client')
})

test('shifts are chosen by their own columns and by whom they are for', () => {
  const options = buildReportFilterOptions('Shift')
  expect(options).toHaveLength(21)
  expect(options.find(({ key }) => key === 'status')).toMatchObject({ type: 'Array' })
  // Both rate agreements take part because their model names contain Worker or Client. The order
  // is that of the joins in the schema.
  expect(options.filter(({ type }) => type === 'ModelId').map(({ key }) => key)).toEqual([
    ...['role.id', 'workerRateAgreement.id', 'clientRateAgreement.id', 'client.id', 'location.id'],
    'worker.id',
  ])
})

test('joined models bring theirs, under their own names', () => {
  const options = buildReportFilterOptions('Shift', ['worker.user', 'nothing.else'])
  // The first is the join of Shift itself, the second the id column of Worker.
  expect(options.filter(({ key }) => key === 'worker.id').map(({ type, group }) => [type, group])).toEqual([
    ['ModelId', undefined],
    ['Number', 'Kandidaat'],
  ])
  expect(options.find(({ key }) => key === 'worker.user.email')?.group).toBe('Kandidaat > Gebruiker')
  expect(options.some(({ key }) => /pin_code|fcm_tokens/.test(key))).toBe(false)
})

// @vitest-environment jsdom
import { fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { readText, renderForUser } from '@/domain/display/testSurroundings'
import { WorkerPicker } from './WorkerPicker'

/**
 * The internal title goes before the public one: role 2 is offered as "Bar", not as "Barista".
 */
const role = (id: number, nl: string, internal_title?: string) => ({ id, title: { nl }, internal_title })
const worker = (id: number, first_name: string, fields: object) => ({
  ...{ id, user: { id, first_name, last_name: 'Jansen' }, role_ids: [], labor_relations: ['Salaried'] },
  ...fields,
})

/**
 * Wim comes first here but second in the list, which is sorted by name. His three roles shrink to
 * the first of `role_ids` and a count of the other two, while Anna's two both show. Only Wim has a
 * location, so only he gets a distance.
 */
const records = {
  roles: [role(1, 'Kok'), role(2, 'Barista', 'Bar'), role(3, 'Gastheer')],
  workers: [
    worker(5, 'Wim', { role_ids: [2, 1, 3], geo_location: { coordinates: [5.12, 52.09] } }),
    worker(6, 'Anna', { role_ids: [1, 2] }),
    worker(7, 'Bo', {}),
  ],
}
/**
 * With a single labour relation in the contract settings it would say the same of everybody, so
 * the options leave it out.
 */
const onlySalaried = {
  ...records,
  tenantSettings: [{ id: 1, type: 'Contract', settings: { labor_relations: ['Salaried'] } }],
}

// The 99 in `onlyIds` belongs to no worker and adds no option.
test.each([
  [
    'by name, with distance, relations and roles',
    { ...records, tenantSettings: [] },
    { exceptIds: [7], showDistanceTo: { coordinates: [4.9, 52.37] as const } },
    [
      'AJAnna Jansen<id-badge>In loondienst<question>Kok<question>Bar',
      'WJWim Jansen<map-marker-alt>35 km<id-badge>In loondienst<question>Bar<tag>+2 rollen',
    ],
  ],
  ['without a relation that all have', onlySalaried, { onlyIds: [7, 99] }, ['BJBo Jansen']],
])('workers are offered %s', (_case, store, props, expected) => {
  const onChange = vi.fn()
  renderForUser(<WorkerPicker {...props} onChange={onChange} />, store)
  fireEvent.mouseDown(screen.getByRole('combobox'))
  fireEvent.click(screen.getByRole('combobox'))
  const options = screen.getAllByRole('option')
  fireEvent.click(options[0]!)
  // One call, with the id and the whole record, so that a form needn't look the worker up again.
  expect(onChange.mock.calls).toEqual([
    [expect.any(Number), expect.objectContaining({ labor_relations: ['Salaried'] })],
  ])
  expect(options.map(readText)).toEqual(expected)
})

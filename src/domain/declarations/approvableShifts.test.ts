/*
 * Checks who is asked to approve which shifts, where a client has nobody to do so, and how the
 * same shifts are grouped. Eight loaded shifts are joined once with a few workers and locations,
 * and both tests read the result. The first test also uses the loaded shifts unjoined, next to
 * what the store holds of them.
 */
import { expect, test } from 'vitest'
import type { ClientContact, Location, Worker } from '@/domain/records/people'
import type { CostComponent } from '@/domain/records/rates'
import type { Role } from '@/domain/records/settings'
import type { Declaration } from '@/domain/records/shifts'
import {
  findLocationsWithoutApprover,
  joinApprovableShifts,
  type LoadedApprovableShift,
  listApprovalParties,
} from './approvableShifts'
import { type GroupShiftsWithApprovableDeclarationsBy, groupApprovableShifts } from './groupApprovableShifts'

const resources = {
  workers: [{ id: 1 }, { id: 2 }] as Worker[],
  locations: [{ id: 10 }, { id: 11 }, { id: 12 }] as Location[],
  roles: [{ id: 1 }, { id: 2 }] as Role[],
  costComponents: [] as CostComponent[],
}

/** The types of those whose approval each declaration has asked for. */
const shift = (id: number, worker_id: number, location_id: number, ...types: string[]) =>
  ({
    ...{ id, worker_id, location_id, client_id: 3, role_id: worker_id },
    declarations: types.map(
      (type) =>
        ({
          approval_required_from_user_type: type,
          shift_attributes: {},
          components: [],
        }) as unknown as Declaration,
    ),
  }) as LoadedApprovableShift

/**
 * Shift 3 was declared twice and waits for its last approver, the worker. Shifts 7 and 8 belong to
 * worker 9, who isn't in the resources, so joining drops them.
 */
const loadedShifts = [
  shift(1, 1, 12, 'Staff'),
  shift(2, 1, 10, 'Client'),
  shift(3, 2, 11, 'Client', 'Worker'),
  shift(4, 2, 10, 'Client'),
  shift(5, 2, 11, 'Client'),
  shift(6, 1, 11, 'Staff'),
  shift(7, 9, 10, 'Client'),
  shift(8, 9, 12, 'Client'),
]
const shifts = joinApprovableShifts(loadedShifts, resources)

test('whoever has to approve next gets the shifts; one whose worker is gone is nobody’s', () => {
  const contact = (client_id: number, role: string) =>
    ({ client_id, user: { id: client_id }, location_roles: { 10: [role] } }) as unknown as ClientContact
  // At location 10, client 3 has one contact with the right role and one with another; at location
  // 11 it has none. The third contact is of another client.
  const contacts = [
    contact(3, 'DeclarationApproval'),
    contact(3, 'PrimaryContact'),
    contact(4, 'DeclarationApproval'),
  ]
  const parties = listApprovalParties(shifts, contacts)
  expect(parties.map(({ id, shifts: own, users }) => [id, own.map((one) => one.id), users?.length])).toEqual([
    ['Staff', [1, 6], undefined],
    ['Location:10', [2, 4], 1],
    ['Worker:2', [3], undefined],
    ['Location:11', [5], 0],
  ])
  const findUnattended = (...stored: LoadedApprovableShift[]) =>
    findLocationsWithoutApprover(loadedShifts, {
      ...resources,
      clientContacts: contacts,
      shifts: stored,
    }).map(({ id }) => id)
  // Location 12 stays out although shift 8 waits for its client, because worker 9 is unknown.
  expect(findUnattended()).toEqual([11])
  const waiting = shift(5, 2, 11, 'Client')
  expect(findUnattended(waiting)).toEqual([11])
  // staff have approved the hours since the answer came
  const declarations = waiting.declarations.map((one) => ({ ...one, approved_at: '2026-12-31 10:00:00' }))
  // Shift 5 was the one that put location 11 in the answer, so its approval empties the list.
  expect(findUnattended({ ...waiting, declarations })).toEqual([])
})

test.each<[GroupShiftsWithApprovableDeclarationsBy, Record<string, number[]>]>([
  ['Worker', { 1: [1, 2, 6], 2: [3, 4, 5] }],
  ['Location', { 10: [2, 4], 11: [3, 5, 6], 12: [1] }],
  ['WorkerAndLocation', { '12:1': [1], '10:1': [2], '11:2': [3, 5], '10:2': [4], '11:1': [6] }],
  ['None', { default: [1, 2, 3, 4, 5, 6] }],
])('shifts grouped by %s', (grouping, expected) => {
  const groups = groupApprovableShifts(shifts, grouping)
  expect(Object.fromEntries(groups.map(({ key, shifts: own }) => [key, own.map(({ id }) => id)]))).toEqual(
    expected,
  )
  // The role id of a shift is that of its worker, so a group has as many roles as distinct
  // workers: location 11 has shifts of workers 2, 2 and 1, which makes 2.
  const distinct = groups.map(({ roles }) => roles.length)
  expect(distinct).toEqual(groups.map(({ shifts: own }) => new Set(own.map((one) => one.worker_id)).size))
})

// @vitest-environment jsdom
import { renderHook } from '@testing-library/react'
import { expect, onTestFinished, test } from 'vitest'
import type { FilterCondition } from '@/core/filter/query'
import { useSyncModel } from '@/core/store/readers'
import { toArray } from '@/core/util/lists'
import { readField } from '@/core/util/readField'
import type { FilterOption } from '@/domain/filters/option'
import { useFilterOptions } from '@/domain/filters/useFilterOptions'
import { useWorkerShiftRate } from '@/domain/rates/worker/useWorkerShiftRate'
import { createTestStore } from '@/domain/store/testStore'
import { usePrepareBookings } from '@/features/planning/booking/preparation/usePrepareBookings'
import { createAgencies } from './data/agencies'
import { demoPassword } from './data/people/users'
import { joinBookedShift } from './pricing'
import { startTestPlatform } from './testPlatform'

/** A condition that holds for the record; none where the demo has left the field empty. */
function findCondition({ key, type }: FilterOption, record: object): FilterCondition[] {
  // A document condition asks whether the worker has it, so there is no field to read; the test
  // gives the worker a document of each worker type beforehand.
  if (type === 'Document') return [{ key, type, value: true }]
  // A dotted key is walked one part at a time: 'location.address' first reads location from the
  // record, then address from the result.
  const value = key.split('.').reduce(readField, record)
  // Zero counts as empty too, but false does not: a switch that is off still gives a condition
  // that it equals false.
  if (value === undefined || value === null || value === 0) return []
  // The record's own coordinates are the centre, so the distance is 0 and '<= 1' holds.
  if (type === 'GeoDistance') {
    const latLng = readField(value, 'coordinates') as [number, number]
    return [{ key, type, operator: '<=', value: 1, latLng }]
  }
  // IN takes a list, so a single id such as 7 becomes [7], while a field that is already a list
  // keeps its values.
  if (type === 'Array' || type === 'ModelId') return [{ key, type, operator: 'IN', values: toArray(value) }]
  return [{ key, type, operator: '=', value }]
}

// Fills one shift and one worker as completely as it can, derives a matching condition from each
// filter option that has a value, and puts them all on the rule tables. Then three parties have to
// get through those rules: staff preparing a booking, the worker looking up a rate, and a client
// booking through the API. Each has its own set of synced records, so a record that one of them
// lacks shows up as a failure in that part.
test('whoever books or prices a shift knows all that the conditions of a rule can ask for', async () => {
  const platform = await startTestPlatform({ seed: ({ now }) => createAgencies({ scale: 'small', now }) })
  onTestFinished(platform.close)
  const database = platform.databases[0]!
  const worker = database.find('workers', 1)!
  // The shift must be open and ask for a role that the worker has, otherwise the booking further
  // on could be refused for reasons that have nothing to do with conditions.
  const { id: shiftId, location_id } = database
    .all('shifts')
    .find(
      ({ client_id, role_id, status }) =>
        client_id === 1 && status === 'Open' && worker.role_ids.includes(role_id),
    )!
  const { id: job_id } = database.all('jobs')[0]!
  const { id: shift_type_id } = database.all('shiftTypes')[0]!
  // These fields are filled because findCondition skips empty ones, and a skipped option would go
  // untested.
  database.update('shifts', shiftId, {
    ...{ job_id, shift_type_id, number_of_workers: 1, labor_relation: 'Salaried' },
    on_call_shift_type: 'SleepAtLocation',
  })
  database.update('workers', worker.id, { self_billing_is_enabled: true })
  // Document types for other models are passed over; each one for workers gets a verified
  // document, so that the document conditions hold.
  for (const { id, model_type } of database.all('documentTypes')) {
    if (model_type !== 'Worker') continue
    const owner = { model_type: 'App\\Models\\Worker', model_id: worker.id }
    database.insert('documents', { ...owner, document_type_id: id, verified_at: database.now(), files: [] })
  }
  database.insert('optations', { shift_id: shiftId, worker_id: worker.id, status: 'Active' })
  // that of the client would go first
  for (const { id } of database.all('clientInvoicePreferences')) {
    database.remove('clientInvoicePreferences', id)
  }

  // Signs in and loads what that user's sync returns into a test store; the result doubles as the
  // options of renderHook. Each call syncs again, so a store sees just those database changes that
  // were made before it was opened.
  const openStore = async (name: string) => {
    const email = `${name}@vlot.example`
    const body = { email, password: demoPassword, device_uuid: 'test' }
    const { token } = (await platform.send('POST /v1/tenant/1/auth/create_token', { body })).body
    const { resources } = (await platform.send('GET /v1/tenant/1/sync', { token })).body
    const user = database.all('users').find((one) => one.email === email)
    return { token, ...createTestStore(resources, user) }
  }

  const settings = {
    includeLocationAndClientAttributes: true,
    includeWorkerAttributes: true,
    usedBy: 'workers',
  } as const
  const { result: options } = renderHook(() => useFilterOptions('Shift', settings), await openStore('staff'))
  // The shift is not booked yet, so worker_id is filled in by hand to let joinBookedShift add the
  // worker's fields, as they would be after booking.
  const whole = joinBookedShift(database, { ...database.find('shifts', shiftId)!, worker_id: worker.id })
  const q = options.current
    .filter(({ key, unfitFor }) => !unfitFor && key !== 'status')
    .flatMap((option) => findCondition(option, whole))
  // Options without a value drop out silently. This lower bound keeps the test from passing with
  // hardly any conditions left.
  expect(q.length).toBeGreaterThan(30)
  // The filter has to be in place before the stores below are opened, since they take the rules
  // from their sync.
  for (const table of ['invoiceMethods', 'marginFormulas', 'placementTypes', 'salaryHouses'] as const) {
    for (const { id } of database.all(table)) database.update(table, id, { shift_filter: { q } })
  }

  // A new staff store is needed here: the one used for the options was synced before the rules got
  // their filters.
  const { result: prepare } = renderHook(() => usePrepareBookings(), await openStore('staff'))
  expect(await prepare.current([{ workerId: worker.id, shiftIds: [shiftId] }])).toMatchObject({
    state: 'Success',
  })

  const { result: own } = renderHook(
    () => useWorkerShiftRate(database.find('shifts', shiftId)!, useSyncModel('workers', worker.id)!),
    await openStore('werker'),
  )
  // A salary house in the rate shows that its filter held with just the records in the worker's
  // store.
  expect(own.current).toMatchObject({ rate: { salaryHouse: {} } })

  const { token } = await openStore('klant')
  const line = { location_id, worker_id: worker.id }
  const body = { shifts: [{ shift_id: shiftId, worker_id: worker.id }], bookings: [line] }
  const answer = await platform.send('POST /v1/tenant/1/actions/book_shifts', { token, body })
  expect(answer.body).not.toHaveProperty('message')
  // Looking in the database as well as at the answer shows that booking settled on an invoice
  // method, although each of them carries the filter.
  expect(database.find('shifts', shiftId)?.invoice_method_id).toBeTruthy()
})

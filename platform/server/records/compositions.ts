import { sortBy } from 'es-toolkit'
import { formatPersonName } from '@/core/titles/personName'
import type { Shift } from '@/domain/records/shifts'
import type { Database } from '../../database'
import { withDeclarationSettings } from '../../declarationSettings'
import { type Route, userRoute } from '../http/routing'
import { answerList } from './documents'
import { sourceOf } from './resources'

function describeShift(database: Database, shift: Shift) {
  const worker = database.find('workers', shift.worker_id)
  const client_name = database.find('clients', shift.client_id)?.name
  return {
    ...shift,
    // stands under the location's name, so that people search for it too
    client_name,
    location_name: database.find('locations', shift.location_id)?.name || client_name,
    shift_type_code: database.find('shiftTypes', shift.shift_type_id)?.code,
    worker_name: worker && formatPersonName(database.find('users', worker.user_id)),
  }
}

const latestRows = new WeakMap<Database, { revision: number; rows: Shift[] }>()

/** Every shift with its names, in the order of their times; made anew after a write only. */
function listShiftRows(database: Database): Shift[] {
  const { revision } = database
  const latest = latestRows.get(database)
  if (latest?.revision === revision) return latest.rows
  const rows = sortBy(database.all('shifts'), ['starts_at']).map((shift) => describeShift(database, shift))
  latestRows.set(database, { revision, rows })
  return rows
}

/** Lists that are made for one screen, of records with more than their resource has. */
export const compositionRoutes: Route[] = [
  userRoute('GET /compositions/shifts/shift_table', (context) =>
    answerList(sourceOf(context), 'shifts', listShiftRows(context.agency.database)),
  ),
  userRoute('GET /compositions/shifts/shift_inspector', (context) => {
    const { database } = context.agency
    const shifts = database.all('shifts').map((shift) => withDeclarationSettings(database, shift))
    return answerList(sourceOf(context), 'shifts', shifts)
  }),
]

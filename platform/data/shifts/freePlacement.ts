/*
 * Gives one worker a second, manual placement at a client they already work for, modelled on an
 * existing placement. Placements and locations must be stored before this runs.
 */
import { addDays } from '../calendar'
import type { Demo } from '../demo'
import type { DemoCosts } from '../finance/costs'
import type { DemoWorker } from '../people/workers'

/** A worker who says afterwards on which days they worked: evenings, with their travel expenses. */
export function addFreePlacement(
  { database, today }: Demo,
  { travel, parking }: DemoCosts,
  worker: DemoWorker | undefined,
): void {
  // Without a worker, or for a worker who has no placement yet, nothing matches and nothing is
  // added.
  const planned = database.all('placements').find(({ worker_id }) => worker_id === worker?.id)
  if (!planned) return
  // Leaves out the id and timestamps, so that the copy does not pass for the original record. The
  // fields set after the spread of terms replace the copied ones.
  const { id, created_at, updated_at, ...terms } = planned
  // Only the first location of the client is used; a client without locations gives an empty list.
  const locations = database.all('locations').filter(({ client_id }) => client_id === terms.client_id)
  database.insert('placements', {
    ...terms,
    mode: 'Manual',
    location_ids: locations.slice(0, 1).map((location) => location.id),
    valid_from: addDays(today, -40),
    valid_through: addDays(today, 180),
    description: 'Springt bij wanneer het druk is',
    settings: {
      max_hours_per_week: 24,
      max_hours_per_shift: 10,
      week_schedule: {
        same_for_all_days: true,
        days: [
          {
            ...{ day_of_week: 0, start_time: '16:00', end_time: '22:00' },
            ...{ minutes_breaktime: 30, number_of_workers: 1 },
          },
        ],
      },
      declaration_settings: {
        declarable_expenses: [
          { cost_component_id: travel.id, settings: { default_value: 18 } },
          { cost_component_id: parking.id, settings: { max_value: 25 } },
        ],
      },
    },
  })
}

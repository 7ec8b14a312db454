import { daysFrom } from '@/core/dates/days'
import { compact } from '@/core/util/lists'
import type { CreatedPlacement } from '@/domain/actions/placements'
import { shiftFilterAppliesTo } from '@/domain/rates/rules/shiftFilterAppliesTo'
import type { Client, Location, Worker } from '@/domain/records/people'
import type { RateAgreement } from '@/domain/records/rates'
import type { PlacementSettings, PlacementType } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { usualWeek } from '@/domain/weekSchedule/editorState'

const noRate: RateAgreement = { type: 'None' }

/** Settings as the form has them: a placement without a rate of its own says so. */
export const completeSettings = (settings?: PlacementSettings): PlacementSettings => ({
  ...settings,
  rate_agreement_for_worker: settings?.rate_agreement_for_worker ?? noRate,
  rate_agreement_for_client: settings?.rate_agreement_for_client ?? noRate,
})

/** The last day of a placement that goes on by so many days at a time; undefined when it doesn't. */
export const findLastDay = (
  validFrom: ApiDate | null | undefined,
  days: number | null | undefined,
): ApiDate | undefined => (validFrom && days ? daysFrom(validFrom, days) : undefined)

interface NewPlacementContext {
  worker?: Worker | null
  client?: Client | null
  location?: Location | null
  placementTypes: readonly PlacementType[]
  today: ApiDate
}

/** What a new placement starts with: all that can be only one thing. */
export function startPlacement({
  worker,
  client,
  location,
  placementTypes,
  today,
}: NewPlacementContext): CreatedPlacement {
  const [onlyType] = placementTypes.length === 1 ? placementTypes : []
  const settings = completeSettings({ week_schedule: usualWeek, ...onlyType?.default_placement_settings })
  return {
    worker_id: worker?.id,
    client_id: client?.id ?? location?.client_id,
    location_ids: compact([location?.id]),
    placement_type_id: onlyType?.id,
    role_id: worker?.role_ids.length === 1 ? worker.role_ids[0] : undefined,
    valid_from: today,
    valid_through: findLastDay(today, settings.auto_extend_with_x_days) ?? null,
    settings,
  }
}

type Situation = Pick<CreatedPlacement, 'worker_id' | 'client_id' | 'role_id' | 'location_ids'>

/** The types that fit a placement at all its locations; undefined until it is known who does what where. */
export function findFittingTypes(
  placementTypes: readonly PlacementType[],
  { worker_id: worker, client_id: client, role_id, location_ids }: Situation,
  resources: { clients: readonly Pick<Client, 'id' | 'locations'>[] },
): PlacementType[] | undefined {
  if (!worker || !client || !role_id) return undefined
  const locations = location_ids?.length ? location_ids : [undefined]
  return placementTypes.filter(({ shift_filter }) =>
    locations.every((location) =>
      shiftFilterAppliesTo(shift_filter, { worker, client, location, roles: [role_id] }, resources),
    ),
  )
}

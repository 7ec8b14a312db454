import { union } from 'es-toolkit'
import { matchFilterQuery } from '@/core/filter/evaluate'
import { isEmptyFilter } from '@/core/filter/query'
import { sortByPriority } from '@/domain/rates/rules/priority'
import type { LaborRelation } from '@/domain/records/enumKeys'
import type { Location } from '@/domain/records/people'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { Shift } from '@/domain/records/shifts'

interface FlowConfigurationSearch {
  resources: { flowConfigurations: readonly FlowConfiguration[] }
  /** Without one every configuration counts. */
  shift?: object | null
}

/** Whether the agency declares the hours that follow a flow, which workers then can't get at. */
export const isDeclaredByAgency = (flow: FlowConfiguration | null | undefined): boolean =>
  Boolean(flow?.settings?.workersCannotAccessDeclarations)

/** In which relations people work on a flow's shifts, of those that the agency has; what a shift is already stays possible. */
export function listLaborRelations(
  flow: FlowConfiguration | null | undefined,
  ofAgency: readonly LaborRelation[],
  current?: LaborRelation | null,
): readonly LaborRelation[] {
  const allowed = flow?.settings?.allowedLaborRelations ?? union(ofAgency, current ? [current] : [])
  const possible = allowed.filter((relation) => ofAgency.includes(relation) || relation === current)
  return possible.length ? possible : allowed
}

/** What a shift holds of its location's address: the conditions of a rule may ask for it. */
export const copyAddress = ({
  address,
}: Pick<Location, 'address'>): Pick<
  Shift,
  'location_geo_location' | 'location_city' | 'location_province'
> => ({
  location_geo_location: address?.geo_location,
  location_city: address?.city,
  location_province: address?.province,
})

/** All that the conditions of a rule see of the place of a shift that has no record yet. */
export const describePlace = (location: Location) => ({
  ...copyAddress(location),
  location_id: location.id,
  client_id: location.client_id,
  location,
  client: location.client,
})

/** The configurations that a shift can follow, the one that goes first on top. */
export const findMatchingFlowConfigurations = ({
  resources,
  shift,
}: FlowConfigurationSearch): FlowConfiguration[] =>
  sortByPriority(
    resources.flowConfigurations.filter(
      ({ filter }) => !shift || !filter || isEmptyFilter(filter) || matchFilterQuery(filter, shift),
    ),
  )

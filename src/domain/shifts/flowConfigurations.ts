import { matchFilterQuery } from '@/core/filter/evaluate'
import { isEmptyFilter } from '@/core/filter/query'
import { sortByPriority } from '@/domain/rates/rules/priority'
import type { FlowConfiguration } from '@/domain/records/settings'

interface FlowConfigurationSearch {
  resources: { flowConfigurations: readonly FlowConfiguration[] }
  /** Without one every configuration counts. */
  shift?: object | null
}

/** Whether the agency declares the hours that follow a flow, which workers then can't get at. */
export const isDeclaredByAgency = (flow: FlowConfiguration | null | undefined): boolean =>
  Boolean(flow?.settings?.workersCannotAccessDeclarations)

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

import { compact, groupBy, sortBy, sumBy, uniq } from 'es-toolkit'
import type { ImportRow } from '@/blocks/import/importTypes'
import type { ShiftBatchDay, ShiftBatchRequest } from '@/domain/actions/shifts'
import type { FlowConfiguration } from '@/domain/records/settings'

/** A row with the values that the template asks for. */
export type ShiftImportRow = ImportRow &
  Omit<ShiftBatchDay, 'day_of_week'> &
  Pick<ShiftBatchRequest['shift_attributes'], 'flow_configuration_id'>

/** Who names a pool, and nothing else, means that its workers see the shift. */
const findAudience = ({ audience, audience_pool_id }: ShiftImportRow) =>
  audience ?? (audience_pool_id ? 'Pool' : undefined)

const describeShift = (row: ShiftImportRow) => {
  const { row_number, number_of_workers, flow_configuration_id, ...shift } = row
  return { ...shift, audience: findAudience(row) }
}

/** Rows that ask for the same shift, in the order of their first rows. */
export const groupEqualRows = (rows: readonly ShiftImportRow[]): ShiftImportRow[][] =>
  Object.values(
    groupBy(rows, (row) => {
      const filled = Object.entries(describeShift(row)).filter(
        ([, value]) => value !== undefined && value !== null,
      )
      return JSON.stringify(sortBy(filled, [([name]) => name]))
    }),
  )

const findSharedValue = <Value>(values: readonly Value[]): Value | undefined =>
  uniq(values).length === 1 ? values[0] : undefined

const omitShared = <Value>(own: Value, shared: Value | undefined): Value | undefined =>
  own && own !== shared ? own : undefined

/** The shifts of an import as one batch. That can follow one flow only: rows of several give nothing. */
export function buildShiftImportRequest(
  rows: readonly ShiftImportRow[],
  flowConfigurations: readonly Pick<FlowConfiguration, 'id' | 'settings'>[],
): ShiftBatchRequest | undefined {
  const [flowId, ...otherFlowIds] = uniq(rows.map((row) => row.flow_configuration_id))
  if (!flowId || otherFlowIds.length) return undefined
  const flow = flowConfigurations.find(({ id }) => id === flowId)
  const shared = {
    role_id: findSharedValue(rows.map((row) => row.role_id)),
    location_id: findSharedValue(rows.map((row) => row.location_id)),
    audience: findSharedValue(rows.map(findAudience)) ?? 'Everyone',
    audience_pool_id: findSharedValue(compact(rows.map((row) => row.audience_pool_id))) ?? null,
  }
  return {
    shift_attributes: {
      ...shared,
      flow_configuration_id: flowId,
      flow_preset: flow?.settings?.allowedShiftFlowPresets?.[0] ?? 'Default',
      link_to_job: 'None',
    },
    shifts: groupEqualRows(rows).map((group) => {
      const row = describeShift(group[0]!)
      return {
        ...row,
        number_of_workers: sumBy(group, (each) => each.number_of_workers || 1),
        role_id: omitShared(row.role_id, shared.role_id),
        location_id: omitShared(row.location_id, shared.location_id),
        audience: omitShared(row.audience, shared.audience),
        audience_pool_id: omitShared(row.audience_pool_id, shared.audience_pool_id),
      }
    }),
  }
}

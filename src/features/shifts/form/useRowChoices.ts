import { useSyncResource } from '@/core/store/readers'
import { findShiftTypeSetForShift } from '@/domain/rates/rules/priority'
import { findById } from '@/domain/rates/worker/agreements'
import type { OfferedChoices } from '@/domain/weekSchedule/shiftTypes'
import type { ShiftDayValues } from './shiftDays'
import { buildShiftOfRow, type ShiftBatchFields } from './shiftOfRow'

/** Gives the function that says what a row of new shifts can choose from, once their basics are chosen. */
export function useRowChoices() {
  const locations = useSyncResource('locations')
  const roles = useSyncResource('roles')
  const flowConfigurations = useSyncResource('flowConfigurations')
  const shiftTypeSets = useSyncResource('shiftTypeSets')
  return (
    attributes: ShiftBatchFields | undefined,
    row: ShiftDayValues | undefined,
  ): OfferedChoices | undefined => {
    const location = findById(locations, attributes?.location_id)
    const role = findById(roles, attributes?.role_id)
    const flowConfiguration = findById(flowConfigurations, attributes?.flow_configuration_id)
    if (!location || !role || !flowConfiguration) return undefined
    const shift = buildShiftOfRow({ row, attributes, location, role, flowConfiguration })
    return {
      shiftTypeSet: findShiftTypeSetForShift(shiftTypeSets, shift),
      allowedOnCallShiftTypes: flowConfiguration.settings?.allowedOnCallShiftTypes,
    }
  }
}

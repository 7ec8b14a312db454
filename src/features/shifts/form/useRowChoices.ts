/*
 * Works out what shift types and on-call duties a row can be offered. The hook reads four lists
 * from the store once, and the function it returns is a plain one that can be called for one row
 * after another. Each call looks up location, role and flow configuration, gives undefined if one
 * of them isn't found, and otherwise describes the row as a shift to find its set of types.
 */
import { useSyncResource } from '@/core/store/readers'
import { findShiftTypeSetForShift } from '@/domain/rates/rules/priority'
import { findById } from '@/domain/rates/worker/agreements'
import type { Shift } from '@/domain/records/shifts'
import type { OfferedChoices } from '@/domain/weekSchedule/shiftTypes'
import type { ShiftDayValues } from './shiftDays'
import { buildShiftOfRow, type ShiftBatchFields } from './shiftOfRow'

/** Gives the function that says what a row can choose from: of new shifts once their basics are chosen. */
export function useRowChoices() {
  const locations = useSyncResource('locations')
  const roles = useSyncResource('roles')
  const flowConfigurations = useSyncResource('flowConfigurations')
  const shiftTypeSets = useSyncResource('shiftTypeSets')
  return (
    attributes: ShiftBatchFields | undefined,
    row: ShiftDayValues | undefined,
    /** The one that is edited. */
    shift?: Shift,
  ): OfferedChoices | undefined => {
    // The batch fields replace the edited shift as a whole: an id that they lack isn't taken from
    // the shift.
    const source = attributes ?? shift
    const location = findById(locations, source?.location_id)
    const role = findById(roles, source?.role_id)
    const flowConfiguration = findById(flowConfigurations, source?.flow_configuration_id)
    if (!location || !role || !flowConfiguration) return undefined
    const described = buildShiftOfRow({ row, shift, attributes, location, role, flowConfiguration })
    return {
      shiftTypeSet: findShiftTypeSetForShift(shiftTypeSets, described),
      allowedOnCallShiftTypes: flowConfiguration.settings?.allowedOnCallShiftTypes,
    }
  }
}

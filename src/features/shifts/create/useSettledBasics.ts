/*
 * Keeps the basic fields of shifts in a form consistent with each other. The hook reads the
 * current values, looks up the records they point to, and lets `settleBasics` work out what the
 * fields should hold under the present rules. Differences are written back to the form, which
 * brings them in again as new values until nothing changes. What it returns serves display: the
 * values, the chosen configuration, the matching ones and the pool options.
 */
import { isEqual } from 'es-toolkit'
import { useEffect, useLayoutEffect, useMemo, useRef } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import type { FlowConfiguration } from '@/domain/records/settings'
import { useLaborRelations } from '@/domain/store/tenantSettings'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useFormValuesByName } from '../form/useFormValuesByName'
import {
  describeShift,
  type SettledBasics,
  type ShiftBasics,
  settleBasics,
  shiftBasicsNames,
} from './settleBasics'
import { useMatchingFlowConfigurations } from './useMatchingFlowConfigurations'
import { type PoolOption, useShiftPoolOptions } from './useShiftPoolOptions'

interface ShownBasics {
  values: ShiftBasics
  configuration: FlowConfiguration | null
  matching: readonly FlowConfiguration[]
  poolOptions: readonly PoolOption[]
}

/** The basics of the shifts in the form, which follow each other with every choice; `name` is their path. */
export function useSettledBasics(name: string, isEditing: boolean): ShownBasics {
  const { register, setValue } = useEnclosingForm('useSettledBasics')
  const values = useFormValuesByName<ShiftBasics>(shiftBasicsNames.map((field) => `${name}.${field}`))
  const flowConfigurations = useSyncResource('flowConfigurations')
  const location = useSyncModel('locations', values.location_id)
  const configuration = useSyncModel('flowConfigurations', values.flow_configuration_id)
  const poolOptions = useShiftPoolOptions(location, values.role_id)
  const laborRelations = useLaborRelations()
  const isStaff = isStaffUser(useAuthContext()?.user)
  const last = useRef<SettledBasics>(undefined)

  // some have no input of their own
  useEffect(() => register(shiftBasicsNames.map((field) => `${name}.${field}`)), [register, name])

  // A layout effect runs before the browser paints, so a choice and the fields that follow from it
  // appear together.
  useLayoutEffect(() => {
    const poolIds = poolOptions.map(({ value }) => value)
    const rules = { location, flowConfigurations, poolIds, laborRelations, isStaff, isEditing }
    // The previous outcome goes in with the new values; it is undefined on the first run. A ref
    // holds it, so storing it causes no render.
    last.current = settleBasics(values, rules, last.current)
    for (const field of shiftBasicsNames) {
      const next = last.current.values[field]
      // Compared by content, since a list or object may be equal without being the same one.
      // Writing equal values too could keep this effect running on its own changes.
      if (!isEqual(next, values[field])) setValue(`${name}.${field}`, next)
    }
  }, [values, location, flowConfigurations, poolOptions, laborRelations, isStaff, isEditing, name, setValue])

  const shift = useMemo(() => describeShift(values, location), [values, location])
  return { values, configuration, matching: useMatchingFlowConfigurations({ shift }), poolOptions }
}

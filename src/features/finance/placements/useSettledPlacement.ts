import { isEqual } from 'es-toolkit'
import { useRef } from 'react'
import { findFittingTypes, findLastDay } from '@/blocks/placements/newPlacement'
import { useToday } from '@/core/dates/useToday'
import { useSyncModel, useSyncResource } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import type { CreatedPlacement } from '@/domain/actions/placements'
import type { PlacementSettings, PlacementType } from '@/domain/records/shifts'
import { comesBackAs } from '@/ui/forms/engine/followSource'
import type { FormApi } from '@/ui/forms/engine/form'
import { useFormData } from '@/ui/forms/useFormData'

const noSettings: PlacementSettings = {}

/**
 * Keeps the fields of a new placement that follow from others in step with them. Gives the types that fit,
 * once it is known who does what where.
 */
export function useSettledPlacement(
  form: FormApi<CreatedPlacement>,
  placementTypes: readonly PlacementType[],
): PlacementType[] | undefined {
  const { setValue } = form
  const worker_id = useFormData<CreatedPlacement['worker_id']>('worker_id', form)
  const client_id = useFormData<CreatedPlacement['client_id']>('client_id', form)
  const role_id = useFormData<CreatedPlacement['role_id']>('role_id', form)
  const location_ids = useFormData<CreatedPlacement['location_ids']>('location_ids', form)
  const typeId = useFormData<CreatedPlacement['placement_type_id']>('placement_type_id', form)
  const validFrom = useFormData<CreatedPlacement['valid_from']>('valid_from', form)
  const lastDay = useFormData<CreatedPlacement['valid_through']>('valid_through', form)
  const extraDays = useFormData<number | null>('settings.auto_extend_with_x_days', form)

  // a role that another worker lacks goes
  const roleIds = useSyncModel('workers', worker_id)?.role_ids
  useChange(worker_id, () => {
    if (roleIds?.length === 1) setValue('role_id', roleIds[0])
    else if (role_id && roleIds && !roleIds.includes(role_id)) setValue('role_id', null)
  })

  const clients = useSyncResource('clients')
  const fitting = findFittingTypes(
    placementTypes,
    { worker_id, client_id, role_id, location_ids },
    { clients },
  )
  const today = useToday()
  // the period only shows once there are types; until then nobody has seen that it starts when the page was opened
  useChange(today, () => {
    if (!fitting?.length) setValue('valid_from', today)
  })
  const isUnfit = Boolean(typeId && fitting && !fitting.some(({ id }) => id === typeId))
  useChange(isUnfit, () => {
    if (isUnfit) setValue('placement_type_id', null)
  })

  const settings = useFormData<object | undefined>('settings', form)
  const type = placementTypes.find(({ id }) => id === typeId)
  const defaults = type?.default_placement_settings ?? noSettings
  const startedFrom = useRef(defaults)
  function bringDefaults(isOtherType: boolean) {
    const current = new Map(Object.entries(settings ?? {}))
    const before = new Map(Object.entries(startedFrom.current))
    // of the type before, only what someone has changed stays
    for (const [name, value] of before) {
      if (!(name in defaults) && isEqual(current.get(name), value)) setValue(`settings.${name}`, null)
    }
    for (const [name, value] of Object.entries(defaults)) {
      const isNew = !isEqual(before.get(name), value) && comesBackAs(before.get(name), current.get(name))
      if (isOtherType || isNew) setValue(`settings.${name}`, value)
    }
    // that of one that went on by itself: this one would end there
    const { auto_extend_with_x_days: days } = startedFrom.current
    const isBrought = days && days === extraDays && lastDay === findLastDay(validFrom, days)
    if (isBrought && !defaults.auto_extend_with_x_days) setValue('valid_through', null)
    startedFrom.current = defaults
  }
  useChange(typeId, () => bringDefaults(true))
  // a colleague may change them after the page was opened
  useChange(defaults, () => {
    if (type && startedFrom.current !== defaults) bringDefaults(false)
  })
  const broughtLastDay = useRef(findLastDay(validFrom, extraDays))
  useChange(`${validFrom} ${extraDays}`, () => {
    const nextLastDay = findLastDay(validFrom, extraDays)
    if (!nextLastDay) return
    // one that someone has chosen stays
    if (!lastDay || lastDay === broughtLastDay.current) setValue('valid_through', nextLastDay)
    broughtLastDay.current = nextLastDay
  })
  return fitting
}

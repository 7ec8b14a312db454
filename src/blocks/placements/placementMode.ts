/*
 * Registers the modes of a placement with an icon and a colour for each, for use as a column's
 * data type.
 */
import { type KeyOf, registerEnum } from '@/core/enums/registry'
import { placementModeKeys } from '@/domain/records/enumKeys'

/** How a placement came about. */
export const PlacementMode = registerEnum('PlacementMode', placementModeKeys, {
  Automatic: { icon: 'bolt-auto', color: 'primary' },
  Manual: { icon: 'calendar-circle-plus', color: 'secondary' },
})
/**
 * Shares its name with the value, so one import gives both.
 */
export type PlacementMode = KeyOf<typeof PlacementMode>

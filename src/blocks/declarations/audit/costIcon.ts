/*
 * Gives the icon of a cost component, or that of its type when its own is empty.
 */
import { CostComponentType } from '@/domain/enums/costs'
import type { CostComponent } from '@/domain/records/rates'
import type { IconName } from '@/ui/icons/iconNames'
import { toIconName } from '@/ui/icons/toIconName'

export const getCostIcon = ({ icon, type }: CostComponent): IconName | undefined =>
  toIconName(icon || CostComponentType.enum[type].icon)

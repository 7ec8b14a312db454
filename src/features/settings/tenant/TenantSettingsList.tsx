/*
 * Lists the types of settings, each with its icon, color and name and a link to its edit page.
 * Only the type of a setting is used, also as key and in the link, so each type may occur once.
 */
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { TenantSetting } from '@/domain/records/tenantSettings'
import { List } from '@/ui/lists/List'
import { getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { TenantSettingType } from './tenantSettingTypes'

const routes = staffRoutes.settings('tenantSettings')

/** The settings by the names of their types. */
export function TenantSettingsList({ settings }: { settings: readonly Pick<TenantSetting, 'type'>[] }) {
  const nameType = useEnumLabel(TenantSettingType)
  // Sorted by the type itself, not by its translated name. The map makes a new array, so the sort
  // leaves the given settings alone.
  const types = settings.map(({ type }) => type).sort()
  return (
    <List
      rounded
      items={types.map((type) => ({
        key: type,
        icon: getEnumIcon(TenantSettingType, type),
        color: TenantSettingType.enum[type].color,
        title: type,
        body: nameType(type),
        linkTo: routes.edit(type),
      }))}
    />
  )
}

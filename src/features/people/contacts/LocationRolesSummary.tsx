/*
 * Shows, for each role a contact holds, an icon with the number of locations where it holds it.
 * The locations are looked up in the store by the ids in the role map, then named and sorted once;
 * each role picks its own from that list. Because everything is counted from locations that were
 * found, ids without a record add nothing.
 */
import { sortBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { useSyncModels } from '@/core/store/readers'
import { ClientContactLocationRole } from '@/domain/enums/people'
import { ListTooltipLabel } from '@/domain/labels/ListTooltipLabel'
import { getLocationName } from '@/domain/labels/locationName'
import type { ClientContact } from '@/domain/records/people'
import { modelIcons } from '@/ui/icons/modelIcons'
import { getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { Flex } from '@/ui/primitives/layout/Flex'

interface LocationRolesSummaryProps {
  /**
   * Maps a location id to the roles held there.
   */
  locationRoles: ClientContact['location_roles']
}

/** Each role that a contact has, with the number of locations; those are listed on hover. */
export function LocationRolesSummary({ locationRoles }: LocationRolesSummaryProps) {
  const translateEnum = useTranslateEnum()
  // Object keys are strings, while the store is asked for numeric ids.
  const locations = useSyncModels('locations', Object.keys(locationRoles).map(Number))
  // Sorted by name without regard to case, so "bar" comes before "Keuken". The lists per role are
  // filtered from this one and keep its order.
  const items = useMemo(
    () =>
      sortBy(
        locations.map((location) => ({
          key: location.id,
          label: getLocationName(location),
          icon: modelIcons.location.icon,
        })),
        [({ label }) => label.toLowerCase()],
      ),
    [locations],
  )
  // what a contact may do at a deleted location stays with the contact
  const held = new Set(items.flatMap(({ key }) => locationRoles[key] ?? []))
  // Roles follow the order of the enum, not the order in which the contact got them. With role A
  // at locations 5 and 6 and role B only at 6, A shows 2 and B shows 1; if 6 has been deleted, A
  // shows 1 and B disappears.
  return (
    <Flex wrap gap={[1, 3]}>
      {ClientContactLocationRole.keys
        .filter((role) => held.has(role))
        .map((role) => {
          const look = {
            icon: getEnumIcon(ClientContactLocationRole, role),
            color: ClientContactLocationRole.enum[role].color,
          }
          // Has at least one entry, since a role is only in "held" if one of these items has it.
          // The optional chaining covers locations without an entry in the map.
          const places = items.filter(({ key }) => locationRoles[key]?.includes(role))
          return (
            <ListTooltipLabel
              key={role}
              {...look}
              label={places.length}
              items={places}
              tooltip={{ title: translateEnum(ClientContactLocationRole, role), icon: look.icon }}
            />
          )
        })}
    </Flex>
  )
}

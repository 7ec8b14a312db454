/*
 * Sums up a list of roles in one of three forms: a muted count when it is empty, labels side by
 * side when it is short, and otherwise a count whose tooltip lists them.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Role } from '@/domain/records/settings'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { ListTooltipLabel } from './ListTooltipLabel'
import { RoleLabel } from './RoleLabel'
import { useTitleOfRole } from './roleTitle'

interface RolesSummaryProps {
  roles: readonly Role[]
  /** More than so many are only counted. */
  maxToDisplay?: number
}

export function RolesSummary({ roles, maxToDisplay = 2 }: RolesSummaryProps) {
  const word = useBundleTranslator('words')
  const titleOf = useTitleOfRole()
  const count = word('x-roles', { count: roles.length })
  if (!roles.length) return <IconLabel icon="tag" color="muted" labelColor="muted" label={count} />
  // With the default of 2, two roles are written out and three become a count.
  if (roles.length > maxToDisplay) {
    const items = roles.map((role) => ({
      key: role.id,
      label: titleOf(role),
      icon: toIconName(role.icon || 'tag'),
    }))
    return <ListTooltipLabel icon="info-circle" color="secondary" label={count} items={items} />
  }
  // RoleLabel looks each role up by id, so one that the store lacks draws nothing here.
  return (
    <Flex wrap gap={[1, 3]}>
      {roles.map((role) => (
        <RoleLabel key={role.id} role={role} />
      ))}
    </Flex>
  )
}

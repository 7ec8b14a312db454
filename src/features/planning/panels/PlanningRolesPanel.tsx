/*
 * Does for roles what the locations panel does for locations: the keys of roleColors decide what
 * is listed, and the shifts supply the number of workers. Each role also shows its own icon beside
 * its title.
 */
import { sumBy } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import { toIconName } from '@/ui/icons/toIconName'
import { usePlanning } from '../board/planningContext'
import { LegendList } from './LegendList'
import { PlanningPanel } from './PlanningPanel'

/** Which colour each role has, and how many people it needs; only when there are several. */
export function PlanningRolesPanel() {
  const { t, tt } = useI18n('modules.planning.panels.roles')
  const { shifts, roleColors } = usePlanning()
  const roles = useSyncModels('roles', Object.keys(roleColors))
  if (roles.length < 2) return null
  // Only shifts whose role_id matches add to a count, and one without a number adds 1. A role that
  // no shift asks for stays in the legend with 0.
  const items = roles.map(({ id, title, icon }) => ({
    key: id,
    color: roleColors[id] ?? '',
    label: tt(title),
    icon: toIconName(icon ?? undefined),
    count: sumBy(shifts, (shift) => (shift.role_id === id ? (shift.number_of_workers ?? 1) : 0)),
  }))
  return (
    <PlanningPanel title={t('title')} icon="tags">
      <LegendList items={items} />
    </PlanningPanel>
  )
}

/*
 * Builds the menu entries for pools, grouped under a heading for each type in `sections` and
 * sorted by title. A type without pools leaves out its heading too.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { compareNaturally } from '@/core/text/naturalOrder'
import { MenuSectionHeading } from '@/shell/navigation/MenuSectionHeading'
import { NavigationMenuItem } from '@/shell/navigation/NavigationMenuItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { usePoolLink } from './usePoolLink'

/**
 * The order here is the order in the menu; each pair holds a pool type and the translation key of
 * its heading.
 */
const sections = [
  ['Planning', 'planning-pools'],
  ['Workers', 'worker-pools'],
] as const

/** The pools that shifts are planned with, in the menu of their section. */
export function PoolsSubMenu() {
  const t = useBundleTranslator('staff.pools.submenu')
  const getLink = usePoolLink()
  const pools = useSyncResource('pools')
  return sections.map(([type, heading]) => {
    // Sorting follows the filling in of titles, so an untitled pool 7 takes its place as `Pool 7`.
    // It reorders the new array from `map`, not the list of the store.
    const items = pools
      .filter(({ pool_type }) => pool_type === type)
      .map((pool) => ({
        key: `pool:${pool.id}`,
        icon: modelIcons.pool.icon,
        title: pool.title || `Pool ${pool.id}`,
        path: getLink(pool),
      }))
      .sort((one, other) => compareNaturally(one.title, other.title))
    return (
      items.length > 0 && [
        <MenuSectionHeading key={type}>{t(heading)}</MenuSectionHeading>,
        ...items.map((item) => <NavigationMenuItem key={item.key} item={item} />),
      ]
    )
  })
}

/*
 * Builds menu entries for the synced report configurations, sorted by title and then grouped under
 * a heading for each base model.
 */
import { groupBy } from 'es-toolkit'
import { Fragment } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { compareNaturally } from '@/core/text/naturalOrder'
import { MenuSectionHeading } from '@/shell/navigation/MenuSectionHeading'
import { NavigationMenuItem } from '@/shell/navigation/NavigationMenuItem'

/** The reports that can be made, by what they are about. */
export function ReportsSubMenu() {
  const t = useBundleTranslator('components.reports.sub-menu')
  // toSorted makes a copy, which leaves the array from the store in its own order.
  const sorted = useSyncResource('reportConfigurations').toSorted((one, other) =>
    compareNaturally(one.title, other.title),
  )
  // Groups keep the order in which the sorted titles first reach them: Afwezigheid (Shift),
  // Klanten (Client), Uren (Shift) puts Shift first, with two entries.
  const groups = Object.entries(groupBy(sorted, ({ base_model }) => base_model))
  return groups.map(([model, configurations]) => (
    <Fragment key={model}>
      <MenuSectionHeading>{t(model)}</MenuSectionHeading>
      {configurations.map(({ id, title }) => (
        <NavigationMenuItem
          key={id}
          item={{
            ...{ key: `report:${id}`, icon: 'file-excel', title },
            path: staffRoutes.reports.generate(id),
          }}
        />
      ))}
    </Fragment>
  ))
}

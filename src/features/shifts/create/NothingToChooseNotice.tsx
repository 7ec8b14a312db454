import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Callout } from '@/ui/primitives/notices/Callout'

/** Where an agency that has only just begun adds what shifts are made of. */
export function NothingToChooseNotice() {
  const { t } = useI18n('components.shifts.create-shifts.nothing-to-choose')
  const ofClients = useBundleTranslator('staff.clients')
  const ofRoles = useBundleTranslator('settings.roles')
  const hasLocations = useSyncResource('locations').length > 0
  const hasRoles = useSyncResource('roles').some(({ is_archived }) => !is_archived)
  const missing = compact([
    !hasLocations && {
      message: t('locations'),
      add: { icon: modelIcons.client.icon, label: ofClients('add'), uri: staffRoutes.clients.create },
    },
    !hasRoles && {
      message: ofRoles('none'),
      add: { icon: modelIcons.role.icon, label: ofRoles('add'), uri: staffRoutes.settings('roles').create },
    },
  ])
  return missing.map(({ message, add }) => (
    <Callout key={message} message={message} actions={[{ ...add, openLinkInNewTab: true }]} />
  ))
}

/*
 * Looks in the synced store for something to build a shift from, and shows a notice with a way to
 * add it where that lacks. Locations and roles are checked apart, so neither, one or both notices
 * can show.
 */
import { NothingYetNotice } from '@/blocks/settings/NothingYetNotice'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { Callout } from '@/ui/primitives/notices/Callout'

/** Where an agency that has only just begun adds what shifts are made of. */
export function NothingToChooseNotice() {
  const { t } = useI18n('components.shifts.create-shifts.nothing-to-choose')
  const ofClients = useBundleTranslator('staff.clients')
  const ofRoles = useBundleTranslator('settings.roles')
  const hasLocations = useSyncResource('locations').length > 0
  // Archived roles don't count: with two roles that are both archived, some() gives false and the
  // notice shows, as it does for an empty list.
  const hasRoles = useSyncResource('roles').some(({ is_archived }) => !is_archived)
  return (
    <>
      {!hasLocations && (
        <Callout
          message={t('locations')}
          actions={[
            {
              ...{ key: 'create', icon: 'plus', label: ofClients('add') },
              uri: staffRoutes.clients.create,
              openLinkInNewTab: true,
            },
          ]}
        />
      )}
      {!hasRoles && <NothingYetNotice resource="roles" message={ofRoles('none')} label={ofRoles('add')} />}
    </>
  )
}

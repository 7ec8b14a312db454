/*
 * Frames the pages of one location with a breadcrumb to its client, badges, an action for adding
 * shifts and a sidebar with notes. The location's `client_id` ties these together: it gives the
 * link to the client as well as the contact behind the badges.
 */
import { useMemo } from 'react'
import { useSignupStateBadges } from '@/blocks/people/signupState'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import type { Location } from '@/domain/records/people'
import { NotesSidebar } from '@/shell/notes/NotesSidebar'
import { BreadcrumbProvider } from '@/shell/routes/BreadcrumbProvider'
import { SubNavigationLayout } from '@/shell/subnav/SubNavigationLayout'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useClientVerificationState } from '../clients/verification/useClientVerificationState'

/** The page of a location, around its sub-pages. */
export function LocationShowPage({ location }: { location: Location }) {
  const { t } = useI18n('staff.locations')
  const { client_id: clientId, client } = location
  // The badges thus show the signup state of a contact found through the client, not something
  // stored on the location.
  const { contact } = useClientVerificationState({ id: clientId })
  // Depends on the id and the name rather than on `client`, so a new client object with the same
  // name doesn't make a new breadcrumb.
  const clientPage = useMemo(
    () => [{ routeKey: 'clients.show', uri: staffRoutes.clients.show(clientId).$, title: client?.name }],
    [clientId, client?.name],
  )
  return (
    <BreadcrumbProvider append={clientPage}>
      <SubNavigationLayout
        icon={modelIcons.location.icon}
        badges={useSignupStateBadges(contact?.user)}
        actions={[
          {
            key: 'add-shifts',
            icon: 'calendar-plus',
            label: t('create-shifts'),
            uri: staffRoutes.shifts.create({ locatie: location.id }),
          },
        ]}
        sidebar={<NotesSidebar model={location} />}
      />
    </BreadcrumbProvider>
  )
}

/*
 * Lists the open shifts of a client in two sections: those for which the client picks the workers,
 * and the others. Each section is drawn only if it has shifts, and ClientRequestList makes
 * requests of them. With neither, a message takes their place, with a button to create shifts for
 * those who may.
 */
import { partition } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { compact } from '@/core/util/lists'
import { useClientOpenShifts } from '@/domain/clients/currentClient'
import { useCanCreateShifts, useClientContactLocations } from '@/domain/shifts/permissions'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { ContentSection } from '@/ui/primitives/layout/ContentSection'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { ClientRequestList } from './ClientRequestList'

/** What a client has asked for and still waits for. */
export function ClientRequestsPage() {
  const { t } = useI18n('client.request.index')
  const { showCreateShiftsPage } = useCanCreateShifts()
  // The split has to come before the grouping into requests, since ClientRequestList expects
  // shifts of one kind. Both halves keep the order of the original list.
  const [bookable, planned] = partition(
    useClientOpenShifts(),
    ({ flow_preset }) => flow_preset === 'ClientCanBook',
  )
  const managed = useClientContactLocations('Edit')
  // One bookable shift at a location that the user may edit is enough, even if the rest are
  // elsewhere. This only picks the text of the intro; it doesn't filter the list.
  const mayBook = bookable.some(({ location_id }) => managed.some(({ id }) => id === location_id))
  // The key and the intro are pieces of translation keys, such as book-as-client.intro-read-only.
  // The const assertion keeps them as literal types rather than plain strings.
  const kinds = [
    {
      key: 'book-as-client',
      icon: modelIcons.optation.icon,
      shifts: bookable,
      intro: mayBook ? 'intro' : 'intro-read-only',
    },
    { key: 'planner', icon: 'user-magnifying-glass', shifts: planned, intro: 'intro' },
  ] as const
  return (
    <Page type="Content">
      <Flex vertical gap={3} fontSize={2}>
        {!bookable.length && !planned.length && (
          <Callout
            message={t(`no-shifts.${showCreateShiftsPage ? 'message' : 'message-read-only'}`)}
            actions={compact([
              showCreateShiftsPage && {
                key: 'create-shifts',
                icon: 'calendar-plus',
                label: t('no-shifts.create-shifts'),
                uri: clientRoutes.requests.create(),
              },
            ])}
          />
        )}
        {kinds.map(
          ({ key, icon, shifts, intro }) =>
            shifts.length > 0 && (
              <ContentSection key={key} title={t(`${key}.title`)} icon={icon}>
                <Markdown source={t(`${key}.${intro}`)} />
                <ClientRequestList shifts={shifts} />
              </ContentSection>
            ),
        )}
      </Flex>
    </Page>
  )
}

/*
 * Builds the client's start page from cards that each read their own data and decide for
 * themselves whether to appear. The page only sets their order and starts the syncing. Cards for
 * requesting shifts and for open shifts return nothing when there is no permission or no shift,
 * while the timetable card stays even at a count of zero. The counts come from the records that
 * the hooks hand over and are worked out anew on each render.
 */
import { useToday } from '@/core/dates/useToday'
import { useI18n } from '@/core/i18n/useI18n'
import { clientRoutes } from '@/core/routes/clientRoutes'
import { countInterestedWorkers, useClientOpenShifts } from '@/domain/clients/currentClient'
import { useCanCreateShifts, useClientContactLocations } from '@/domain/shifts/permissions'
import { useUpcomingBookedShifts } from '@/domain/shifts/useShifts'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useShiftsAwaitingApproval } from '../../portal/awaitingApproval'
import { HoursToApproveCard } from '../../portal/HoursToApproveCard'
import { MobileAppAdvertCard } from '../../portal/MobileAppAdvertCard'
import { MobileTenantLogo } from '../../portal/MobileTenantLogo'
import { PortalCards } from '../../portal/PortalCards'
import { useSyncOnMount } from '../../portal/useSyncOnMount'

/** What asks for the client's attention, and the ways to the rest. */
export function ClientDashboardPage() {
  // This hook and the next are called for their effect alone; neither result is used here.
  useSyncOnMount()
  useToday()
  return (
    <Page type="Bare" scroll>
      <MobileTenantLogo margin={[3, 0, 1]} />
      <PortalCards>
        <AuditCard />
        <RequestShiftsCard />
        <OpenShiftsCard />
        <TimetableCard />
        <MobileAppAdvertCard />
      </PortalCards>
    </Page>
  )
}

/** Counts only the hours that the contact may approve. */
function AuditCard() {
  // These are the locations where the contact has the role for approving declarations. A shift
  // counts only if its location is among them, so with no such location the count is 0.
  const locations = useClientContactLocations('DeclarationApproval')
  const count = useShiftsAwaitingApproval('Client').filter(({ location_id }) =>
    locations.some(({ id }) => id === location_id),
  ).length
  return (
    <HoursToApproveCard
      namespace="client.declarations.audit-declarations"
      count={count}
      linkTo={clientRoutes.declarations.audit}
    />
  )
}

function RequestShiftsCard() {
  const { t } = useI18n('client.dashboard.request-shifts')
  // The hook sits in the condition but still runs on every render, after useI18n, so the order of
  // hooks stays the same whether or not the card appears.
  if (!useCanCreateShifts().showCreateShiftsPage) return null
  return (
    <CardListItem
      icon="calendar-plus"
      title={t('title')}
      body={t('body')}
      linkTo={clientRoutes.requests.create()}
    />
  )
}

/**
 * The two figures have different bases: the first counts all open shifts, the second only the
 * workers interested in those that the client books itself. With three open shifts of which one is
 * ClientCanBook, the card says 3 and counts the workers of that one. At 0 workers the second entry
 * is false instead of an item.
 */
function OpenShiftsCard() {
  const { t } = useI18n('client.dashboard.open-shifts')
  const shifts = useClientOpenShifts()
  // the agency chooses from the others, whom the requests don't show
  const workerCount = countInterestedWorkers(
    shifts.filter(({ flow_preset }) => flow_preset === 'ClientCanBook'),
  )
  if (!shifts.length) return null
  return (
    <CardListItem
      icon={modelIcons.request.icon}
      title={t('title')}
      body={t('body')}
      meta={[
        { key: 'open-shifts', icon: 'calendar', label: t('status', { count: shifts.length }) },
        workerCount > 0 && {
          key: 'active-optation-workers',
          icon: modelIcons.optation.icon,
          color: 'attention',
          useColorForText: true,
          label: t('active-optation-workers', { count: workerCount }),
        },
      ]}
      linkTo={clientRoutes.requests.index}
    />
  )
}

/**
 * Only the number of upcoming booked shifts is used, not the shifts themselves.
 */
function TimetableCard() {
  const { t } = useI18n('client.dashboard.timetable')
  const { length: count } = useUpcomingBookedShifts()
  return (
    <CardListItem
      icon="calendar-week"
      title={t('title')}
      body={t('body')}
      meta={[{ key: 'booked-shifts', icon: 'calendar', label: t('status', { count }) }]}
      linkTo={clientRoutes.calendar.index}
    />
  )
}

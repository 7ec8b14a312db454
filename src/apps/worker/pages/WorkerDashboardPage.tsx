/*
 * Puts together the dashboard of the signed-in worker as a column of cards, the more pressing ones
 * above the general ways in. The cards take no data from the page, except for the placements,
 * which are handed the worker; the others read the synced store or a context themselves. The cards
 * for company details and for an availability request render nothing when there is nothing to ask,
 * while those for finding work and for planning stay and show a count, even of zero.
 */
import { sumBy } from 'es-toolkit'
import { useSelfBillingCompanyWarning } from '@/blocks/profile/company/useSelfBillingCompanyWarning'
import { toApiDate } from '@/core/dates/parse'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { useFindWork } from '@/domain/find-work/context'
import { useSyncFilteredModels } from '@/domain/store/useSyncFilteredModels'
import { useAuthenticatedWorker } from '@/domain/workers/useAuthenticatedWorker'
import { CardListItem } from '@/shell/dataviews/list/CardListItem'
import { Page } from '@/shell/page/Page'
import { modelIcons } from '@/ui/icons/modelIcons'
import { MobileAppAdvertCard } from '../../portal/MobileAppAdvertCard'
import { MobileTenantLogo } from '../../portal/MobileTenantLogo'
import { PortalCards } from '../../portal/PortalCards'
import { useSyncOnMount } from '../../portal/useSyncOnMount'
import { useFirstOpenAvailabilityRequest } from '../availability/openRequests'
import { isPlannedFrom } from '../calendar/dayStates'
import { CorrectionsCard } from '../declarations/CorrectionsCard'
import { WorkerPlacementCards } from '../declarations/WorkerPlacementCards'

const { availability, calendar, findWork, myProfile } = workerAppRoutes

/** What asks for the worker's attention, and the ways to the rest. */
export function WorkerDashboardPage() {
  useSyncOnMount()
  useToday()
  return (
    <Page type="Bare" scroll>
      <MobileTenantLogo margin={[3, 0, 1]} />
      <PortalCards>
        <CorrectionsCard />
        <CompanyDetailsCard />
        <WorkerPlacementCards worker={useAuthenticatedWorker()} />
        <AvailabilityRequestCard />
        <FindWorkCard />
        <PlanningCard />
        <MobileAppAdvertCard />
      </PortalCards>
    </Page>
  )
}

function CompanyDetailsCard() {
  const { t } = useI18n('auth.my-profile.index.company')
  // The hook sits in the condition itself, so it runs on every render, also when the card stays
  // away.
  if (!useSelfBillingCompanyWarning()) return null
  return (
    <CardListItem
      icon="suitcase"
      title={t('title')}
      body={t('body')}
      warning={t('self-billing')}
      linkTo={myProfile.company}
    />
  )
}

function AvailabilityRequestCard() {
  const { t } = useI18n('worker.availability-request')
  const { formatDate } = useLocale()
  // At most one request is shown, the first that is open; the next can take its place once this
  // one is answered.
  const request = useFirstOpenAvailabilityRequest(useAuthenticatedWorker())
  if (!request) return null
  const { id, from_date, through_date } = request
  // The period starts at the later of the first day asked for and today. Dates written as
  // year-month-day sort as text in order of time, so the last one after sorting is the later: a
  // request from 2027-03-25 that is seen on 2027-03-27 reads as from the 27th.
  return (
    <CardListItem
      icon={modelIcons.availabilityRequest.icon}
      title={t('title')}
      body={t('body')}
      warning={t('status', {
        from: formatDate([from_date, toApiDate('Today')].toSorted().at(-1)),
        through: formatDate(through_date),
      })}
      warningIcon="calendar"
      linkTo={availability.update({ aanvraag: id })}
    />
  )
}

function FindWorkCard() {
  const { t } = useI18n('worker.dashboard.find-work')
  // Adds up the lengths of the groups: groups of 2 and 3 shifts give 5, and no groups give 0. A
  // shift that stood in two groups would count twice.
  const count = sumBy(useFindWork().groups, ({ shifts }) => shifts.length)
  return (
    <CardListItem
      icon="search"
      title={t('title')}
      body={t('body')}
      warning={t('status', { count })}
      warningIcon="calendar"
      linkTo={findWork.index}
    />
  )
}

function PlanningCard() {
  const { t } = useI18n('worker.dashboard.planning')
  const { id } = useAuthenticatedWorker()
  // the store also holds what others got that the worker responded to
  const booked = useSyncFilteredModels('shifts', { worker_id: id, status: 'Booked' })
  // The hook runs once, to make the test that filter then applies to the shifts; calling it inside
  // a callback for each shift would break the rules of hooks.
  const count = booked.filter(isPlannedFrom(useToday())).length
  return (
    <CardListItem
      icon="rectangle-list"
      title={t('title')}
      body={t('body')}
      meta={[{ key: 'status', icon: 'calendar', label: t('status', { count }) }]}
      linkTo={`${calendar.index}?view=Planning`}
    />
  )
}

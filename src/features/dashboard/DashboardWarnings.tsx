/*
 * Gathers the warnings for staff into one list of cards, or draws nothing when there are none.
 * Synced records go through the find functions, which give places without an approver or a booker,
 * salary houses that end and shifts without rates; approvable shifts and worker documents come
 * from hooks of their own. Each finding becomes a card that links to where staff can act on it.
 * The cards keep a fixed order: approvals, rates, salary houses, clients, documents.
 */
import { useMemo } from 'react'
import { useLoadedApprovableShifts } from '@/blocks/declarations/audit/useShiftsWithApprovableDeclarations'
import { useModelDocuments } from '@/blocks/documents/useModelDocuments'
import { useToday } from '@/core/dates/useToday'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResources } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import { findLocationsWithoutApprover } from '@/domain/declarations/approvableShifts'
import { LaborRelation } from '@/domain/enums/people'
import { getLocationName } from '@/domain/labels/locationName'
import { useRoleTitle } from '@/domain/labels/roleTitle'
import { CardList } from '@/shell/dataviews/list/CardList'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { findLocationsWithoutBooker } from './bookableLocations'
import { findEndingSalaryHouses } from './endingSalaryHouses'
import { findUnpricedShifts } from './unpricedShifts'

/** Milliseconds for which a warning may be late: what it is about are megabytes. */
const warningTime = 300_000

/** Kinds of work without rates: once these are done, the next ones show. */
const maxUnpriced = 2

/** What goes wrong unless staff do something about it. */
export function DashboardWarnings() {
  const { t } = useI18n('staff.dashboard.warnings')
  const { formatDate } = useLocale()
  const nameRole = useRoleTitle()
  const nameRelation = useEnumLabel(LaborRelation)
  // One set of records serves all four find functions, so a change in any of these resources can
  // make each of them run again.
  const resources = useSyncResources(
    'shifts',
    'clients',
    'locations',
    'clientContacts',
    'flowConfigurations',
    'salaryHouses',
    'workers',
  )
  const clients = useMemo(() => findLocationsWithoutBooker(resources), [resources])
  // The day is a dependency of the two memos below, so salary houses and rates are judged again
  // when it changes, even if no record does.
  const today = useToday()
  // Each entry brings lastDay for the title of its card, and isReturn, which picks one of two body
  // texts.
  const houses = useMemo(() => findEndingSalaryHouses(resources, today), [resources, today])
  const unpriced = useMemo(() => findUnpricedShifts(resources, today), [resources, today])
  const documents = useModelDocuments({ modelType: 'Worker', unverified: true, exceptExpired: true })
  const { records: approvable } = useLoadedApprovableShifts({ userType: 'Client' }, warningTime)
  // Until the approvable shifts are there, an empty list takes their place, so the other warnings
  // need not wait for them. It is made inside the memo, as a new list among the dependencies would
  // undo it.
  const unattended = useMemo(
    () => findLocationsWithoutApprover(approvable ?? [], resources),
    [approvable, resources],
  )
  // Comes after all the hooks, since React needs the same hooks on each render. One list that is
  // not empty is enough to show the item.
  if (![unattended, unpriced, clients, documents, houses].some(({ length }) => length)) return null
  // A condition such as unattended.length > 0 leaves false behind when it fails, and compact takes
  // that out. Approvals and documents thus give one card with a count or none, while salary houses
  // and clients give a card each. Their keys have a prefix because a house and a client may share
  // an id: house-8 and client-8 stay apart.
  return (
    <DashboardGridItem title={t('title')} icon="exclamation-square" color="danger" unpadded>
      <CardList
        items={compact([
          unattended.length > 0 && {
            key: 'approvals',
            color: 'danger' as const,
            icon: 'check-to-slot' as const,
            title: t('approvable-shifts-without-client-contacts.title'),
            body: t('approvable-shifts-without-client-contacts.message', { count: unattended.length }),
            linkTo: staffRoutes.administration.approvableDeclarations,
          },
          ...unpriced.slice(0, maxUnpriced).map((shifts) => {
            // Each entry is a group of shifts, whose first one lends its client, role and labor
            // relation to the card and its id to the key. The link takes the whole group along for
            // editing. Of five groups two get a card; once one of these is filled in, the third
            // moves up.
            const [first] = shifts
            return {
              key: `rates-${first?.id}`,
              color: 'danger' as const,
              icon: modelIcons.workerRate.icon,
              title: t('open-shifts-without-rates.title'),
              body: t('open-shifts-without-rates.message', { count: shifts.length }),
              meta: [
                { key: 'client', icon: modelIcons.client.icon, label: first?.client?.name },
                { key: 'role', icon: modelIcons.role.icon, label: nameRole({ role_id: first?.role_id }) },
                first?.labor_relation && {
                  key: 'labor-relation',
                  icon: toIconName(LaborRelation.enum[first.labor_relation].icon),
                  label: nameRelation(first.labor_relation),
                },
              ],
              linkTo: staffRoutes.shifts.edit(shifts),
            }
          }),
          ...houses.map(({ house, lastDay, isReturn }) => ({
            key: `house-${house.id}`,
            color: 'danger' as const,
            icon: modelIcons.salaryHouse.icon,
            title: t('salary-house-ends.title', { title: house.title, date: formatDate(lastDay) }),
            body: t(isReturn ? 'salary-house-ends.returns' : 'salary-house-ends.message'),
            linkTo: staffRoutes.settings('salaryHouses').edit(house.id),
          })),
          ...clients.map(({ client, locations }) => ({
            key: `client-${client.id}`,
            color: 'danger' as const,
            icon: 'user-check' as const,
            title: t('client-can-book-shifts-without-client-contacts.title', { client: client.name }),
            body: t('client-can-book-shifts-without-client-contacts.message'),
            meta: locations.map((location) => ({
              key: `loc-${location.id}`,
              icon: modelIcons.location.icon,
              label: getLocationName(location),
            })),
            linkTo: staffRoutes.clients.show(client.id).contacts,
          })),
          documents.length > 0 && {
            key: 'documents',
            color: 'danger' as const,
            icon: 'folder-check' as const,
            title: t('unverified-worker-documents.title'),
            body: t('unverified-worker-documents.message', { count: documents.length }),
            linkTo: staffRoutes.workers.unverifiedDocuments,
          },
        ])}
      />
    </DashboardGridItem>
  )
}

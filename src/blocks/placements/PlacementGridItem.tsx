/*
 * Shows what is agreed in a placement as one dashboard card with three groups of properties: the
 * parties, the basics and the settings. PlacementGridItem gets each group from a hook and puts
 * them into a single PropertyGrid. The hooks look up the signed-in user themselves, because staff
 * see more than others, such as the type, the mode and the client. Rows that don't apply are
 * written as falsy entries in the lists; useParties and useBasics filter these out with compact.
 */
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { formatPersonName, getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { type PropertyDescriptor, PropertyGrid } from '@/domain/display/properties/PropertyGrid'
import { LabelLink } from '@/domain/labels/LabelLink'
import { getLocationName } from '@/domain/labels/locationName'
import { useLabelTarget } from '@/domain/labels/recordPage'
import type { Location } from '@/domain/records/people'
import type { Placement } from '@/domain/records/shifts'
import { DashboardGridItem } from '@/ui/grid/DashboardGridItem'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { getEnumIcon } from '@/ui/primitives/EnumValueIcon'
import { PlacementMode } from './placementMode'
import { usePlacementSettingsProperties } from './usePlacementSettingsProperties'
import { ValidityPeriod } from './ValidityPeriod'
import { WeekScheduleDisplay } from './WeekScheduleDisplay'

interface PlacementProps {
  placement: Placement
}

/** All that is agreed in a placement, as a card of a dashboard. */
export function PlacementGridItem({ placement }: PlacementProps) {
  const { t, word } = useI18n('modules.placements.details.grid-item')
  const isStaff = isStaffUser(useAuthContext()?.user)
  const parties = useParties({ placement })
  const basics = useBasics({ placement })
  const rules = usePlacementSettingsProperties(placement)
  // A placement without a week schedule leaves a falsy entry after the rules, not a row with an
  // empty schedule.
  const { week_schedule } = placement.settings
  // Editing is a staff route, so anyone else gets no actions at all.
  return (
    <DashboardGridItem
      icon={modelIcons.placement.icon}
      title={t('title')}
      actions={
        isStaff
          ? [
              {
                key: 'edit',
                icon: 'edit',
                label: t('edit'),
                uri: staffRoutes.administration.placements.show(placement.id).edit,
              },
            ]
          : undefined
      }
    >
      <PropertyGrid
        properties={[
          { key: 'models', properties: parties },
          { key: 'basics', properties: basics },
          {
            key: 'settings',
            label: word('settings'),
            properties: [
              ...rules,
              week_schedule && {
                key: 'week_schedule',
                icon: 'calendar-week',
                value: <WeekScheduleDisplay schedule={week_schedule} />,
              },
            ],
          },
        ]}
      />
    </DashboardGridItem>
  )
}

/** Who works where, and as what. */
function useParties({ placement }: PlacementProps): PropertyDescriptor[] {
  const { word, tt } = useI18n()
  const nameMode = useEnumLabel(PlacementMode)
  const isStaff = isStaffUser(useAuthContext()?.user)
  // The defaults let a placement without locations or contacts pass: no locations shows the empty
  // value, and no contacts adds no rows. They stand in for undefined, not for null.
  const { type, mode, worker, client, locations = [], role, client_contact_users = [] } = placement
  // Both targets are looked up before any condition, though only staff see the client row: hooks
  // have to run in the same order on each render.
  const workerPage = useLabelTarget('workers', worker, { link: true })
  const clientPage = useLabelTarget('clients', client, { link: true })
  // compact drops the rows that are false for this user. A row whose value is missing, such as a
  // placement without a worker, stays in the list as an object with an undefined value.
  return compact<PropertyDescriptor>([
    isStaff && {
      key: 'type',
      icon: modelIcons.placement.icon,
      value: type && (
        <LabelLink to={staffRoutes.settings('placementTypes').edit(type.id)}>{type.title}</LabelLink>
      ),
    },
    isStaff && { key: 'mode', icon: getEnumIcon(PlacementMode, mode), value: nameMode(mode) },
    {
      key: 'worker',
      avatar: worker?.user,
      value: worker && <LabelLink to={workerPage}>{getWorkerName(worker)}</LabelLink>,
    },
    isStaff && {
      key: 'client',
      icon: modelIcons.client.icon,
      value: client && <LabelLink to={clientPage}>{client.name}</LabelLink>,
    },
    {
      key: 'locations',
      icon: modelIcons.location.icon,
      value: locations.length ? (
        locations.map((location) => <LocationLine key={location.id} location={{ ...location, client }} />)
      ) : (
        <EmptyValue />
      ),
    },
    { key: 'role', icon: modelIcons.role.icon, value: role && tt(role.title) },
    ...client_contact_users.map((user) => ({
      key: `client-contact-${user.id}`,
      label: word('client-contact'),
      avatar: user,
      value: formatPersonName(user),
    })),
  ])
}

/**
 * A component of its own because useLabelTarget is a hook: called in a loop over the locations,
 * the number of hook calls would change with their number. The location arrives with the
 * placement's client put onto it, in place of any client it had.
 */
function LocationLine({ location }: { location: Location }) {
  const page = useLabelTarget('locations', location, { link: true })
  return (
    <div>
      <LabelLink to={page}>{getLocationName(location)}</LabelLink>
    </div>
  )
}

/** When it holds, where it comes from, and what was noted. */
function useBasics({ placement }: PlacementProps): PropertyDescriptor[] {
  const { word } = useI18n()
  const { formatDateTime } = useLocale()
  const isStaff = isStaffUser(useAuthContext()?.user)
  const { valid_from, valid_through, settings, created_at, created_by_user } = placement
  // An empty note gives a falsy entry and so no row. The worker's note is for staff eyes here,
  // whereas the description and the client's note are shown to whoever sees the card. The rows
  // keep the order of this list.
  const notes = (['description', 'notes_for_worker', 'notes_for_client'] as const).map(
    (key) =>
      placement[key] &&
      // clients see this card too
      (isStaff || key !== 'notes_for_worker') &&
      ({ key, icon: 'note-sticky', value: placement[key] } as const),
  )
  // Boolean turns a setting of 0 or a missing one into false, so that row is dropped; a setting of
  // 7 gives a row worded with the count 7. The creator is shown only if the placement carries one,
  // and the notes close the list.
  return compact<PropertyDescriptor>([
    {
      key: 'validity',
      icon: 'calendar',
      value: (
        <ValidityPeriod
          validFrom={valid_from}
          validThrough={valid_through}
          showExpiredWarning
          showNotYetValidWarning
        />
      ),
    },
    Boolean(settings.auto_extend_with_x_days) && {
      key: 'auto_extend_with_x_days',
      icon: 'forward-fast',
      value: word('with-x-days', { count: settings.auto_extend_with_x_days }),
    },
    { key: 'created_at', icon: 'clock', value: created_at && formatDateTime(created_at) },
    created_by_user && {
      key: 'created_by_user_id',
      avatar: created_by_user,
      value: formatPersonName(created_by_user),
    },
    ...notes,
  ])
}

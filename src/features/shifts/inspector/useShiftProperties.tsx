/*
 * Builds the groups of properties that describe an inspected shift: where it is, when, how it is
 * offered and how far it is. Each group comes from its own hook, which looks up related records in
 * the store and returns descriptors in display order. Entries that don't apply become a falsy
 * value in the list instead of being filtered out. What the viewer may not see is decided here
 * too, mostly by asking the store for no resource, so such an entry has no record to show.
 */
import { maxBy } from 'es-toolkit'
import type { InspectedShift } from '@/blocks/shifts/inspector/inspectedShift'
import { useAuth } from '@/core/auth/context'
import { dateFormats, formatHours, formatShiftTimes } from '@/core/dates/format'
import type { EnumDefinition } from '@/core/enums/registry'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel, useSyncModels } from '@/core/store/readers'
import { formatPersonName } from '@/core/titles/personName'
import type { PropertyDescriptor } from '@/domain/display/properties/PropertyGrid'
import type { PropertyGroup } from '@/domain/display/properties/propertyGroups'
import { CancellationByUserType, CancellationReason } from '@/domain/enums/cancellations'
import { PoolType } from '@/domain/enums/people'
import { OnCallShiftType, ShiftAudience, ShiftFlowPreset, ShiftStatus } from '@/domain/enums/shifts'
import { ClientLabel } from '@/domain/labels/ClientLabel'
import { useJobDisplayTitle } from '@/domain/labels/jobTitle'
import { LabelLink } from '@/domain/labels/LabelLink'
import { getLocationName } from '@/domain/labels/locationName'
import { PoolLabel } from '@/domain/labels/PoolLabel'
import { useLabelTarget } from '@/domain/labels/recordPage'
import { useTitleOfRole } from '@/domain/labels/roleTitle'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { Cancellation } from '@/domain/records/people'
import { isOpenShift } from '@/domain/shifts/rules'
import { useCurrentWorker } from '@/domain/workers/currentWorker'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLink } from '@/ui/lists/IconLink'
import { UserQuote } from '@/ui/lists/UserQuote'
import { Flex } from '@/ui/primitives/layout/Flex'

type Group = PropertyGroup<PropertyDescriptor>

/** What describes a shift as planned work. */
export const useShiftProperties = (shift: InspectedShift): Group[] => [
  usePlace(shift),
  useTimes(shift),
  useSettings(shift),
  useProgress(shift),
]

/** The title of an enum's key, with its icon. */
function useEnumProperty() {
  // The hook runs once and returns a plain function, so callers can use it inside conditions,
  // where a hook isn't allowed.
  const titleOf = useTranslateEnum()
  return (enumeration: EnumDefinition, key: string) => {
    // A key that the enum doesn't have gives no icon and no colour instead of an error.
    const { icon, color } = enumeration.enum[key] ?? {}
    // an element: as a text the title could be taken for a key
    return { icon: toIconName(icon), color, value: <>{titleOf(enumeration, key)}</> }
  }
}

/** Where a shift is. Workers may not know that of others; what they may, they read where they look for work. */
export function useInspectedLocation({ location_id, worker_id }: InspectedShift) {
  // Someone who isn't a worker has no current worker and sees the location. Worker 4 sees that of
  // a shift with worker_id 4, but not with null or 5.
  const worker = useCurrentWorker()
  const isShown = !worker || worker.id === worker_id
  // The hook is called either way, as hooks must be; null in place of the resource is what
  // withholds the record.
  return useSyncModel(isShown ? 'locations' : null, location_id)
}

function usePlace(shift: InspectedShift): Group {
  // The client is read from this location as well, so a worker who may not see the place doesn't
  // get the client either.
  const location = useInspectedLocation(shift)
  const role = useSyncModel('roles', shift.role_id)
  const job = useSyncModel('jobs', shift.job_id)
  const titleOfRole = useTitleOfRole()
  const jobTitle = useJobDisplayTitle({ job_id: shift.job_id })
  // Both link targets are worked out before it is known whether there is a location or a job,
  // because hooks can't move into the conditions below.
  const locationPage = useLabelTarget('locations', location, { link: true })
  const jobPage = useLabelTarget('jobs', job, { link: true })
  // Location, client, role, job and comments each appear only if there is something to show. A
  // role without an icon of its own gets the tag.
  return {
    key: 'default',
    properties: [
      location && {
        key: 'location_id',
        icon: modelIcons.location.icon,
        value: <LabelLink to={locationPage}>{getLocationName(location)}</LabelLink>,
      },
      location?.client && {
        key: 'client_id',
        icon: modelIcons.client.icon,
        value: <ClientLabel client={location.client} link hideIcon />,
      },
      role && { key: 'role_id', icon: toIconName(role.icon || 'tag'), value: <>{titleOfRole(role)}</> },
      job && {
        key: 'job_id',
        icon: modelIcons.job.icon,
        value: <LabelLink to={jobPage}>{jobTitle}</LabelLink>,
      },
      shift.comments && { key: 'comments', icon: 'comment', value: shift.comments },
    ],
  }
}

function useTimes(shift: InspectedShift): Group {
  const { word } = useI18n()
  const { formatDate } = useLocale()
  // For an on-call shift the result is spread first, and key, label and value come after it: the
  // title of the type becomes the label and the times take the place of the value, while icon and
  // colour remain.
  const enumProperty = useEnumProperty()
  const titleOf = useTranslateEnum()
  // Whether someone was called is listed once there is a declaration; before that a "no" would say
  // more than is known.
  const { shift_type, on_call_shift_type: onCall, declarations } = shift
  // Null becomes an empty list. With periods, their times are joined by commas in the attention
  // colour; without any, the entry reads "no".
  const calls = shift.on_call_active_periods ?? []
  return {
    key: 'times',
    label: word('times'),
    properties: [
      {
        key: 'date',
        icon: 'calendar',
        value: formatDate(shift.date, dateFormats.friendlyWithShortWeekDay),
      },
      shift_type && {
        key: 'shift_type_id',
        icon: modelIcons.shiftType.icon,
        value: `${shift_type.code} (${shift_type.title})`,
      },
      { key: 'times', icon: 'clock', value: formatShiftTimes(shift) },
      {
        key: 'hours_breaktime',
        icon: modelIcons.breaktime.icon,
        value: formatHours(shift.hours_breaktime),
      },
      onCall && {
        ...enumProperty(OnCallShiftType, onCall),
        key: 'on-call',
        label: titleOf(OnCallShiftType, onCall),
        value: formatShiftTimes(shift, true),
      },
      declarations.length > 0 && {
        key: 'called',
        label: word('called'),
        icon: 'alarm-clock',
        ...(calls.length
          ? { color: 'attention', value: calls.map((period) => formatShiftTimes(period)).join(', ') }
          : { value: word('no') }),
      },
    ],
  }
}

function useSettings({ flow_preset, audience, audience_pool: pool }: InspectedShift): Group {
  const { word } = useI18n()
  const enumProperty = useEnumProperty()
  // With the preset "Planner" the audience is left out, and with it the pool. The pool also needs
  // the audience to be "Pool", so one that lingers on a shift with another audience isn't shown.
  const isOffered = flow_preset !== 'Planner'
  // In the pool entry the value follows the spread, so the label of this pool replaces the title
  // of its type, and the icon of the type stays.
  return {
    key: 'settings',
    label: word('settings'),
    properties: [
      { key: 'flow_preset', ...enumProperty(ShiftFlowPreset, flow_preset) },
      isOffered && { key: 'audience', ...enumProperty(ShiftAudience, audience) },
      isOffered &&
        audience === 'Pool' &&
        pool && {
          ...enumProperty(PoolType, pool.pool_type),
          key: 'audience_pool_id',
          value: <PoolLabel pool={pool} hideIcon />,
        },
    ],
  }
}

/** What staff note about a client's cancellation isn't what the client said. */
const findCommenter = ({ by_user, created_by_user }: Cancellation) =>
  created_by_user && created_by_user.id !== by_user?.id ? undefined : by_user

/** How far the shift is, and what was said about it. */
function useProgress(shift: InspectedShift): Group {
  const { t, word, attr } = useI18n('modules.shift-inspector.details')
  const { isStaff, isWorker } = useAuth()
  const titleOf = useTranslateEnum()
  const enumProperty = useEnumProperty()
  // Asked for by staff alone; for others the resource is null and the entry falls away.
  const placement = useSyncModel(isStaff ? 'placements' : null, shift.placement_id)
  // The fallback to an empty list lets the hook run when there are no concept workers.
  const workersInConcept = useSyncModels('workers', shift.worker_ids_in_concept ?? [])
  const { cancellation } = shift
  // The highest id is taken as the latest declaration: of 3 and 8, that of 8 speaks. Without
  // declarations this is undefined. Its reason counts only while is_cancelled is true, and a
  // reason on the cancellation itself goes first.
  const declared = maxBy(shift.declarations, ({ id }) => id)?.shift_attributes
  // why someone didn't work stands in their hours only
  const reason = cancellation?.reason ?? (declared?.is_cancelled && declared.cancellation_reason)
  // The number of workers and those in concept are shown just while the shift is open; a missing
  // number counts as 1.
  const isOpen = isOpenShift(shift)
  // workers needn't know who it was at the client
  const canceller = isWorker ? undefined : cancellation?.by_user
  // Who cancelled starts as the title of the party, such as "Klant". If the canceller may be
  // named, a later spread replaces that with "Karin Hofman (Klant)", so the order of the two
  // matters. A comment written by user 4 on a cancellation by user 8 gets no author. Declarations
  // add one entry per comment, with the id in the key to keep several apart.
  return {
    key: 'status',
    label: attr('status'),
    properties: [
      isOpen && {
        key: 'number_of_workers',
        icon: modelIcons.numberOfWorkers.icon,
        value: word('x-workers-required', { count: shift.number_of_workers || 1 }),
      },
      { key: 'id', label: word('id'), icon: 'hashtag', value: String(shift.id) },
      { key: 'status', ...enumProperty(ShiftStatus, shift.status) },
      isOpen &&
        workersInConcept.length > 0 && {
          key: 'workers_in_concept',
          value: (
            <Flex wrap gap={4}>
              {workersInConcept.map((worker) => (
                <WorkerLabel key={worker.id} worker={worker} link />
              ))}
            </Flex>
          ),
        },
      reason && {
        key: 'cancellation',
        label: word('cancellation'),
        ...enumProperty(CancellationReason, reason),
      },
      // the reason of an automatic one tells enough
      cancellation &&
        cancellation.by_user_type !== 'Auto' && {
          key: 'cancelled-by',
          label: t('cancelled-by'),
          ...enumProperty(CancellationByUserType, cancellation.by_user_type),
          ...(canceller && {
            value: (
              <>
                {formatPersonName(canceller)} ({titleOf(CancellationByUserType, cancellation.by_user_type)})
              </>
            ),
          }),
        },
      cancellation?.comments && {
        key: 'cancellation-comments',
        label: word('comments'),
        value: <UserQuote user={findCommenter(cancellation)}>{cancellation.comments}</UserQuote>,
      },
      placement && {
        key: 'placement',
        label: word('placement'),
        icon: modelIcons.placement.icon,
        value: (
          <IconLink to={staffRoutes.administration.placements.show(placement.id).overview}>
            {placement.type?.title} #{placement.id}
          </IconLink>
        ),
      },
      ...shift.declarations.map(
        ({ id, comments, created_by_user }) =>
          comments && {
            key: `decl-${id}`,
            label: t('declaration-comment'),
            value: <UserQuote user={created_by_user}>{comments}</UserQuote>,
          },
      ),
    ],
  }
}

/*
 * Draws one group of like shifts as a card, and keeps no state of its own. The status from
 * useFindWorkGroupStatus picks the icon and colour, while the group itself supplies the title,
 * tags and facts. The labels and facts come from hooks that are called while the card's props are
 * built, so they have to run on each render, whatever the group holds. Facts about the whole
 * group, such as its times or shift types, are shown only after the helpers at the end have
 * compared the shifts with each other.
 */
import { sortBy, uniqBy } from 'es-toolkit'
import { formatShiftsDateRange } from '@/blocks/shifts/cells/recordHelpers'
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { formatDistanceKm } from '@/core/numbers/format'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { OnCallShiftType, ShiftsForWorkerStatus } from '@/domain/enums/shifts'
import type { FindWorkShift, FindWorkShiftGroup } from '@/domain/find-work/context'
import { CardListItem, type CardListItemProps } from '@/shell/dataviews/list/CardListItem'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { MetaEntry } from '@/ui/lists/MetaList'
import { TruncatedLabel } from '@/ui/lists/TruncatedLabel'
import { IconLabel } from '@/ui/primitives/IconLabel'
import type { TagDescriptor } from '@/ui/primitives/Tags'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { formatHourlyAmounts } from './hourlyAmounts'
import { useFindWorkGroupStatus } from './useFindWorkGroupStatus'

interface FindWorkListItemProps extends Pick<CardListItemProps, 'onClick' | 'linkTo'> {
  group: FindWorkShiftGroup
  /** What all groups of the list have in common, which it tells once. */
  sharedProperties?: Partial<Pick<FindWorkShiftGroup, 'role'>>
}

/** Shifts of one kind that a worker can respond to, as a card. */
export function FindWorkListItem({ group, sharedProperties, onClick, linkTo }: FindWorkListItemProps) {
  const { tt } = useI18n()
  const { status, shiftAlert } = useFindWorkGroupStatus(group)
  const statusLabel = useEnumLabel(ShiftsForWorkerStatus)
  // Icon and colour belong to the status itself, so a status that is added to the enum needs both
  // there.
  const { icon, color } = ShiftsForWorkerStatus.enum[status]
  // A distance of 0 is treated like an unknown one: Boolean(distance) is false for both, and the
  // card then has no distance tag.
  const { shifts, job, distance } = group
  // The first shift speaks for the group here, which holds as long as grouping puts shifts of one
  // place together. For a group without shifts the city is undefined.
  const city = shifts[0]?.location_city
  // When the name is withheld the city takes its place in the title. The city tag compares itself
  // with this value, so the city isn't told twice.
  const place = group.canSeeClientAndLocationName ? getLocationTitle(group.location) : city
  const summary = tt(job?.short_description)
  return (
    <CardListItem
      icon={<IconGlyph icon={icon} title={statusLabel(status)} />}
      color={color}
      title={[<Dates key="dates" group={group} />, place, job && tt(job.title)]}
      labels={useLabels(group, Boolean(shiftAlert))}
      tags={compact<TagDescriptor>([
        city && city !== place && { key: 'city', icon: 'buildings', label: city },
        Boolean(distance) && { key: 'distance', icon: 'map-marker-alt', label: formatDistanceKm(distance) },
      ])}
      meta={useFacts(group, Boolean(sharedProperties?.role))}
      body={summary && <TruncatedLabel text={summary} length={120} />}
      onClick={onClick}
      linkTo={linkTo}
    />
  )
}

/**
 * The count is compared with 0 before it is used as a condition: a bare 0 in front of && would be
 * drawn as text by React.
 */
function Dates({ group: { shifts, number_of_shifts_available } }: { group: FindWorkShiftGroup }) {
  const { word } = useI18n()
  const { locale } = useLocale()
  return (
    <>
      {formatShiftsDateRange(shifts, { locale })}{' '}
      {number_of_shifts_available > 0 && (
        <SmallText color="success">
          <IconLabel icon="thumbs-up" title={word('available')} label={number_of_shifts_available} />
        </SmallText>
      )}
    </>
  )
}

/**
 * The order of the entries is the order of the tags, with what needs attention ahead of the number
 * of shifts. Whether the group is for a pool is read from its first shift only.
 */
function useLabels(group: FindWorkShiftGroup, hasShiftAlert: boolean): TagDescriptor[] {
  const { t } = useI18n('components.find-work.list-item')
  const { shifts, flowPreset, number_of_shifts_changed_since_optation } = group
  return compact<TagDescriptor>([
    number_of_shifts_changed_since_optation > 0 && {
      key: 'changed',
      icon: 'exclamation-triangle',
      label: t('changed-since-optation'),
      color: 'attention',
    },
    hasShiftAlert && {
      key: 'alert',
      icon: modelIcons.shiftAlert.icon,
      label: t('shift-alert'),
      color: 'attention',
    },
    { key: 'count', icon: 'calendar-alt', label: t('x-shifts', { count: shifts.length }) },
    flowPreset.key === 'WorkerCanBook' && {
      key: 'preset',
      icon: modelIcons.booking.icon,
      label: t('flow-preset.WorkerCanBook'),
      color: 'success',
    },
    shifts[0]?.audience === 'Pool' && {
      key: 'pool',
      icon: modelIcons.pool.icon,
      label: t('only-for-pool'),
      color: 'attention',
    },
  ])
}

/**
 * Entries that don't apply stay in the array as falsy values, which MetaEntry allows. Either the
 * shift types or the times are told, never both, and the role is left out when the list already
 * tells it for all its groups.
 */
function useFacts(group: FindWorkShiftGroup, isRoleShared: boolean): MetaEntry[] {
  const { t, tt, word } = useI18n('components.find-work.list-item')
  const onCallLabel = useEnumLabel(OnCallShiftType)
  const { shifts, role, onCallShiftType } = group
  const shiftTypeCodes = getShiftTypeCodes(shifts)
  const rate = formatHourlyAmounts(shifts)
  return [
    onCallShiftType && {
      key: 'on-call',
      ...OnCallShiftType.enum[onCallShiftType],
      label: onCallLabel(onCallShiftType),
    },
    shiftTypeCodes
      ? { key: 'shift-types', icon: modelIcons.shiftType.icon, label: shiftTypeCodes }
      : { key: 'times', icon: 'clock', label: getSharedTimes(shifts) ?? t('different-times') },
    rate && { key: 'rate', icon: modelIcons.workerRate.icon, label: word('per-hour', { rate }) },
    role && !isRoleShared && { key: 'role', icon: modelIcons.role.icon, label: tt(role.title) },
  ]
}

/** "D, A, N" in the order of the day; nothing when a shift has no type. */
function getShiftTypeCodes(shifts: readonly FindWorkShift[]): string | undefined {
  // A shift without a type adds nothing to the list, so a shorter list gives it away. With three
  // shifts of which one has no type, 2 < 3 and the card falls back to times, since codes for two
  // of them would misinform about the third.
  const types = shifts.flatMap(({ shift_type }) => shift_type ?? [])
  if (types.length < shifts.length) return undefined
  // Types are compared by id, so two different types that happen to share a code are both listed.
  const distinct = uniqBy(types, ({ id }) => id)
  return sortBy(distinct, [({ shift_attributes }) => shift_attributes.start_time ?? ''])
    .map(({ code }) => code)
    .join(', ')
}

/**
 * Cuts the clock time out by position: "2099-03-06 08:00:00" gives "08:00". Seconds and date don't
 * count, so shifts on different days can still be alike.
 */
const timeOf = (dateTime: string) => dateTime.slice(11, 16)

/** From when to when all shifts are, if they are alike. */
function getSharedTimes(shifts: readonly FindWorkShift[]): string | undefined {
  // For an empty list first is undefined, while every would answer true, which is why first is
  // tested again before it is formatted.
  const [first] = shifts
  const isAlike = shifts.every(
    ({ starts_at, ends_at }) =>
      first && timeOf(starts_at) === timeOf(first.starts_at) && timeOf(ends_at) === timeOf(first.ends_at),
  )
  // Undefined makes the caller say that the times differ. Shifts of 08:00 - 12:00 on two days give
  // one range; if one of them ends at 13:00 there is none.
  return first && isAlike ? formatShiftTimes(first) : undefined
}

/*
 * Draws one shift as a selectable row with its date, times and a line of facts. A clash with a
 * booking changes the row: it is muted, can't be selected unless there is an answer to take back,
 * and tells of the booking instead of the usual facts. The two hooks for these facts divide the
 * work by the same field, conflictingBookedShift, so that at most one of them returns entries.
 */
import { dateFormats, formatHours, formatShiftTimes } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel, useTranslateEnum } from '@/core/i18n/useTranslateEnum'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { OptationCancelReason } from '@/domain/enums/people'
import { OnCallShiftType } from '@/domain/enums/shifts'
import type { FindWorkShift } from '@/domain/find-work/context'
import { getShiftHours } from '@/domain/shifts/times'
import { modelIcons } from '@/ui/icons/modelIcons'
import { ListItem } from '@/ui/lists/ListItem'
import type { MetaEntry } from '@/ui/lists/MetaList'
import { UserQuote } from '@/ui/lists/UserQuote'
import { formatStandByAmounts, formatWorkAmounts } from '../hourlyAmounts'
import { isToConfirm } from '../optate/optation'

/** A shift that a worker can choose, unless they work elsewhere at that time. */
export function FindWorkShiftRow({ shift }: { shift: FindWorkShift }) {
  const { formatDate } = useLocale()
  const { id, date, comments, conflictingBookedShift, optation } = shift
  // The year is shown only when it isn't the current one. Both sides are text, so comparing the
  // first four characters is enough.
  const isThisYear = date.startsWith(toApiDate('Today').slice(0, 4))
  const day = formatDate(date, isThisYear ? dateFormats.dayAndMonth : undefined)
  return (
    <ListItem
      title={`${day}, ${formatShiftTimes(shift)}`}
      subTitle={formatDate(date, dateFormats.weekDay)}
      selectionKey={id}
      // an earlier answer can still be taken back
      selectionDisabled={Boolean(conflictingBookedShift) && !optation}
      muted={Boolean(conflictingBookedShift)}
      meta={[...useClash(shift), ...useFacts(shift)]}
    >
      {comments && <UserQuote>{comments}</UserQuote>}
    </ListItem>
  )
}

/**
 * The hooks come before the early return, since React needs them in the same order on each render,
 * with or without a clash.
 */
function useClash({ date, conflictingBookedShift: booked }: FindWorkShift): MetaEntry[] {
  const { t } = useI18n('components.find-work.details')
  const { formatDate } = useLocale()
  if (!booked) return []
  const times = formatShiftTimes(booked)
  // a night reaches into the day after it
  const day = booked.date !== date && formatDate(booked.date, dateFormats.dayAndMonth)
  // The day is false when the booking is on the same date as the shift, and compact then leaves
  // just the times. For a shift on 7 March that meets a night booked on 6 March, the day stands in
  // front of them.
  const booking = { location: getLocationTitle(booked.location), times: compact([day, times]).join(', ') }
  return [
    { key: 'clash', icon: 'calendar-exclamation', color: 'danger', label: t('conflicting-booking', booking) },
  ]
}

/**
 * Entries that don't apply are left in as falsy values. Hours and pay are of no use for a shift
 * that can't be taken, so a clash empties the list, but only after the hooks have run.
 */
function useFacts(shift: FindWorkShift): MetaEntry[] {
  const { t, word } = useI18n('components.find-work.details')
  const translateEnum = useTranslateEnum()
  const onCallFact = useOnCallFact(shift)
  const { shift_type, isAvailable, isUnavailable, hours_breaktime, optation, cancelledOptation } = shift
  if (shift.conflictingBookedShift) return []
  const rate = formatWorkAmounts(shift)
  // An earlier cancellation matters only as long as there is no new answer. With an active
  // optation it would contradict what the worker has said since.
  const cancelReason = optation ? undefined : cancelledOptation?.cancel_reason
  return [
    shift_type && {
      key: 'shift-type',
      icon: modelIcons.shiftType.icon,
      label: `${shift_type.code} (${shift_type.title})`,
    },
    {
      key: 'hours',
      icon: 'clock',
      label: word('x-hours', { hours: formatHours(getShiftHours(shift), { allowRound: true }) }),
    },
    isAvailable && { key: 'available', icon: 'thumbs-up', color: 'success', label: word('available') },
    isUnavailable && { key: 'unavailable', icon: 'thumbs-down', color: 'danger', label: word('unavailable') },
    rate && { key: 'rate', icon: modelIcons.workerRate.icon, label: word('per-hour', { rate }) },
    onCallFact,
    hours_breaktime > 0 && {
      key: 'breaktime',
      icon: modelIcons.breaktime.icon,
      iconLabel: word('breaktime'),
      label: formatHours(hours_breaktime),
    },
    cancelReason && {
      key: 'cancelled-optation',
      icon: modelIcons.optation.icon,
      color: 'muted',
      label: t('cancelled-optation', {
        reason: translateEnum(OptationCancelReason, cancelReason, undefined, 'for-worker'),
      }),
    },
    isToConfirm(shift) && {
      key: 'changed',
      icon: 'exclamation-triangle',
      color: 'warning',
      label: t('shift-changed-after-optation'),
    },
    optation &&
      shift.isForOtherRole && {
        key: 'other-role',
        icon: 'exclamation-triangle',
        color: 'warning',
        label: t('answered-for-other-role'),
      },
  ]
}

/** "Bereikbaarheidsdienst (18:00 - 08:00) - € 4,50" */
function useOnCallFact(shift: FindWorkShift): MetaEntry {
  const typeLabel = useEnumLabel(OnCallShiftType)
  const type = shift.on_call_shift_type
  // Undefined is a valid entry, so the caller can put the result in its list without a check.
  if (!type) return undefined
  // One of the two times is enough to show the range. With neither, the title is just the name of
  // the type.
  const hasTimes = shift.on_call_starts_at || shift.on_call_ends_at
  const title = compact([typeLabel(type), hasTimes && `(${formatShiftTimes(shift, true)})`]).join(' ')
  // The icon comes from the enum record that is spread in. The label comes after it, so it wins
  // over a label of the record. Without a stand-by amount compact leaves no loose dash behind.
  return {
    key: 'on-call',
    ...OnCallShiftType.enum[type],
    label: compact([title, formatStandByAmounts(shift)]).join(' - '),
  }
}

/*
 * Builds calendar cards from shifts in two layers. useShiftDescription returns a function that
 * derives what follows from a shift and the list's date: title, times, tags, facts and quoted
 * comments. useWorkerShiftListItems applies that function to each shift and adds the status, the
 * pay and the way to the details. Tags and facts come back apart from the card's other fields,
 * because the outer hook still decides which of them to show.
 */
import { uniq } from 'es-toolkit'
import { dateFormats, formatHours, formatShiftTimes } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { workerAppRoutes } from '@/core/routes/workerRoutes'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { compact } from '@/core/util/lists'
import { isDeclaredAsNotWorked } from '@/domain/declarations/declaredHours'
import { useNotWorkedLabel } from '@/domain/declarations/useNotWorkedLabel'
import { formatCurrencyRange } from '@/domain/display/values/formatCurrencyRange'
import { OnCallShiftType, ShiftStatus } from '@/domain/enums/shifts'
import { useCalculatedWorkerRates } from '@/domain/rates/shift/useCalculatedWorkerRates'
import type { Shift } from '@/domain/records/shifts'
import type { ApiDate } from '@/domain/records/values'
import { getShiftHours } from '@/domain/shifts/times'
import type { Card } from '@/shell/dataviews/list/CardList'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { MetaEntry } from '@/ui/lists/MetaList'
import { UserQuote } from '@/ui/lists/UserQuote'
import type { TagDescriptor } from '@/ui/primitives/Tags'
import { useAvailabilityPaths } from '../availability/useAvailabilityPaths'
import { useWorkerCalendar } from './context'

/**
 * Sits outside the hook so that each render passes the same object; a literal in the call would
 * differ by reference every time.
 */
const alreadyBooked = { shiftIsAlreadyBooked: true }

interface ShiftListItemsInput {
  /** Keep the list in a memo: what they pay is worked out for each new one. */
  shifts: readonly Shift[]
  /**
   * Puts the weekday and date before the times in the subtitle.
   */
  showDate?: boolean
  /**
   * A shift declared as not worked shows its status even when this is false.
   */
  showStatus?: boolean
  /** The date that the list is about. */
  forDate?: ApiDate
}

/** The shifts of the calendar's worker as cards. */
export function useWorkerShiftListItems({
  shifts,
  showDate = false,
  showStatus = false,
  forDate,
}: ShiftListItemsInput): Card[] {
  const { worker, showBookedShiftDetailsModal } = useWorkerCalendar()
  const { isStaff } = useAvailabilityPaths(worker)
  // One call covers the whole list, and its result is looked up by shift id; isCalculating
  // therefore holds for all cards at once.
  const { rates, isCalculating } = useCalculatedWorkerRates({ worker, shifts, options: alreadyBooked })
  const describe = useShiftDescription(forDate)
  const statusLabel = useEnumLabel(ShiftStatus)
  const missed = useNotWorkedLabel()
  const { formatDate } = useLocale()
  const { word } = useI18n()
  // Dates start with the year, so the first four characters of "2027-03-20" give "2027".
  const thisYear = toApiDate('Today').slice(0, 4)

  // Leaves out the year when it is the current one: in 2027, "2027-03-20" gets the day-and-month
  // format, while "2028-01-02" falls back on the default format of formatDate.
  function formatDay({ date }: Shift): string {
    const isThisYear = date.startsWith(thisYear)
    return `${formatDate(date, dateFormats.weekDay)} ${formatDate(date, isThisYear ? dateFormats.dayAndMonth : undefined)}`
  }

  // Gives a spinner while rates are being worked out, then the range of amounts, or false if the
  // shift has none. The check on isCalculating comes first, so that a pending rate isn't taken for
  // a missing one.
  function describeRate({ id }: Shift): MetaEntry {
    const icon = modelIcons.workerRate.icon
    if (isCalculating) return { key: 'rate', icon, label: <IconGlyph icon="circle-notch" spin /> }
    // One shift can have several effective rates. Equal amounts count once: 15, 15 and 18 leave 15
    // and 18 for the range.
    const amounts = uniq(rates?.[id]?.effectiveRates.map(({ rate }) => rate.withoutVat) ?? [])
    if (!amounts.length) return false
    return { key: 'rate', icon, label: word('per-hour', { rate: formatCurrencyRange(amounts) }) }
  }

  return shifts.map((shift) => {
    const { times, tags, facts, ...card } = describe(shift)
    const isMissed = isDeclaredAsNotWorked(shift.declarations)
    // The label stands after the spread to replace one that the enum entry may bring: a missed
    // shift looks like a cancelled one but has its own wording.
    const status = isMissed
      ? { key: 'status', ...ShiftStatus.enum.Cancelled, label: missed }
      : { key: 'status', ...ShiftStatus.enum[shift.status], label: statusLabel(shift.status) }
    // Staff open the details in a modal, others follow a link to the shift's page. A missed shift
    // loses its pay, hours and break, but keeps its tags behind the status.
    return {
      ...card,
      icon: 'calendar-alt',
      subTitle: showDate ? `${formatDay(shift)}, ${times}` : times,
      ...(isStaff
        ? { onClick: () => showBookedShiftDetailsModal(shift) }
        : { linkTo: workerAppRoutes.calendar.shift(shift.id) }),
      tags: showStatus || isMissed ? [status, ...tags] : tags,
      meta: isMissed ? [] : [facts.onCall, describeRate(shift), facts.hours, facts.breaktime],
    }
  })
}

/** What the card of any shift tells, on the day that the list is about. */
export function useShiftDescription(forDate?: ApiDate) {
  const { word } = useI18n()
  const onCallLabel = useEnumLabel(OnCallShiftType)
  return (shift: Shift) => {
    const { on_call_shift_type: onCall, hours_breaktime, comments } = shift
    // Compares dates as text, which works because they run from year to day. With forDate
    // "2027-03-20", a shift that starts on "2027-03-19" at 22:00 gets the tag; without forDate
    // none does.
    const beginsEarlier: TagDescriptor | false = forDate !== undefined &&
      toApiDate(shift.starts_at) < forDate && {
        key: 'day-before',
        icon: 'history',
        color: 'attention',
        label: word('starts-day-before'),
      }
    return {
      id: shift.id,
      title: getLocationTitle(shift.location),
      times: formatShiftTimes(shift, false, forDate),
      tags: compact([beginsEarlier]),
      facts: {
        onCall: onCall && { key: 'on-call', ...OnCallShiftType.enum[onCall], label: onCallLabel(onCall) },
        hours: {
          key: 'hours',
          icon: 'clock',
          label: word('x-hours', { hours: formatHours(getShiftHours(shift)) }),
        },
        breaktime: hours_breaktime > 0 && {
          key: 'breaktime',
          ...modelIcons.breaktime,
          iconLabel: word('breaktime'),
          label: formatHours(hours_breaktime),
        },
      } satisfies Record<string, MetaEntry>,
      body: comments && <UserQuote>{comments}</UserQuote>,
    }
  }
}

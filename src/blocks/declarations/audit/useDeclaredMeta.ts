/*
 * Lists the declared or corrected values of a shift as items with icons, for whoever judges them.
 * Hours that are cancelled with a reason give that reason alone; otherwise the list holds the
 * times, break, on-call hours and expenses that apply. The caller's values supply what is shown,
 * while the shift supplies its type, its date and whether it has on-call hours.
 */
import { formatHours, formatShiftTimes, formatTime } from '@/core/dates/format'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useSyncModel } from '@/core/store/readers'
import { labelled } from '@/core/text/labelled'
import { compact } from '@/core/util/lists'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import type { CorrectionValues } from '@/domain/declarations/corrections'
import { formatExpenseValue, listCorrectedExpenses } from '@/domain/declarations/expenseAmounts'
import { CancellationReason } from '@/domain/enums/cancellations'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import type { MetaItem } from '@/ui/lists/MetaList'
import { getCostIcon } from './costIcon'

/** What was declared of a shift, or what it is corrected to. */
export function useDeclaredMeta(shift: ApprovableShift, shown: CorrectionValues): MetaItem[] {
  const word = useBundleTranslator('words')
  const nameReason = useEnumLabel(CancellationReason)
  // May be undefined when the type isn't found, in which case its item is left out below.
  const shiftType = useSyncModel('shiftTypes', shift.shift_type_id)
  const { is_cancelled, cancellation_reason: reason, on_call_active_periods } = shown
  // This return has to stay after the hooks above, which must run on every render. Cancelled hours
  // without a reason go on to the full list.
  if (is_cancelled && reason) {
    const { icon, color } = CancellationReason.enum[reason]
    return [{ key: 'reason', icon: toIconName(icon), color, label: nameReason(reason) }]
  }
  // The shift decides whether on-call items show, not the values: periods of a shift without an
  // on-call type are ignored. Only the first call carries the word for it, so two calls read as
  // one labelled time followed by a bare one.
  const onCall = shift.on_call_shift_type
    ? [
        { key: 'on-call', icon: 'alarm-clock' as const, label: formatShiftTimes(shown, true) },
        ...on_call_active_periods.map((period, index) => ({
          key: `called-${index}`,
          icon: 'alarm-clock' as const,
          label: index === 0 ? labelled(word('called'), formatShiftTimes(period)) : formatShiftTimes(period),
        })),
      ]
    : []
  // beside the date of the shift: someone who began on the other side of midnight may seem to have worked another night
  const start = formatTime(shown.starts_at, shift.date)
  // Only the start is set against the shift's date, so the end never carries a day mark here: a
  // shift of the 24th begun at 23:45 on the 23rd reads "23:45 (-1d) - 07:00".
  return compact([
    shiftType && { key: 'type', icon: modelIcons.shiftType.icon, label: shiftType.code },
    { key: 'times', icon: 'clock', label: `${start} - ${formatTime(shown.ends_at)}` },
    {
      key: 'breaktime',
      icon: modelIcons.breaktime.icon,
      iconLabel: word('breaktime'),
      label: formatHours(shown.hours_breaktime ?? 0),
    },
    ...onCall,
    ...listCorrectedExpenses(shown.expenses, shift).map((expense) => ({
      key: `expense-${expense.cost_component.id}`,
      icon: getCostIcon(expense.cost_component),
      label: labelled(
        expense.cost_component.short_title || expense.cost_component.title,
        formatExpenseValue(expense),
      ),
    })),
  ])
}

/*
 * Turns the comparison of a declaration with its correction into a list of items, with what
 * changed marked by a pencil and the primary colour. Times, on-call window and calls are compared
 * by their formatted text, so a difference that the format doesn't show is no change; the break
 * goes by the computed difference instead. A cancelled correction shows the not-worked label and
 * its reason in place of break and calls, while expenses are listed either way. The old value is
 * struck through beside the new one, except for expenses, which show the declared value followed
 * by the signed change.
 */
import { difference } from 'es-toolkit'
import type { ReactNode } from 'react'
import { formatHours, formatShiftTimes } from '@/core/dates/format'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { labelled } from '@/core/text/labelled'
import { compact } from '@/core/util/lists'
import type { DeclarationCorrectionInfo } from '@/domain/declarations/corrections'
import { formatExpenseValue } from '@/domain/declarations/expenseAmounts'
import { useNotWorkedLabel } from '@/domain/declarations/useNotWorkedLabel'
import { CancellationReason } from '@/domain/enums/cancellations'
import type { DeclaredShiftAttributes } from '@/domain/records/shifts'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import type { MetaItem } from '@/ui/lists/MetaList'
import { Text } from '@/ui/primitives/text/Text'
import { getCostIcon } from './costIcon'

/** A value as it is now, with what it was when it has changed. */
const describeChange = (
  key: string,
  icon: IconName,
  now: string,
  before: string,
  hasChanged: boolean,
): MetaItem =>
  hasChanged
    ? {
        key,
        icon: 'pencil',
        color: 'primary',
        useColorForText: true,
        label: (
          <>
            {now} (
            <Text as="del" lineThrough>
              {before}
            </Text>
            )
          </>
        ),
      }
    : { key, icon, label: now }

/**
 * Gives the calls as text, which lets two lists be compared with plain string equality; missing
 * periods count as no calls.
 */
const listCalls = ({ on_call_active_periods }: DeclaredShiftAttributes): string[] =>
  (on_call_active_periods ?? []).map((period) => formatShiftTimes(period))

/** When someone was on call, and each time they were called; also the calls that the correction takes away. */
function describeOnCall(now: DeclaredShiftAttributes, before: DeclaredShiftAttributes): MetaItem[] {
  // The flag makes the formatter write the on-call window instead of the shift's own times.
  const [times, declaredTimes] = [formatShiftTimes(now, true), formatShiftTimes(before, true)]
  // A call has no identity beyond its text. One that moves from 02:00 - 03:00 to 02:00 - 03:30
  // therefore shows twice: the new text as added, and the old one struck through.
  const [calls, declaredCalls] = [listCalls(now), listCalls(before)]
  const changed = { icon: 'pencil', color: 'primary', useColorForText: true } as const
  // Calls of the correction and calls taken away are numbered separately from 0, so their keys
  // need different prefixes to stay unique in one list.
  return [
    describeChange('on-call', 'alarm-clock', times, declaredTimes, times !== declaredTimes),
    ...calls.map((label, index) => ({
      key: `called-${index}`,
      label,
      ...(declaredCalls.includes(label) ? { icon: 'alarm-clock' as const } : changed),
    })),
    ...difference(declaredCalls, calls).map((label, index) => ({
      key: `not-called-${index}`,
      label: (
        <Text as="del" lineThrough>
          {label}
        </Text>
      ),
      ...changed,
    })),
  ]
}

/** What a correction makes of a shift, beside what the worker had declared. */
export function useCorrectionMeta(
  { base, correction, diff, expenses }: DeclarationCorrectionInfo,
  isOnCall: boolean,
): MetaItem[] {
  const nameReason = useEnumLabel(CancellationReason)
  const word = useBundleTranslator('words')
  const missed = useNotWorkedLabel()
  const [before, now] = [base.shift_attributes, correction.shift_attributes]
  const { is_cancelled, cancellation_reason: reason } = now
  // Cancelled hours read as the not-worked label whatever times they still hold. Two cancelled
  // versions thus give equal text and no change, while worked hours that get cancelled give
  // "[not-worked] (21:00 - 08:00)".
  const writeTimes = (hours: DeclaredShiftAttributes) =>
    hours.is_cancelled ? missed : formatShiftTimes(hours)
  const [times, declaredTimes] = [writeTimes(now), writeTimes(before)]
  // Conditions that don't apply leave a falsy entry, which has to be filtered out before the list
  // is returned. Expenses fall back to a quantity and amount of 0 when the worker had declared
  // none, so one that the correction adds starts from zero.
  return compact([
    describeChange('times', 'clock', times, declaredTimes, times !== declaredTimes),
    is_cancelled &&
      reason && {
        key: 'reason',
        icon: toIconName(CancellationReason.enum[reason].icon),
        color: CancellationReason.enum[reason].color,
        label: nameReason(reason),
      },
    !is_cancelled && {
      ...describeChange(
        'breaktime',
        modelIcons.breaktime.icon,
        formatHours(now.hours_breaktime ?? 0),
        formatHours(before.hours_breaktime ?? 0),
        diff.hours_breaktime !== 0,
      ),
      iconLabel: word('breaktime'),
    },
    ...(isOnCall && !is_cancelled ? describeOnCall(now, before) : []),
    ...expenses.map(({ key, base: declared, cost_component, diff: change }) => ({
      key: `expense-${key}`,
      icon: cost_component && getCostIcon(cost_component),
      iconLabel: cost_component?.icon ? cost_component.title : undefined,
      label: (
        <ExpenseChange
          title={cost_component && !cost_component.icon ? labelled(cost_component.title, '') : ''}
          value={formatExpenseValue({ quantity: 0, amount: 0, ...declared, cost_component })}
          change={
            change.amount !== 0 && formatExpenseValue({ cost_component, ...change }, { showSign: true })
          }
        />
      ),
    })),
  ])
}

interface ExpenseChangeProps {
  title: string
  value: string
  /**
   * A node rather than a string, because the caller passes `false` when the amount didn't change.
   */
  change: ReactNode
}

/**
 * The value is what was declared, not the corrected total: 6.44 taken back reads as the declared
 * amount followed by "€ -6,44".
 */
const ExpenseChange = ({ title, value, change }: ExpenseChangeProps) => (
  <>
    {title}
    {value}
    {change && <Text color="primary"> {change}</Text>}
  </>
)

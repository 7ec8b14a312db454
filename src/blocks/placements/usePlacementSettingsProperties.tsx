/*
 * Makes property descriptors from the settings of a placement: one for each limit that is set,
 * then one for the allowed expenses. The limits are plain values, while the expenses are a small
 * component that looks up its cost components in the store when rendered.
 */
import { formatHours } from '@/core/dates/format'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModels } from '@/core/store/readers'
import { compact } from '@/core/util/lists'
import type { PropertyDescriptor } from '@/domain/display/properties/PropertyGrid'
import { CostComponentExpenseType } from '@/domain/enums/costs'
import type { Placement, PlacementSettings } from '@/domain/records/shifts'
import type { IconName } from '@/ui/icons/iconNames'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { Flex } from '@/ui/primitives/layout/Flex'

/**
 * Matches the setting names that begin with min_ or max_, so a misspelt name in the list below
 * fails to compile.
 */
type LimitName = Extract<keyof PlacementSettings, `m${'in' | 'ax'}_${string}`>

/**
 * The order here is the order in which the properties appear.
 */
const limits: readonly [LimitName, IconName][] = [
  ['max_hours_in_placement', modelIcons.placement.icon],
  ['max_hours_per_week', 'calendar-week'],
  ['max_hours_per_shift', 'calendar-day'],
  ['min_minutes_breaktime_per_shift', modelIcons.breaktime.icon],
  ['max_minutes_breaktime_per_shift', modelIcons.breaktime.icon],
]

/** The rules of a placement that are set, for lists of properties. */
export function usePlacementSettingsProperties({
  settings,
}: Pick<Placement, 'settings'>): PropertyDescriptor[] {
  const word = useBundleTranslator('words')
  return compact([
    ...limits.map(([key, icon]) => {
      const limit = settings[key]
      // Null, undefined and 0 all count as not set, and compact takes the entry out.
      if (!limit) return null
      // The unit follows from the name: max_minutes_breaktime_per_shift is written in minutes,
      // max_hours_per_week in hours.
      const value = key.includes('minutes') ? word('x-minutes-short', { count: limit }) : formatHours(limit)
      return { key, icon, value }
    }),
    {
      key: 'allowed-expenses',
      label: word('allowed-expenses'),
      value: <AllowedExpenses settings={settings} />,
    },
  ])
}

function AllowedExpenses({ settings }: Pick<Placement, 'settings'>) {
  const expenses = settings.declaration_settings?.declarable_expenses ?? []
  // Called before the check for an empty list, since a hook may not be skipped on some renders.
  const components = useSyncModels(
    'costComponents',
    expenses.map(({ cost_component_id }) => cost_component_id),
  )
  if (!expenses.length) return <EmptyValue />
  return (
    <Flex vertical gap={1} alignItems="flex-start">
      {components.map(({ id, icon, title, expense_settings }) => (
        <IconLabel
          key={id}
          icon={toIconName(
            icon ?? CostComponentExpenseType.enum[expense_settings.expense_type ?? 'Amount'].icon,
          )}
          label={title}
        />
      ))}
    </Flex>
  )
}

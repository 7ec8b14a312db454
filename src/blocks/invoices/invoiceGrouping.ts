/*
 * Lists, in order of display, the preferences that InvoicePreferenceFields draws as toggles.
 */
import type { InvoicePreferences } from '@/domain/records/paymentMethods'
import { type ModelIcon, modelIcons } from '@/ui/icons/modelIcons'

/**
 * Names must be keys of InvoicePreferences, so a misspelt one fails the type check;
 * automatic_processing is excluded because it is set with a select.
 */
interface GroupingSwitch extends ModelIcon {
  name: Exclude<keyof InvoicePreferences, 'automatic_processing'>
}

/** What invoices can be made apart for. */
export const groupingSwitches: readonly GroupingSwitch[] = [
  { name: 'group_by_location', icon: modelIcons.location.icon, color: 'secondary' },
  { name: 'group_by_role', icon: modelIcons.role.icon, color: 'secondary' },
  { name: 'group_by_cost_center', icon: modelIcons.costCenter.icon, color: 'secondary' },
  { name: 'group_by_month', icon: 'calendar-alt', color: 'tertiary' },
]

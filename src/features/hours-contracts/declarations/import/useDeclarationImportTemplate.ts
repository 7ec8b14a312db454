/*
 * Describes the columns that an import of declarations can fill. A fixed list comes first,
 * followed by one number column for each cost component that is an expense. The hook takes the
 * components from the store and the words from the translator, and keeps the same template until
 * one of the two changes.
 */
import { compact } from 'es-toolkit'
import { useMemo } from 'react'
import { breaktimeColumn } from '@/blocks/import/breaktimeColumn'
import type { ImportTemplate, ImportTemplateColumn } from '@/blocks/import/importTypes'
import type { Translator } from '@/core/i18n/translator'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { isExpenseComponent } from '@/domain/enums/costs'
import type { CostComponent } from '@/domain/records/rates'

/**
 * Of the columns written out here only the worker and the two times are required, so a row may
 * leave out its shift, date, role or location.
 */
const fixedColumns: readonly ImportTemplateColumn[] = [
  { name: 'shift_id', type: 'modelId', resource: 'shifts' },
  { name: 'date', type: 'date' },
  { name: 'role_id', type: 'modelId', resource: 'roles', withArchived: true },
  { name: 'location_id', type: 'modelId', resource: 'locations' },
  {
    name: 'worker_id',
    type: 'modelId',
    resource: 'workers',
    isRequired: true,
    expectedHeaders: ['kandidaat', 'naam'],
  },
  { name: 'start_time', type: 'time', isRequired: true, expectedHeaders: ['van', 'starttijd'] },
  { name: 'end_time', type: 'time', isRequired: true, expectedHeaders: ['tot', 'eindtijd'] },
  breaktimeColumn,
  { name: 'comments', type: 'text' },
]

/**
 * Both tables are looked up by expense type, so a new type needs an entry in each: this one holds
 * the translation keys for the label, the next one the unit of the column.
 */
const unitWords = { Minutes: 'minutes-short', Amount: 'amount', Units: 'units' }
const units = { Minutes: 'minutes', Amount: 'euros', Units: 'units' } as const

/**
 * The component's id is put in the column name, so component 8 fills expenses.component_8 whatever
 * its title. An own unit label replaces the translated word in the label, but the unit still
 * follows the expense type. Only minutes get a limit of 2, below which a number is read as hours:
 * 1.25 means 75 minutes.
 */
function toExpenseColumn(component: CostComponent, word: Translator): ImportTemplateColumn {
  const { id, title, short_title, expense_settings } = component
  const { unit_label, expense_type = 'Units' } = expense_settings
  return {
    name: `expenses.component_${id}`,
    type: 'number',
    unit: units[expense_type],
    hoursBelow: expense_type === 'Minutes' ? 2 : undefined,
    label: `${title} (${unit_label || word(unitWords[expense_type])})`,
    expectedHeaders: compact([short_title, unit_label]),
  }
}

export const listDeclarationColumns = (
  costComponents: readonly CostComponent[],
  word: Translator,
): ImportTemplateColumn[] => [
  ...fixedColumns,
  ...costComponents.filter(isExpenseComponent).map((component) => toExpenseColumn(component, word)),
]

/** What a row of a spreadsheet says of hours that were worked, and of what comes with them. */
export function useDeclarationImportTemplate(): ImportTemplate {
  const { word } = useI18n()
  const costComponents = useSyncResource('costComponents')
  return useMemo(
    () => ({ key: 'Declaration', columns: listDeclarationColumns(costComponents, word) }),
    [costComponents, word],
  )
}

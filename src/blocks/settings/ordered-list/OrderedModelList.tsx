/*
 * Shows rules in the order in which they are tried and lets staff move them. The order lives in
 * `useRuleOrder` as a list of ids; moving a row and placing a rule above another both go through
 * its `change`, and the save and undo buttons appear while it differs. The records come from the
 * data context around it, and an inner provider passes them on in that order, with sorting and
 * filtering off so that nothing rearranges them.
 */
import type { ComponentProps } from 'react'
import { isFilterQuery } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { useColumns } from '@/domain/cells/useColumns'
import type { HidesRule } from '@/domain/rates/rules/unreachedRules'
import type { RecordId } from '@/domain/records/values'
import { DataProvider } from '@/shell/dataviews/DataProvider'
import { DataView } from '@/shell/dataviews/DataView'
import { useDataContext } from '@/shell/dataviews/dataContext'
import { FilterProvider } from '@/shell/dataviews/FilterProvider'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { readPath } from '@/shell/dataviews/sortRecords'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { NoContent } from '@/ui/primitives/notices/NoContent'
import { FilterSummary } from './FilterSummary'
import { RuleOrderActions } from './RuleOrderActions'
import { FirstCountsMessage, UnreachedRuleMark, UnreachedRulesProvider } from './UnreachedRules'
import { type OrderedRule, useRuleOrder } from './useRuleOrder'

interface OrderedModelListProps<Rule extends OrderedRule>
  extends Omit<ComponentProps<typeof DataView<Rule>>, 'attributes' | 'enableReordering' | 'onReordered'> {
  /** Of the rules, as the platform calls it: "InvoiceMethod". */
  modelName: string
  /** Before the filter. Keep the list the same between renders. */
  attributes: readonly DataViewAttribute<Rule>[]
  /** Where a rule holds its filter. */
  filterAttribute?: string
  /** Marks the rules that never get their turn; absent where that can't be told. */
  hides?: HidesRule<Rule>
  /** Those still get their turn when staff choose them, but not for what clients ask. */
  hidesForClients?: boolean
  /**
   * Gets the saved ids after the save has succeeded, before the store syncs.
   */
  onSavedOrder?: (ids: RecordId[]) => void
}

/**
 * By default no rule hides another.
 */
const hidesNone = () => false

const filterSettings = {
  includeWorkerAttributes: true,
  includeLocationAndClientAttributes: true,
  includeJobAttributes: true,
}

/**
 * Gives undefined for what is no filter or has no conditions, so that the table column can fall
 * back to `EmptyValue` while the list shows nothing there.
 */
const showFilter = (filter: unknown) =>
  isFilterQuery(filter) && filter.q.length ? <FilterSummary filter={filter} /> : undefined

const getTitle = (rule: object): string => ('title' in rule ? String(rule.title) : '')

/** The rules of the `ResourceViewProvider` around it, in the order in which they are tried. Staff change it. */
export function OrderedModelList<Rule extends OrderedRule>({
  modelName,
  attributes,
  filterAttribute = 'shift_filter',
  hides = hidesNone,
  hidesForClients = false,
  onSavedOrder,
  ...view
}: OrderedModelListProps<Rule>) {
  const { attr, word } = useI18n()
  // What is shown comes from `records`; the order and the marks for unreached rules go by
  // `allRecords`, so that a quick search changes neither. Rows can't be moved during such a
  // search.
  const { records = [], allRecords = [], isQuickSearching } = useDataContext<Rule>() ?? {}
  const order = useRuleOrder(allRecords)
  // Walks the ids, not the rules, and skips an id whose rule isn't among those given: ids 2, 1, 3
  // with only the rules 3 and 1 give 1, 3.
  const inOrder = (rules: readonly Rule[]) =>
    order.ids.flatMap((id) => rules.find((rule) => rule.id === id) ?? [])
  const columns = useColumns<DataViewAttribute<Rule>>(
    () => [
      ...attributes,
      {
        key: filterAttribute,
        accessor: (rule) => readPath(rule, filterAttribute),
        header: attr('shift_filter'),
        listRole: 'body',
        width: 2,
        render: ({ row, value }) => (
          <>
            {showFilter(value) ?? <EmptyValue />}
            <UnreachedRuleMark id={row.id} />
          </>
        ),
        list: {
          render: ({ row, value }) => (
            <>
              {showFilter(value)}
              <UnreachedRuleMark id={row.id} />
            </>
          ),
        },
      },
    ],
    [attributes, filterAttribute, attr],
  )
  // Has to stay below the hooks, which must run at every render. It looks at `allRecords`, so a
  // search that finds nothing doesn't end up here.
  if (!allRecords.length) return <NoContent message={word('nothing-found')} margin={[0, 2]} />
  return (
    <FilterProvider type="Shift" settings={filterSettings}>
      <DataProvider records={inOrder(records)} disableFilters disableSorting>
        <FirstCountsMessage />
        {order.isChanged && (
          <RuleOrderActions modelName={modelName} order={order} onSavedOrder={onSavedOrder} />
        )}
        <UnreachedRulesProvider
          rules={inOrder(allRecords)}
          listedIds={order.ids}
          hides={hides}
          hidesForClients={hidesForClients}
          getTitle={getTitle}
          onReorder={order.change}
        >
          <DataView<Rule>
            {...view}
            attributes={columns}
            enableReordering={!isQuickSearching}
            onReordered={(keys) => order.change(keys.map(Number))}
          />
        </UnreachedRulesProvider>
      </DataProvider>
    </FilterProvider>
  )
}

/*
 * Lists the margin formulas that useRulesOfContext keeps for the given context, each as a card
 * that links to its settings. Below the title come the source rate, what the formula adds and a
 * count of shifts. What it adds is found by joining the formula's configuration with the cost
 * components in the store, so a component that isn't found there, or is of another kind, is left
 * off the card.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncResource } from '@/core/store/readers'
import { Percentage } from '@/domain/display/values/Percentage'
import { CostComponentType } from '@/domain/enums/costs'
import { useEnumAttributes } from '@/domain/enums/useEnumAttributes'
import { MarginFormulaSourceRate } from '@/domain/finance/enums'
import { isMediationOrCostsComponent } from '@/domain/rates/client/components'
import type { ClientRateComponent, CostComponent, MarginFormula } from '@/domain/records/rates'
import { CardList } from '@/shell/dataviews/list/CardList'
import { modelIcons } from '@/ui/icons/modelIcons'
import { toIconName } from '@/ui/icons/toIconName'
import type { MetaItem } from '@/ui/lists/MetaList'
import { formatCurrency } from '@/ui/money'
import type { RatesContext } from './useRateAgreements'
import { useCountShifts, useRulesOfContext } from './useRulesOfContext'

/** How the rates of a client, a location or a worker follow from each other. */
export function MarginFormulasList(context: RatesContext) {
  const word = useBundleTranslator('words')
  const describeEnum = useEnumAttributes()
  const formulas = useRulesOfContext(useSyncResource('marginFormulas'), context)
  const countShifts = useCountShifts(context)
  const describeComponents = useDescribeComponents()
  return (
    <CardList
      items={formulas.map((formula) => ({
        key: formula.id,
        icon: modelIcons.marginFormula.icon,
        title: formula.title,
        linkTo: staffRoutes.settings('marginFormulas').edit(formula.id),
        meta: [
          { key: 'source', ...describeEnum(MarginFormulaSourceRate, formula.source_rate) },
          ...describeComponents(formula),
          {
            key: 'shifts',
            icon: 'calendar',
            label: word('x-sync-shifts', { count: countShifts(formula, 'margin_formula_id') }),
          },
        ],
      }))}
    />
  )
}

/**
 * An amount is shown with its sign, and a percentage without a value counts as 0. For another type
 * the result is false, so that its item has an icon but no figure.
 */
function describeValue(type: CostComponentType, { value }: ClientRateComponent) {
  if (type === 'MediationAmount') return formatCurrency(value, { showSign: true })
  return type === 'MediationPercentage' && <Percentage value={value ?? 0} format="0.0[0]" />
}

/** What a formula adds to the rate. */
function useDescribeComponents(): (formula: MarginFormula) => MetaItem[] {
  // The store is read once here and a plain function is returned, because a hook can't be called
  // for each formula inside the map of the list.
  const costComponents = useSyncResource('costComponents')
  const find = (wanted: ClientRateComponent): CostComponent | undefined =>
    costComponents.find(({ id }) => id === wanted.cost_component_id)
  // With flatMap a component gives one item or, by the empty array, none. The index counts the
  // skipped ones too: of three components with the second not found, the keys are component-0 and
  // component-2. Two entries for the same cost component still get different keys.
  return ({ configuration: { client_rate_components } }) =>
    (client_rate_components ?? []).flatMap((component, index) => {
      const costComponent = find(component)
      if (!costComponent || !isMediationOrCostsComponent(costComponent)) return []
      const { icon, type } = costComponent
      return {
        key: `component-${index}`,
        icon: toIconName(icon ?? CostComponentType.enum[type].icon),
        color: 'primary' as const,
        label: describeValue(type, component),
      }
    })
}

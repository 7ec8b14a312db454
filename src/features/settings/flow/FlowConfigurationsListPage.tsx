/*
 * Sets up the shared list of ordered rules for flow configurations. RuleListPage does the work;
 * this page tells it which resource and model to use, where a rule keeps its filter, what to show
 * of each rule, and which function judges whether one rule hides another.
 */
import { RuleListPage } from '@/blocks/settings/ordered-list/RuleListPage'
import { useI18n } from '@/core/i18n/useI18n'
import { MomentOfRateCalculation, ShiftFlowPreset } from '@/domain/enums/shifts'
import { hidesFlowConfiguration } from '@/domain/rates/rules/unreachedRules'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'

/** How shifts go from open to declared; the first that fits a shift counts. */
export function FlowConfigurationsListPage() {
  const { t } = useI18n('settings.flow-configurations')
  return (
    <RuleListPage<FlowConfiguration>
      resource="flowConfigurations"
      addLabel={t('add-configuration')}
      modelName="FlowConfiguration"
      filterAttribute="filter"
      attributes={attributes}
      hides={hidesFlowConfiguration}
      hidesForClients
    />
  )
}

/**
 * Dotted accessors reach into settings, which may be empty, so a rule can have a title and nothing
 * else to show. The list stands outside the component and thus stays the same object between
 * renders.
 */
const attributes: DataViewAttribute<FlowConfiguration>[] = [
  { accessor: 'title', listRole: 'title' },
  { accessor: 'settings.momentOfRateCalculation', dataType: MomentOfRateCalculation, listRole: 'meta' },
  { accessor: 'settings.allowedShiftFlowPresets', dataType: ShiftFlowPreset, listRole: 'meta' },
]

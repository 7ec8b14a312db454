/*
 * Draws the settings page that lists the salary houses. The component keeps no state of its own:
 * it reads the flow configurations, derives from them the check that RuleListPage gets as hides,
 * and describes the columns. RuleListPage receives these together with the name of the resource.
 */
import { useMemo } from 'react'
import { RuleListPage } from '@/blocks/settings/ordered-list/RuleListPage'
import { useI18n } from '@/core/i18n/useI18n'
import { useOptionalSyncResource } from '@/core/store/readers'
import { SalaryHouseRateType, SalaryHouseTarget } from '@/domain/finance/enums'
import { hidesSalaryHouse } from '@/domain/rates/rules/unreachedRules'
import { getActiveVersion } from '@/domain/rates/rules/versions'
import { BreaktimeAlgorithm } from '@/domain/rates/surcharges/breaktime'
import type { SalaryHouse } from '@/domain/records/rates'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'

/** The salary houses, in the order in which shifts try them. */
export function SalaryHousesListPage() {
  const { t, attr } = useI18n('settings.salary-houses')
  const flows = useOptionalSyncResource('flowConfigurations')
  // Made anew when the flow configurations change and kept between other renders, so that
  // RuleListPage isn't handed a new value each time.
  const hides = useMemo(() => hidesSalaryHouse(flows), [flows])
  const attributes = useMemo(
    (): DataViewAttribute<SalaryHouse>[] => [
      { accessor: 'title', header: attr('title'), listRole: 'title' },
      {
        accessor: 'target',
        header: attr('target'),
        dataType: SalaryHouseTarget,
        listRole: 'meta',
        width: 0.7,
      },
      {
        accessor: 'rate_type',
        header: attr('rate_type'),
        dataType: SalaryHouseRateType,
        listRole: 'meta',
        width: 0.7,
      },
      {
        key: 'breaktime_algorithm',
        // The algorithm belongs to a version of the house, so this column looks up the active one;
        // a house without an active version gives undefined instead of failing.
        accessor: (house) => getActiveVersion(house)?.breaktime_algorithm,
        header: attr('breaktime_algorithm'),
        dataType: BreaktimeAlgorithm,
      },
    ],
    [attr],
  )
  return (
    <RuleListPage<SalaryHouse>
      resource="salaryHouses"
      addLabel={t('new-salary-house')}
      modelName="SalaryHouse"
      hides={hides}
      attributes={attributes}
    />
  )
}

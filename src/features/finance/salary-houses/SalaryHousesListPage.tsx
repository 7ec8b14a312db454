import { useMemo } from 'react'
import { OrderedModelList } from '@/blocks/settings/ordered-list/OrderedModelList'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { SalaryHouseRateType, SalaryHouseTarget } from '@/domain/finance/enums'
import { BreaktimeAlgorithm } from '@/domain/rates/surcharges/breaktime'
import { getActiveVersion } from '@/domain/rates/versions'
import type { SalaryHouse } from '@/domain/records/rates'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'

const routes = staffRoutes.settings('salaryHouses')

/** The salary houses, in the order in which shifts try them. */
export function SalaryHousesListPage() {
  const { t, attr } = useI18n('settings.salary-houses')
  const attributes = useMemo(
    (): DataViewAttribute<SalaryHouse>[] => [
      { accessor: 'title', header: attr('title'), listRole: 'title' },
      {
        accessor: 'target',
        header: attr('target'),
        dataType: SalaryHouseTarget,
        listRole: 'meta',
        width: 0.5,
      },
      {
        accessor: 'rate_type',
        header: attr('rate_type'),
        dataType: SalaryHouseRateType,
        listRole: 'meta',
        width: 0.5,
      },
      {
        key: 'breaktime_algorithm',
        accessor: (house) => getActiveVersion(house)?.breaktime_algorithm,
        header: attr('breaktime_algorithm'),
        dataType: BreaktimeAlgorithm,
        width: 0.5,
      },
    ],
    [attr],
  )
  const addAction = { key: 'new', icon: 'plus', label: t('new-salary-house'), uri: routes.create } as const
  return (
    <ResourceViewProvider resource="salaryHouses">
      <Page type="Table" actions={[addAction]}>
        <OrderedModelList<SalaryHouse>
          modelName="SalaryHouse"
          attributes={attributes}
          linkTo={({ id }) => routes.edit(id)}
        />
      </Page>
    </ResourceViewProvider>
  )
}

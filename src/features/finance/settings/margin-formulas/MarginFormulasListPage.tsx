import { useMemo } from 'react'
import { OrderedModelList } from '@/blocks/settings/ordered-list/OrderedModelList'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { LaborRelation } from '@/domain/enums/people'
import { MarginFormulaSourceRate } from '@/domain/finance/enums'
import { MarginFormulaMediationDisplay } from '@/domain/rates/displays/MarginFormulaMediationDisplay'
import type { MarginFormula } from '@/domain/records/rates'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

const routes = staffRoutes.settings('marginFormulas')

/** The margin formulas, in the order in which shifts try them. */
export function MarginFormulasListPage() {
  const { t, attr } = useI18n('settings.margin-formulas')
  const attributes = useMemo(
    (): DataViewAttribute<MarginFormula>[] => [
      { accessor: 'title', header: attr('title'), listRole: 'title' },
      {
        accessor: 'labor_relation',
        header: attr('labor_relation'),
        dataType: LaborRelation,
        listRole: 'meta',
        fixedWidth: 150,
      },
      {
        accessor: 'source_rate',
        header: attr('source_rate'),
        dataType: MarginFormulaSourceRate,
        listRole: 'meta',
        fixedWidth: 210,
      },
      { key: 'formula', header: t('formula'), render: Formula, width: 1 },
    ],
    [t, attr],
  )
  const addAction = {
    key: 'new-margin-formula',
    icon: 'plus',
    label: t('new-margin-formula'),
    uri: routes.create,
  } as const
  return (
    <ResourceViewProvider resource="marginFormulas">
      <Page type="Table" actions={[addAction]}>
        <OrderedModelList<MarginFormula>
          modelName="MarginFormula"
          attributes={attributes}
          linkTo={({ id }) => routes.edit(id)}
        />
      </Page>
    </ResourceViewProvider>
  )
}

function Formula({ row: { configuration } }: { row: MarginFormula }) {
  const { client_rate_components } = configuration
  return client_rate_components ? (
    <MarginFormulaMediationDisplay compact value={client_rate_components} />
  ) : (
    <EmptyValue />
  )
}

/*
 * Lists the cost components in a data view, with an action to add one and a link from each entry
 * to its edit page. The columns are built in a hook of their own, which combines plain record
 * fields with values worked out from the expense settings. Names for enum values come from the
 * enumeration given as data type.
 */
import { ValidityPeriod } from '@/blocks/placements/ValidityPeriod'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useColumns } from '@/domain/cells/useColumns'
import { CostComponentExpenseType, CostComponentType } from '@/domain/enums/costs'
import { PayableBy, VatRate } from '@/domain/finance/enums'
import type { CostComponent } from '@/domain/records/rates'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { ResourceViewProvider } from '@/shell/dataviews/ResourceViewProvider'
import { Page } from '@/shell/page/Page'
import { toIconName } from '@/ui/icons/toIconName'
import { IconLabel } from '@/ui/primitives/IconLabel'

const routes = staffRoutes.settings('costComponents')

/** All that can be priced on a shift. */
export function CostComponentsListPage() {
  const { t } = useI18n('settings.cost-components')
  const addAction = { key: 'add', icon: 'plus', label: t('add'), uri: routes.create } as const
  // The hook is called inside the JSX, which is allowed because it runs on each render without a
  // condition.
  return (
    <ResourceViewProvider resource="costComponents">
      <Page type="Table" actions={[addAction]}>
        <DataView<CostComponent> attributes={useAttributes()} linkTo={({ id }) => routes.edit(id)} />
      </Page>
    </ResourceViewProvider>
  )
}

// those without a role on the cards show in the table only
function useAttributes() {
  const { attr, word } = useI18n()
  // The columns depend on the two translation functions, which supply the headers for validity and
  // margin.
  return useColumns<DataViewAttribute<CostComponent>>(
    () => [
      { accessor: 'id', table: { fixedWidth: 80 } },
      {
        accessor: 'title',
        listRole: 'title',
        width: 2,
        // An own icon comes first; null or an empty string falls back to the icon of the type.
        render: ({ row }) => (
          <IconLabel icon={toIconName(row.icon || CostComponentType.enum[row.type].icon)} label={row.title} />
        ),
      },
      { accessor: 'type', dataType: CostComponentType, listRole: 'meta', width: 1.5 },
      { accessor: 'expense_settings.expense_type', dataType: CostComponentExpenseType },
      { accessor: 'default_vat_rate', dataType: VatRate, listRole: 'meta' },
      {
        accessor: 'expense_settings.valid_from',
        header: attr('validity'),
        // The column reads the start date, but the cell needs the whole record to show the end as
        // well and to warn about a period that is over or yet to begin.
        render: ({ row: { expense_settings } }) => (
          <ValidityPeriod
            validFrom={expense_settings.valid_from}
            validThrough={expense_settings.valid_through}
            format={{ short: true }}
            showExpiredWarning
            showNotYetValidWarning
          />
        ),
      },
      { accessor: 'payable_by', dataType: PayableBy, table: { fixedWidth: 135 } },
      {
        key: 'margin',
        header: word('margin'),
        dataType: 'boolean',
        // Worked out from two fields, so the column has a key of its own. An amount of 0 with a
        // percentage of 5 gives true, while 0 and null give false. Settings that arrive as an
        // empty list have neither field and also give false.
        accessor: ({ expense_settings }) =>
          Boolean(expense_settings.mediation_amount || expense_settings.mediation_percentage),
        table: { fixedWidth: 100 },
      },
    ],
    [attr, word],
  )
}

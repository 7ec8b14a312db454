/*
 * Lists the margin formulas as ordered rules, with the labor relation, the source rate and a short
 * display of the steps of each. The list page also gets a function for telling which formulas hide
 * others.
 */
import { useMemo } from 'react'
import { RuleListPage } from '@/blocks/settings/ordered-list/RuleListPage'
import { useI18n } from '@/core/i18n/useI18n'
import { LaborRelation } from '@/domain/enums/people'
import { MarginFormulaSourceRate } from '@/domain/finance/enums'
import { MarginFormulaMediationDisplay } from '@/domain/rates/displays/MarginFormulaMediationDisplay'
import { hidesMarginFormula } from '@/domain/rates/rules/unreachedRules'
import type { MarginFormula } from '@/domain/records/rates'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

/** The margin formulas, in the order in which shifts try them. */
export function MarginFormulasListPage() {
  const { t, attr } = useI18n('settings.margin-formulas')
  // Depends on the translators because the headers are texts; the columns stay the same array
  // until one of those changes.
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
  return (
    <RuleListPage<MarginFormula>
      resource="marginFormulas"
      addLabel={t('new-margin-formula')}
      modelName="MarginFormula"
      hides={hidesMarginFormula}
      attributes={attributes}
    />
  )
}

/**
 * Draws the steps of one row. Null means that the formula has no steps, which is how the form
 * stores one when there are no components to make them of; an empty list would still go to the
 * display.
 */
function Formula({ row: { configuration } }: { row: MarginFormula }) {
  const { client_rate_components } = configuration
  return client_rate_components ? (
    <MarginFormulaMediationDisplay compact value={client_rate_components} />
  ) : (
    <EmptyValue />
  )
}

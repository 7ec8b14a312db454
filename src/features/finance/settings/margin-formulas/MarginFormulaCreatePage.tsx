/*
 * Shows the margin formula form with no model to start from.
 */
import { Page } from '@/shell/page/Page'
import { MarginFormulaForm } from './MarginFormulaForm'

export const MarginFormulaCreatePage = () => (
  <Page>
    <MarginFormulaForm model={null} />
  </Page>
)

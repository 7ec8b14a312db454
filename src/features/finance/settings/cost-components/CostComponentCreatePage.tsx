/*
 * Renders the cost component form without a record to start from.
 */
import { Page } from '@/shell/page/Page'
import { CostComponentForm } from './CostComponentForm'

export const CostComponentCreatePage = () => (
  <Page type="Form">
    <CostComponentForm />
  </Page>
)

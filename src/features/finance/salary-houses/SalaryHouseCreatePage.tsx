/*
 * Gives the form no house, which makes it start empty.
 */
import { Page } from '@/shell/page/Page'
import { SalaryHouseForm } from './SalaryHouseForm'

export const SalaryHouseCreatePage = () => (
  <Page scroll={false}>
    <SalaryHouseForm />
  </Page>
)

/*
 * Wraps the same ContractTypeForm in a grid page twice: once without a record, to create one, and
 * once with the given record, whose id also goes to useReadPageAfterSync.
 */
import type { ContractType } from '@/domain/records/contracts'
import { Page } from '@/shell/page/Page'
import { useReadPageAfterSync } from '@/shell/routes/useReadPageAfterSync'
import { ContractTypeForm } from './ContractTypeForm'

export const ContractTypeCreatePage = () => (
  <Page type="Grid">
    <ContractTypeForm />
  </Page>
)

export function ContractTypeEditPage({ contractType }: { contractType: ContractType }) {
  useReadPageAfterSync('contractTypes', contractType.id)
  return (
    <Page type="Grid">
      <ContractTypeForm contractType={contractType} />
    </Page>
  )
}

import { useChange } from '@/core/util/useChange'
import type { Contract } from '@/domain/records/contracts'
import { Page } from '@/shell/page/Page'
import { RefreshPageActionRegistration } from '@/shell/page/RefreshPageActionRegistration'
import { useSyncAndRefetch } from '@/shell/routes/useSyncAndRefetch'
import { ContractDetails } from './ContractDetails'

interface ContractDetailsPageProps {
  /** As the store has it. */
  contract: Contract
  /** With its files, invitations and the actions of those who sign. */
  apiContract: Contract
}

export function ContractDetailsPage({ contract, apiContract }: ContractDetailsPageProps) {
  const syncAndRefetch = useSyncAndRefetch()
  // someone has signed or changed it
  useChange(contract.updated_at, () => void syncAndRefetch())
  const { versions, invitations, actions } = apiContract
  return (
    <Page type="Form" scroll={false}>
      <RefreshPageActionRegistration onAction={syncAndRefetch} />
      <ContractDetails contract={{ ...contract, versions, invitations, actions }} />
    </Page>
  )
}

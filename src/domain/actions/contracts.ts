import type { ContractFormData } from '@/domain/contracts/creation'
import type { Contract } from '@/domain/records/contracts'
import type { FileRecord } from '@/domain/records/documents'
import type { RecordId } from '@/domain/records/values'

interface OneContract {
  contract_id: RecordId
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    /** Draws up a contract to be signed, or stores one that was signed already. */
    create_contract: (contract: ContractFormData) => Contract[]
    edit_contract: (contract: ContractFormData) => Contract[]
    /** Asks the outside signing service how far the contract is. */
    sync_contract_signing_status: (contract: OneContract) => void
    create_contract_audit_trail_pdf: (contract: OneContract) => FileRecord[]
  }
}

import type { BankTransactionBatch } from '@/domain/records/finance'
import type { Money, RecordId } from '@/domain/records/values'

/** One transfer of a bank file. */
export interface SepaTransaction {
  /** In capitals. */
  iban: string
  iban_name: string
  /** At most 140 characters. */
  description: string
  /** What the payee still had to pay, set off against the transfer. */
  invoice_ids: RecordId[]
  worker_invoice_ids: RecordId[]
  amount: Money
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    create_sepa_batch: (request: { transactions: SepaTransaction[] }) => BankTransactionBatch[]
  }
}

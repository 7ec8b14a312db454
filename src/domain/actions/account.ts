/*
 * Types the requests that change a user's password, pin code or avatar and a worker's company
 * details. The declaration at the end merges them into the shared `ServerActions` interface, where
 * each action name leads to its request and result. It is all types, so nothing here runs.
 */
import type { Worker } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'

export interface PasswordChange {
  user_id: RecordId
  password: string
  password_confirm: string
}

export interface PinCodeChange {
  user_id: RecordId
  /** That of the account. */
  password: string
  pin_code: string
  pin_code_confirm: string
}

/**
 * Picked from the worker record, so the types of these fields follow it.
 */
export interface CompanyDetails
  extends Pick<
    Worker,
    | 'company_name'
    | 'chamber_of_commerce_number'
    | 'iban'
    | 'iban_account_holder'
    | 'vat_registration_number'
    | 'invoice_number_prefix'
    | 'invoice_sender_address'
    | 'logo_file_id'
  > {
  worker_id: RecordId
  is_self_employed: boolean
  self_billing_is_enabled: boolean
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    change_password: (request: PasswordChange) => void
    change_pin_code: (request: PinCodeChange) => void
    unset_pin_code: (request: { user_id: RecordId }) => void
    /** With `file` and `user_id`. */
    upload_avatar: (request: FormData) => void
    delete_avatar: (request: { user_id: RecordId }) => void
    update_worker_company_details: (request: CompanyDetails) => void
  }
}

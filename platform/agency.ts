import type { Tenant } from '@/core/tenant/tenant'
import type { Database } from './database'

export type SecondFactor = 'Email' | 'Sms' | 'AuthenticatorApp'

/** What a user signs in with; kept beside the records, so that no answer can hold it. */
export interface Account {
  password: string
  /** Five digits. */
  pinCode?: string
  /** With at least one of these the user must give a code after the password. */
  secondFactor?: SecondFactor[]
  /** May do what would harm the agency in other hands. */
  isAdministrator?: boolean
  /** Refused at sign-in, whatever the password. */
  lockedOut?: boolean
}

/** One staffing agency on the platform: its public face, its records and its users' secrets. */
export interface Agency {
  tenant: Tenant
  database: Database
  /** By user id. */
  accounts: Map<number, Account>
  /** The content of files, by file id. */
  contents: Map<number, Uint8Array>
  /** Of an agency that is still to be set up: the key in its installation link, and its owner. */
  setup?: { installKey: string; signupEmail: string }
}

export interface AgencyOptions {
  /** 1 for a small agency; the number of workers and shifts grows with it. */
  scale: number
  /** The instant that counts as now, in milliseconds. */
  now: () => number
}

import type { PlatformRecord } from '@/core/store/record'
import { isObject } from '../util/isObject'

export const userTypeKeys = ['Worker', 'Client', 'Staff'] as const
export type UserType = (typeof userTypeKeys)[number]

export const userSignupStateKeys = [
  'PendingEmailVerification',
  'PendingBasicInformation',
  'PendingDocuments',
  'PendingLocation',
  'PendingWelcomeConfirmation',
  'PendingStaffValidation',
  'Complete',
] as const
export type UserSignupState = (typeof userSignupStateKeys)[number]

/** The registration of one device for push messages. */
export interface PushToken {
  device_uuid: string
  token: string
}

export interface UserInterfaceFlags {
  last_used_pool_view?: 'planning' | 'roster' | 'edit'
  [flag: string]: unknown
}

/** A person who can sign in. The domain adds the relations to its own records. */
export interface User extends PlatformRecord {
  type: UserType
  email: string
  first_name: string
  last_name: string
  last_name_prefix?: string | null
  phone_number?: string | null
  /** "<path>.<letters>"; the photo itself is served per size, at "<path>/80x80.<letters>". */
  avatar_uri?: string | null
  avatar_file_id?: number | null
  /** Empty, "Complete" and "PendingStaffValidation" open the app; the others the signup wizard. */
  signup_state?: UserSignupState | null
  signup_flow_id?: number | null
  login_disabled?: boolean | null
  fcm_tokens?: PushToken[] | null
  ui_flags?: UserInterfaceFlags | null
  /** By sign-on driver. */
  social_media_profiles?: { [driver in 'google' | 'facebook' | 'linkedin']?: unknown } | null
  pin_code_set_at?: string | null
  email_verified_at?: string | null
  last_login_at?: string | null
  privacy_statement_accepted_at?: string | null
  /** Known to reports by name only: the server never sends it. */
  pin_code?: string | null
}

export const isUser = (value: unknown): value is User =>
  isObject(value) && Number.isInteger(value.id) && userTypeKeys.some((type) => type === value.type)

export const isStaffUser = (user: Pick<User, 'type'> | null | undefined): boolean => user?.type === 'Staff'

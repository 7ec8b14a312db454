import { type KeyOf, registerEnum } from '../enums/registry'

/** How a locked token is reopened. The lock screen knows the component of each key. */
export const UnlockMethod = registerEnum('UnlockMethod', ['Password', 'PinCode', 'WebAuthn'], {
  Password: { icon: 'pen-field' },
  PinCode: { icon: 'input-numeric' },
  WebAuthn: { icon: 'fingerprint' },
})
export type UnlockMethod = KeyOf<typeof UnlockMethod>

/** How the second factor of a sign-in reaches the user. */
export const VerificationMethod = registerEnum('VerificationMethod', ['Email', 'Sms', 'AuthenticatorApp'], {
  Email: { icon: 'envelope', expectCode: true },
  Sms: { icon: 'message-sms', expectCode: true },
  AuthenticatorApp: { icon: 'mobile-alt', expectCode: true },
})
export type VerificationMethod = KeyOf<typeof VerificationMethod>

export const verificationCodeLength = 6

export interface VerificationMethodOption {
  method: VerificationMethod
  /** Where the code is sent, for display. */
  address?: string | null
}

/** The method that a locked screen opens with; none leaves the choice to the user. */
export function preselectUnlockMethod(
  offered: readonly UnlockMethod[],
  previous: UnlockMethod | '' | null | undefined,
): UnlockMethod | null {
  if (offered.length === 1) return offered[0] ?? null
  if (offered.includes('WebAuthn')) return 'WebAuthn'
  if (offered.includes('PinCode')) return 'PinCode'
  return previous && offered.includes(previous) ? previous : null
}

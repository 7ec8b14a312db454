/*
 * Picks the way to unlock, from the least effort to the most. A stored-password unlock in the auth
 * context goes first, then biometrics, then a method that the platform offers. The method selected
 * there decides between the list of choices and a form, so choosing and going back both run
 * through the context.
 */
import { type ComponentType, useState } from 'react'
import { useBiometrics } from '@/core/auth/biometrics'
import { useAuth } from '@/core/auth/context'
import type { UnlockMethod } from '@/core/auth/methods'
import { useI18n } from '@/core/i18n/useI18n'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { Heading } from '@/ui/primitives/text/Heading'
import { AuthLayout } from './AuthLayout'
import { BiometricUnlock } from './BiometricUnlock'
import { SelectUnlockMethod } from './SelectUnlockMethod'
import { StoredPasswordUnlock } from './StoredPasswordUnlock'
import { UnlockWithPassword } from './UnlockWithPassword'
import { UnlockWithPinCode } from './UnlockWithPinCode'

/**
 * The Record type makes the compiler ask for an entry here as soon as UnlockMethod gets a new
 * member.
 */
const unlockForms: Record<UnlockMethod, ComponentType> = {
  Password: UnlockWithPassword,
  PinCode: UnlockWithPinCode,
  // no platform offers it yet
  WebAuthn: () => null,
}

/** Asks for no more than it takes to see that the same person is back. */
export default function TokenLockedScreen() {
  const { unlockTokenWithStoredPassword } = useAuth()
  return (
    <AuthLayout>{unlockTokenWithStoredPassword ? <StoredPasswordUnlock /> : <PersonalUnlock />}</AuthLayout>
  )
}

function PersonalUnlock() {
  const { t } = useI18n('auth.token-locked')
  const { unlockMethods } = useAuth()
  const { isEnabled, availableMethod } = useBiometrics()
  // Kept here and not in BiometricUnlock, which is gone after its failure: the other methods stay
  // in view as long as this component does.
  const [haveBiometricsFailed, setHaveBiometricsFailed] = useState(false)
  // Biometrics unlock by sending a password, so Password has to be among the methods. Until the
  // list is known this is falsy, and OfferedUnlock takes over.
  const usesBiometrics =
    !haveBiometricsFailed && isEnabled && availableMethod !== null && unlockMethods?.includes('Password')
  return (
    <>
      <Heading element="h3" icon="lock" color="primary">
        {t('title')}
      </Heading>
      {usesBiometrics ? <BiometricUnlock onFail={() => setHaveBiometricsFailed(true)} /> : <OfferedUnlock />}
    </>
  )
}

/** One of the methods that the platform offers. */
function OfferedUnlock() {
  const { t } = useI18n('auth.token-locked')
  const { unlockMethods, selectedUnlockMethod, selectUnlockMethod } = useAuth()
  // Selecting null brings the user back here, which is what the link below does. With a single
  // method there is nothing else to choose, so the link stays away.
  if (!selectedUnlockMethod) return <SelectUnlockMethod />
  const UnlockForm = unlockForms[selectedUnlockMethod]
  return (
    <>
      <UnlockForm />
      {unlockMethods && unlockMethods.length > 1 && (
        <LinkButton muted label={t('try-different-method')} onClick={() => selectUnlockMethod(null)} />
      )}
    </>
  )
}

/*
 * Has the phone verify the person, then reads the stored password and unlocks the token with it.
 * The hook runs the attempt and reports how far it came; the component shows the icon alone while
 * trying, and adds a message with two ways on afterwards. Giving up goes through onFail, whether
 * the user presses the link or the phone reports that authentication is unavailable.
 */
import { useState } from 'react'
import { BiometricsMethod, useBiometrics } from '@/core/auth/biometrics'
import { useAuth } from '@/core/auth/context'
import { useDevice } from '@/core/device/context'
import { shell } from '@/core/device/shell'
import { useI18n } from '@/core/i18n/useI18n'
import { useOnOpen } from '@/core/util/useOnOpen'
import { Button } from '@/ui/buttons/Button'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { toIconName } from '@/ui/icons/toIconName'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Markdown } from '@/ui/primitives/text/Markdown'

/** Unlocks with the password that the phone keeps, once the phone has seen who holds it. */
export function BiometricUnlock({ onFail }: { onFail: () => void }) {
  const { t } = useI18n('auth.biometrics.unlock')
  const { availableMethod } = useBiometrics()
  const { isTrying, isVerified, tryAgain } = useVerifiedUnlock(onFail)
  if (!availableMethod) {
    return <ErrorMessage error="Biometrische authenticatie is niet beschikbaar op dit device." />
  }
  return (
    <Flex vertical gap={3} alignItems="center">
      <IconGlyph icon={toIconName(BiometricsMethod.enum[availableMethod].icon)} color="muted" size="4x" />
      {!isTrying && (
        <>
          {/* a known face opens nothing either while the server can't be reached */}
          <Markdown source={t(`failed.${isVerified ? 'Other' : availableMethod}`)} />
          <Button label={t('retry')} onClick={tryAgain} />
          <LinkButton muted label={t('try-different-method')} onClick={onFail} />
        </>
      )}
    </Flex>
  )
}

/**
 * What is thrown need not be an Error, so both kinds are turned into text before the search.
 */
const isUnavailable = (error: unknown) =>
  String(error instanceof Error ? error.message : error).includes('Authentication not available')

function useVerifiedUnlock(onUnavailable: () => void) {
  const { t } = useI18n('auth.biometrics.unlock.verify')
  const { getStoredPassword, unlockTokenWithKnownPassword } = useAuth()
  // Starts as true, so that the failure message does not show before the first attempt has run.
  const [isTrying, setIsTrying] = useState(true)
  const [isVerified, setIsVerified] = useState(false)

  // Serves the first attempt and the retry button alike; resetting both flags first hides the
  // message of the previous round.
  async function attempt() {
    setIsTrying(true)
    setIsVerified(false)
    try {
      await shell.verifyPerson({ reason: t('reason'), title: t('title') })
      // Set before the unlock itself: if that fails, the message is the one for Other and does not
      // blame the face or finger.
      setIsVerified(true)
      const password = getStoredPassword()
      if (password !== null) await unlockTokenWithKnownPassword(password)
    } catch (error) {
      // Other errors need no handling here: once isTrying is false, the message and the retry
      // button appear.
      if (isUnavailable(error)) onUnavailable()
    }
    setIsTrying(false)
  }
  // the app also locks in the background, where a phone sees nobody
  useOnOpen(attempt, useDevice().isActive)
  return { isTrying, isVerified, tryAgain: attempt }
}

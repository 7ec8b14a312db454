/*
 * Tries the stored password as soon as the app is active, with a spinner meanwhile. The outcome is
 * read from the error in the auth context: with one, the user can try again or clear the stored
 * password; without one, a text asks for patience. The hook holds the attempt, which the opening,
 * the button and the platform's return share.
 */
import { useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { useDevice } from '@/core/device/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useOnOpen } from '@/core/util/useOnOpen'
import { Button } from '@/ui/buttons/Button'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { usePlatformReturn } from '../../guards/usePlatformReturn'
import { isWithoutAnswer } from '../RetryScreen'

/** Unlocks with the password that the phone keeps, without a word from the user. */
export function StoredPasswordUnlock() {
  const { t } = useI18n('auth.unlock.stored-password')
  const { error, clearStoredPassword } = useAuth()
  const { isTrying, tryAgain } = useUnlockAtOnce()
  if (isTrying) {
    return (
      <Flex justifyContent="center">
        <IconGlyph icon="circle-notch" color="primary" size="2x" spin />
      </Flex>
    )
  }
  if (!error) return <Markdown source={t('patience')} />
  return (
    <>
      <Markdown source={t('failed')} />
      <Flex vertical gap={2}>
        <Button icon="refresh" label={t('try-again')} onClick={tryAgain} />
        <Button plain label={t('try-different-method')} onClick={clearStoredPassword} />
      </Flex>
    </>
  )
}

function useUnlockAtOnce() {
  const { error, unlockTokenWithStoredPassword } = useAuth()
  const { isActive } = useDevice()
  // True from the start, so the first render shows the spinner and not the text for a finished
  // attempt.
  const [isTrying, setIsTrying] = useState(true)

  async function attempt() {
    setIsTrying(true)
    await unlockTokenWithStoredPassword?.()
    setIsTrying(false)
  }
  // in the background it would lock and unlock in turn
  useOnOpen(attempt, isActive)
  // Repeats by itself just for an error that isWithoutAnswer accepts, and while the app is active;
  // after other errors the user has to press the button.
  usePlatformReturn(isActive && isWithoutAnswer(error), attempt)
  return { isTrying, tryAgain: attempt }
}

/*
 * Takes a pin code and tries to unlock as soon as its last digit is in, without a submit button.
 * The code and the latest failure live in this component; the callout below the input shows that
 * failure.
 */
import { useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { PinCodeInput } from '@/ui/inputs/text/PinCodeInput'
import { Flex } from '@/ui/primitives/layout/Flex'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Markdown } from '@/ui/primitives/text/Markdown'

const pinCodeLength = 5

export function UnlockWithPinCode() {
  const { t } = useI18n('auth.unlock.pin-code')
  const { isExecutingAction, unlockTokenWithPinCode } = useAuth()
  const [code, setCode] = useState('')
  const [failure, setFailure] = useState<unknown>()

  // The first digit of a new attempt takes away the message about the last one.
  function handleChange(typed: string) {
    setCode(typed)
    setFailure(undefined)
  }

  // Works with the code it is handed, as the state from the same keystroke may not have been
  // rendered yet.
  async function handleCompleted(typed: string) {
    try {
      await unlockTokenWithPinCode(typed)
    } catch (error) {
      // Empties the input, so the next attempt starts at the first digit.
      setCode('')
      setFailure(error)
    }
  }

  return (
    <>
      <Markdown source={t('intro')} />
      <Flex>
        <PinCodeInput
          length={pinCodeLength}
          password
          disablePaste
          autoFocus
          isLoading={Boolean(isExecutingAction)}
          value={code}
          onChange={handleChange}
          onCompleted={handleCompleted}
          inputProps={{ autoComplete: 'off' }}
        />
      </Flex>
      {Boolean(failure) && <Callout error={failure} />}
    </>
  )
}

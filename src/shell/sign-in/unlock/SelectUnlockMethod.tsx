/*
 * Turns the list of unlock methods in the auth context into a choice. While the list is being
 * fetched there is a loader, and when it is missing a button to fetch it again. An empty list
 * leads to a logout, a filled one to radio cards. Continuing hands the chosen method to the
 * context, where the lock screen reads which form to draw.
 */
import { useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { UnlockMethod } from '@/core/auth/methods'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useOnOpen } from '@/core/util/useOnOpen'
import { Button } from '@/ui/buttons/Button'
import { toIconName } from '@/ui/icons/toIconName'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { useLogout } from '../useLogout'

/** Lets the user choose how to unlock, once the platform has told what it takes. */
export function SelectUnlockMethod() {
  const { word } = useI18n()
  const { unlockMethods, isExecutingAction, fetchUnlockMethods } = useAuth()
  // Checked before the missing list, or the retry button would show during the fetch.
  if (isExecutingAction === 'fetchUnlockMethods') return <BlockLoader />
  if (!unlockMethods) return <Button icon="refresh" label={word('retry')} onClick={fetchUnlockMethods} />
  // An empty list is an answer too, unlike a missing one: asking again is not offered.
  return unlockMethods.length ? <MethodChoice offered={unlockMethods} /> : <ImmediateLogout />
}

/** Without any way to unlock, the user has to log in again. */
function ImmediateLogout() {
  useOnOpen(useLogout())
  return <BlockLoader />
}

/**
 * In order of preference, whatever the order of the offer: Password and PinCode offered gives
 * PinCode. With Password alone nothing here matches, and the first method offered is taken.
 */
const preferred: readonly UnlockMethod[] = ['WebAuthn', 'PinCode']

function MethodChoice({ offered }: { offered: readonly UnlockMethod[] }) {
  const { t, word } = useI18n('auth.unlock.select-method')
  const getTitle = useEnumLabel(UnlockMethod)
  const { selectUnlockMethod } = useAuth()
  const [chosen, setChosen] = useState(
    () => preferred.find((method) => offered.includes(method)) ?? offered[0] ?? null,
  )
  return (
    <>
      <Markdown source={t('intro')} />
      <RadioCardSelect
        vertical
        value={chosen}
        onChange={setChosen}
        options={offered.map((method) => ({
          value: method,
          title: getTitle(method),
          icon: toIconName(UnlockMethod.enum[method].icon),
          color: 'primary',
          body: t(method),
        }))}
      />
      <Button rightIcon="arrow-right" label={word('continue')} onClick={() => selectUnlockMethod(chosen)} />
    </>
  )
}

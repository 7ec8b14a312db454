/*
 * Shows the user's verification methods as radio cards and starts the verification with the chosen
 * one. KnownMethods holds the choice back until there is a list, so the first method can be
 * selected from the start. The choice stays local until the button passes it to the auth context.
 */
import { useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { VerificationMethod, type VerificationMethodOption } from '@/core/auth/methods'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { Button } from '@/ui/buttons/Button'
import { toIconName } from '@/ui/icons/toIconName'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'
import { Heading } from '@/ui/primitives/text/Heading'
import { Paragraph } from '@/ui/primitives/text/Text'
import { KnownMethods } from './KnownMethods'

/** Lets the user choose how to get a code. */
export const SelectVerificationMethod = () => (
  <KnownMethods>{(methods) => <MethodChoice methods={methods} />}</KnownMethods>
)

/**
 * A method without an address still gets its text, with question marks where the address would be.
 */
function MethodChoice({ methods }: { methods: readonly VerificationMethodOption[] }) {
  const { t, word } = useI18n('auth.verify.select-method')
  const getTitle = useEnumLabel(VerificationMethod)
  const { startVerification, isExecutingAction } = useAuth()
  // The initial value is read once, at mounting; that works because KnownMethods does not draw
  // this before the list is filled. The type still allows undefined, hence the check on chosen in
  // the button.
  const [chosen, setChosen] = useState(methods[0]?.method)
  return (
    <>
      <Heading element="h3" color="primary">
        {t('title')}
      </Heading>
      <Paragraph>{t('intro')}</Paragraph>
      <RadioCardSelect
        vertical
        value={chosen}
        onChange={setChosen}
        options={methods.map(({ method, address }) => ({
          value: method,
          title: getTitle(method),
          icon: toIconName(VerificationMethod.enum[method].icon),
          color: 'primary',
          body: t(method, { address: address || '????' }),
        }))}
      />
      <Button
        rightIcon="arrow-right"
        label={word('continue')}
        isLoading={isExecutingAction === 'startVerification'}
        onClick={() => chosen && startVerification(chosen)}
      />
    </>
  )
}

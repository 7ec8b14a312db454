import type { ComponentProps } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { formatPersonName } from '@/core/titles/personName'
import { Button } from '@/ui/buttons/Button'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { SmallText } from '../text/SmallText'
import { Paragraph } from '../text/Text'

/** What a page shows when there is nothing at its address. */
export function NotFoundContent({
  children,
  ...illustration
}: Omit<ComponentProps<typeof IllustrationMessage>, 'image'>) {
  const { t } = useI18n('errors')
  const auth = useAuthContext()
  const user = auth?.state === 'Active' ? auth.user : null
  return (
    <IllustrationMessage image="404" {...illustration}>
      <Paragraph>{t('not-found.content')}</Paragraph>
      {children}
      {user && <SmallText muted>{t('not-found.signed-in-as', { name: formatPersonName(user) })}</SmallText>}
      {/* not everyone has a dashboard; without a sign-in this address shows the login screen */}
      <Button icon="arrow-left" label={t(user ? 'back-to-start' : 'back-to-login')} linkTo="/" />
    </IllustrationMessage>
  )
}

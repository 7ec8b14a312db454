import type { ComponentProps } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { Paragraph } from '../text/Text'

/** What a page shows when there is nothing at its address. */
export function NotFoundContent({
  children,
  ...illustration
}: Omit<ComponentProps<typeof IllustrationMessage>, 'image'>) {
  const { t } = useI18n('errors')
  const isSignedIn = useAuthContext()?.state === 'Active'
  return (
    <IllustrationMessage image="404" {...illustration}>
      <Paragraph>{t('not-found.content')}</Paragraph>
      {children}
      {/* not everyone has a dashboard; without a sign-in this address shows the login screen */}
      <Button icon="arrow-left" label={t(isSignedIn ? 'back-to-start' : 'back-to-login')} linkTo="/" />
    </IllustrationMessage>
  )
}

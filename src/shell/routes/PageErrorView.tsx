/*
 * Puts the message of a failed load in the middle of the page, under a general heading. The
 * children come below the message; RoutePage and the error boundary pass their retry buttons
 * there, as this view can't try again itself.
 */
import type { ReactNode } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { Heading } from '@/ui/primitives/text/Heading'
import { Paragraph } from '@/ui/primitives/text/Text'
import { FailureArea } from './FailureArea'

/** A page whose records could not be read. */
export function PageErrorView({ error, children }: { error: unknown; children?: ReactNode }) {
  const t = useBundleTranslator('errors')
  return (
    <FailureArea>
      <IllustrationMessage image="Error">
        <Heading element="h2" color="warning" icon="exclamation-triangle">
          {t('title')}
        </Heading>
        <Paragraph>{getErrorMessage(error)}</Paragraph>
        {children}
      </IllustrationMessage>
    </FailureArea>
  )
}

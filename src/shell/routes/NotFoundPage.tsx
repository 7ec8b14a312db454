/*
 * Draws the not-found notice as a page of its own, with an optional message and further content
 * inside it. RoutePage uses it bare, both for a record the store lacks and for a load that found
 * nothing.
 */
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { NotFoundContent } from '@/ui/primitives/notices/NotFoundContent'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Page } from '../page/Page'

interface NotFoundPageProps {
  /** A text is read as markdown. */
  message?: ReactNode
  children?: ReactNode
}

/** Stands at an address that leads nowhere. */
export function NotFoundPage({ message, children }: NotFoundPageProps) {
  const { t } = useI18n('errors')
  return (
    <Page type="Graphic" title={t('not-found.title')} icon="exclamation-circle">
      <NotFoundContent>
        {typeof message === 'string' ? <Markdown source={message} /> : message}
        {children}
      </NotFoundContent>
    </Page>
  )
}

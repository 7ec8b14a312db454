import type { ReactNode } from 'react'
import { getErrorMessage, isApiError } from '@/core/api/errors'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { CenteredContent } from '@/ui/primitives/layout/CenteredContent'
import { usePlatformReturn } from '../guards/usePlatformReturn'

interface RetryScreenProps {
  error: Error
  onRetry: () => void
  /** Other ways on. */
  children?: ReactNode
}

/** Whether another try makes sense as soon as the platform is back. */
export const isWithoutAnswer = (error: Error | null): boolean =>
  isApiError(error) && (error.requestFailure.response?.status ?? 503) === 503

/** Stands in place of what could not be read or done, until the platform can be reached again. */
export function RetryScreen({ error, onRetry, children }: RetryScreenProps) {
  const { word } = useI18n()
  usePlatformReturn(isWithoutAnswer(error), onRetry)
  return (
    <CenteredContent>
      <div role="alert">
        <IllustrationMessage image="Error" title={getErrorMessage(error)}>
          <Button icon="refresh" label={word('retry')} onClick={() => onRetry()} />
          {children}
        </IllustrationMessage>
      </div>
    </CenteredContent>
  )
}

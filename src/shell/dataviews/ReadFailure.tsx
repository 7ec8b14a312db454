/*
 * Shows an error in a callout, with a retry button only if the caller says how to retry.
 */
import type { ComponentProps } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { Callout } from '@/ui/primitives/notices/Callout'

interface ReadFailureProps extends Pick<ComponentProps<typeof Callout>, 'margin'> {
  error: unknown
  onRetry?: () => unknown
}

/** Stands in place of records that couldn't be read. */
export function ReadFailure({ error, onRetry, margin }: ReadFailureProps) {
  const word = useBundleTranslator('words')
  const retry = { key: 'retry', icon: 'refresh', label: word('retry') } as const
  // Without onRetry the actions stay undefined; with it, void discards whatever the retry returns,
  // such as a promise.
  return (
    <Callout
      error={error}
      margin={margin}
      actions={onRetry && [{ ...retry, onAction: () => void onRetry() }]}
    />
  )
}

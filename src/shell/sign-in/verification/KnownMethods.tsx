/*
 * Stands between the auth context and content that needs verification methods: it shows a loader,
 * a retry button or an error until there is a list with something in it.
 */
import type { ReactNode } from 'react'
import { useAuth } from '@/core/auth/context'
import type { VerificationMethodOption } from '@/core/auth/methods'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'

interface KnownMethodsProps {
  /**
   * A function, so that the content is built with the list at hand and need not deal with a
   * missing or empty one.
   */
  children: (methods: readonly VerificationMethodOption[]) => ReactNode
}

/** Draws its content once the user's verification methods are there. */
export function KnownMethods({ children }: KnownMethodsProps) {
  const { word } = useI18n()
  const { verificationMethods, isExecutingAction, fetchVerificationMethods } = useAuth()
  // Goes before the check for a missing list, which would offer a retry during the fetch.
  if (isExecutingAction === 'fetchVerificationMethods') return <BlockLoader />
  if (!verificationMethods) {
    return <Button icon="refresh" label={word('retry')} onClick={fetchVerificationMethods} />
  }
  if (!verificationMethods.length) {
    return <ErrorMessage error="Er zijn geen verificatiemethodes geconfigureerd!" />
  }
  return children(verificationMethods)
}

import type { ReactNode } from 'react'
import { useAuth } from '@/core/auth/context'
import type { VerificationMethodOption } from '@/core/auth/methods'
import { ErrorMessage } from '@/ui/errors/ErrorMessage'
import { BlockLoader } from '@/ui/primitives/loading/BlockLoader'

interface KnownMethodsProps {
  children: (methods: readonly VerificationMethodOption[]) => ReactNode
}

/** Draws its content once the user's verification methods are there. */
export function KnownMethods({ children }: KnownMethodsProps) {
  const { verificationMethods, isExecutingAction } = useAuth()
  if (isExecutingAction === 'fetchVerificationMethods') return <BlockLoader />
  if (!verificationMethods?.length) {
    return <ErrorMessage error="Er zijn geen verificatiemethodes geconfigureerd!" />
  }
  return children(verificationMethods)
}

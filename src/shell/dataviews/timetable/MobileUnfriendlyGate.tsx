import { isBoolean } from 'es-toolkit/predicate'
import type { ReactNode } from 'react'
import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'
import { IllustrationMessage } from '@/ui/illustrations/IllustrationMessage'
import { useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { handsOnFocus } from '@/ui/overlays/focusable'
import { useKeptState } from '../../routes/useKeptState'

interface MobileUnfriendlyGateProps {
  message?: ReactNode
  children?: ReactNode
}

/** Warns on a phone that the content is hard to use there, and then shows it all the same. */
export function MobileUnfriendlyGate({ message, children }: MobileUnfriendlyGateProps) {
  const { t } = useI18n('components.gui.mobile-unfriendly')
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  // who comes back finds the content at the place where it was left
  const [showsAnyway, setShowsAnyway] = useKeptState('mobile unfriendly', false, isBoolean)
  if (!isTouchOrSmall || showsAnyway) return children
  return (
    <IllustrationMessage image="RealtimeSync" padding={4}>
      {message ?? t('message')}
      <Button
        ref={handsOnFocus}
        outline
        icon="eye"
        label={t('show-anyway')}
        onClick={() => setShowsAnyway(true)}
      />
    </IllustrationMessage>
  )
}

/*
 * Draws the button that appears beside a nested group while a condition next to it is marked, and
 * leaves the move itself to onClick.
 */
import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { IconButton } from '@/ui/buttons/IconButton'

/** Moves the marked condition into the group at whose right edge it stands. */
export function GroupIntoButton({ onClick }: { onClick: () => void }) {
  const t = useBundleTranslator('filters.builder')
  return (
    <SlidingIn>
      <IconButton
        size="small"
        variant="tertiary"
        icon="object-group"
        title={t('move-into-group')}
        onClick={onClick}
      />
    </SlidingIn>
  )
}

/**
 * Without a "to" step the animation ends at the element's own style: fully opaque and not shifted.
 */
const slideIn = keyframes`
  from {
    opacity: 0;
    transform: translateX(20px);
  }
`

const SlidingIn = styled.div`
  flex: none;
  align-self: center;
  animation: ${slideIn} 200ms ease-out;

  @media (prefers-reduced-motion: reduce) {
    animation: none;
  }
`

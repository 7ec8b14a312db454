import { keyframes } from '@emotion/react'
import styled from '@emotion/styled'
import { useId, useMemo } from 'react'
import { createPortal } from 'react-dom'
import { useSafeArea } from '@/core/device/useSafeArea'
import { useI18n } from '@/core/i18n/useI18n'
import { tabBarHeight } from '@/core/routes/tabBar'
import { ActionFooter } from '@/ui/actions/ActionFooter'
import { mobileMedia, useIsTouchOrSmallScreen } from '@/ui/layout/breakpoints'
import { useIsHidden } from '@/ui/overlays/Hideable'
import { getLayerRoot, layerLevel } from '@/ui/overlays/layerRoot'
import { SmallText } from '@/ui/primitives/text/SmallText'
import { Paragraph } from '@/ui/primitives/text/Text'
import { ownProps, shadow, space } from '@/ui/theme/styles'
import { ModalLabelContext } from '@/ui/windows/modalClose'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { reloadNewestVersion } from './reload'

/**
 * Leaves it to the user when to go on with the new version. It comes to everybody at once, whatever they are
 * typing: it stands beside the page, and no key reaches it before they go there.
 */
export function NewVersionWindow({ onClose }: { onClose: () => void }) {
  const { t, word } = useI18n('main.new-version')
  const titleId = useId()
  const labels = useMemo(() => ({ titleId }), [titleId])
  const isMobile = useIsTouchOrSmallScreen()
  const { bottom } = useSafeArea()
  if (useIsHidden()) return null
  return createPortal(
    <Corner role="dialog" aria-labelledby={titleId} bottomInset={isMobile ? bottom + tabBarHeight : 0}>
      <ModalLabelContext value={labels}>
        <Window size="md" title={t('title')} icon="paper-plane">
          <WindowSection>
            <Paragraph role="status">{t('intro')}</Paragraph>
            <SmallText>{t('later')}</SmallText>
          </WindowSection>
          <ActionFooter
            autoFocus={false}
            action={{
              key: 'reload',
              label: t('refresh'),
              icon: 'refresh',
              onAction: reloadNewestVersion,
            }}
            secondaryActions={[
              { key: 'close', label: word('close'), icon: 'close', onAction: () => onClose() },
            ]}
          />
        </Window>
      </ModalLabelContext>
    </Corner>,
    getLayerRoot(),
  )
}

const letThrough = keyframes`
  from {
    pointer-events: none;
  }
`

const Corner = styled('div', ownProps())<{ bottomInset: number }>`
  position: fixed;
  right: 0;
  bottom: ${({ bottomInset }) => bottomInset}px;
  z-index: ${layerLevel};
  max-width: 100%;
  padding: ${space(2)};
  /* in its first second a click is meant for what lies under it */
  animation: ${letThrough} 1ms 1s backwards;

  > * {
    box-shadow: ${shadow('card')};
  }

  ${mobileMedia} {
    padding: 0;
  }
`

/*
 * Draws a modal notice over the running app, with the same message as the full-page failure. The
 * footer button and the modal itself both end in onClose; PlatformNotices then clears the failure,
 * so that the next failed request can bring the dialog back.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { ActionFooter } from '@/ui/actions/ActionFooter'
import { Paragraph } from '@/ui/primitives/text/Text'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { getUnreachableMessage } from './networkError'

/** Tells that the connection is lost; the app stays underneath. */
export function NoConnectionDialog({ onClose }: { onClose: () => void }) {
  const { t, word } = useI18n('errors.no-connection')
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t('title')} icon="wifi-slash" withApiUrlEasterEgg>
        <WindowSection>
          <Paragraph>{getUnreachableMessage()}</Paragraph>
        </WindowSection>
        <ActionFooter
          action={{ key: 'close', label: word('close'), icon: 'times', onAction: () => onClose() }}
        />
      </Window>
    </Modal>
  )
}

import { useI18n } from '@/core/i18n/useI18n'
import { Paragraph } from '@/ui/primitives/text/Text'
import { Modal } from '@/ui/windows/Modal'
import { ModalCloseContext } from '@/ui/windows/modalClose'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'

/** Holds the app while the platform is being updated; what was being done stays underneath. */
export function MaintenanceWindow() {
  const { t } = useI18n('errors.maintenance')
  return (
    <Modal>
      {/* there is nothing to do meanwhile: the window can't be closed */}
      <ModalCloseContext value={null}>
        <Window size="md" title={t('title')} icon="shovel">
          <WindowSection>
            <Paragraph>{t('message')}</Paragraph>
            <Paragraph>{t('resume')}</Paragraph>
          </WindowSection>
        </Window>
      </ModalCloseContext>
    </Modal>
  )
}

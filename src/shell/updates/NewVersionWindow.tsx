import { useI18n } from '@/core/i18n/useI18n'
import { ActionFooter } from '@/ui/actions/ActionFooter'
import { SmallText } from '@/ui/primitives/SmallText'
import { Paragraph } from '@/ui/primitives/Text'
import { Modal } from '@/ui/windows/Modal'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'

/** Leaves it to the user when to go on with the new version. */
export function NewVersionWindow({ onClose }: { onClose: () => void }) {
  const { t, word } = useI18n('main.new-version')
  return (
    <Modal onClose={onClose}>
      <Window size="md" title={t('title')} icon="paper-plane">
        <WindowSection>
          <Paragraph>{t('intro')}</Paragraph>
          <SmallText>{t('later')}</SmallText>
        </WindowSection>
        <ActionFooter
          action={{
            key: 'reload',
            label: t('refresh'),
            icon: 'refresh',
            onAction: () => window.location.reload(),
          }}
          secondaryActions={[
            { key: 'close', label: word('close'), icon: 'close', onAction: () => onClose() },
          ]}
        />
      </Window>
    </Modal>
  )
}

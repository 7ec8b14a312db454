/*
 * Shows a window with the title and Markdown message from the `signing.signed` texts, and the
 * agency button below; it takes no props and keeps no state.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { ReadNext } from '@/ui/overlays/ReadNext'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { ToAgencyButton } from './ToAgencyButton'

export function SignedPage() {
  const { t } = useI18n('signing.signed')
  return (
    <Window size="md" title={t('title')}>
      <WindowSection>
        <ReadNext>
          <Markdown source={t('message')} />
        </ReadNext>
      </WindowSection>
      <ToAgencyButton />
    </Window>
  )
}

/*
 * Shows an error from the signing link in a small window with the agency button. It brings its own
 * `PublicPageFrame`, so `PublicSigningPage` returns it bare, unlike `RetryScreen`, which it has to
 * wrap.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { PublicPageFrame } from '@/shell/tenant/PublicPageFrame'
import { Callout } from '@/ui/primitives/notices/Callout'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { ToAgencyButton } from './ToAgencyButton'

export function SigningErrorPage({ error }: { error: unknown }) {
  const { t } = useI18n('signing.error')
  return (
    <PublicPageFrame>
      <Window size="sm">
        <WindowSection>
          <Callout icon="exclamation-triangle" title={t('title')} error={error} />
        </WindowSection>
        <ToAgencyButton />
      </Window>
    </PublicPageFrame>
  )
}

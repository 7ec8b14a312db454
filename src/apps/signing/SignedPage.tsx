import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import { publicRoutes } from '@/domain/publicRoutes'
import { Button } from '@/ui/buttons/Button'
import { ReadNext } from '@/ui/overlays/ReadNext'
import { Row } from '@/ui/primitives/layout/Row'
import { Markdown } from '@/ui/primitives/text/Markdown'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'

export function SignedPage() {
  const { t } = useI18n('signing.signed')
  const { tenant } = useTenant()
  return (
    <Window size="md" title={t('title')}>
      <WindowSection>
        <ReadNext>
          <Markdown source={t('message')} />
        </ReadNext>
      </WindowSection>
      <WindowSection>
        <Row>
          <Button plain label={t('to-agency', { agency: tenant.name })} linkTo={publicRoutes.home} />
        </Row>
      </WindowSection>
    </Window>
  )
}

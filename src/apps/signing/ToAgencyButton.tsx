/*
 * Shows a plain button that links to the public home route. Its label names the tenant from
 * context, so the same component serves every agency without being told which one it is for.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import { publicRoutes } from '@/domain/publicRoutes'
import { Button } from '@/ui/buttons/Button'
import { Row } from '@/ui/primitives/layout/Row'
import { WindowSection } from '@/ui/windows/WindowSection'

/** Leads on to the app, where whoever signs in finds their contracts. */
export function ToAgencyButton() {
  const { t } = useI18n('signing.signed')
  const { tenant } = useTenant()
  return (
    <WindowSection>
      <Row>
        <Button plain label={t('to-agency', { agency: tenant.name })} linkTo={publicRoutes.home} />
      </Row>
    </WindowSection>
  )
}

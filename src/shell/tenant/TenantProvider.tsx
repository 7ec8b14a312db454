/*
 * Lets the app below it mount once an agency is known, and shows a screen of its own until then.
 * The status from `useTenantResolution` picks what is rendered: the children, the search by e-mail
 * address, an error page or the loading screen. A choice made in the search goes back into that
 * same resolution through `selectDomain`.
 */
import { type ReactNode, Suspense } from 'react'
import { appConfig } from '@/core/api/config'
import { useDevice } from '@/core/device/context'
import { useCoreScreens } from '@/core/screens/context'
import { TenantContext } from '@/core/tenant/context'
import { useTenantResolution } from '@/core/tenant/useTenantResolution'
import { Button } from '@/ui/buttons/Button'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'
import { Row } from '@/ui/primitives/layout/Row'
import { Paragraph } from '@/ui/primitives/text/Text'
import { GuardPage } from '../guards/GuardPage'
import { ReloadButton } from '../guards/ReloadButton'
import { PublicPageFrame } from './PublicPageFrame'

/**
 * Made once, outside the component: made during a render it would be a new component each time and
 * lose what was typed.
 */
const FindTenantByEmail = createPieceOnDemand(() => import('./FindTenantByEmail'))

interface TenantProviderProps {
  /** The host name under which the page was opened. */
  domain: string
  /** The mobile app's identifier. */
  appId?: string
  /**
   * Mounted under 'ready' alone, so they can count on a tenant in the context.
   */
  children: ReactNode
}

/** Finds the agency that this copy belongs to; everything below works for it. */
export function TenantProvider({ domain, appId, children }: TenantProviderProps) {
  const { LoadingScreen } = useCoreScreens()
  const { isMultiTenantApp } = useDevice()
  const resolution = useTenantResolution({ domain, appId, isMultiTenantApp })
  switch (resolution.status) {
    case 'ready':
      return <TenantContext value={resolution.selected}>{children}</TenantContext>
    // `Suspense` is around the frame too, so the loading screen takes the whole page while the
    // code is fetched. Of the chosen agency the first domain counts; with an empty list nothing is
    // selected.
    case 'choose':
      return (
        <Suspense fallback={<LoadingScreen />}>
          <PublicPageFrame>
            <FindTenantByEmail
              isChoiceRefused={resolution.isRefused}
              onSelectTenant={({ tenant_domains: [first] }) => first && resolution.selectDomain(first)}
            />
          </PublicPageFrame>
        </Suspense>
      )
    case 'failed':
      return <UnknownDomain />
    // Any other status counts as still busy.
    default:
      return <LoadingScreen />
  }
}

const UnknownDomain = () => (
  <GuardPage
    title="Dit domein is niet goed geconfigureerd"
    titleColor="danger"
    icon="exclamation-triangle"
    image="NotFound"
  >
    <Paragraph>
      We kunnen niet vinden welke bemiddelaar bij dit adres hoort. Kijk of het adres klopt, of probeer het
      straks opnieuw.
    </Paragraph>
    <Row>
      <Button label="Ga naar de website" href={appConfig.websiteUrl} rightIcon="arrow-right" />
      <ReloadButton plain />
    </Row>
  </GuardPage>
)

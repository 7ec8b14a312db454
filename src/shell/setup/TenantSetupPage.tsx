/*
 * Shows the installation of a tenant as three steps, or an explanation when the address holds no
 * install key. The tenant's initialization_state is the only thing that selects a step: each step
 * sends its request with the key, the tenant is read again, and the new state moves the stepper
 * on. Nothing about progress is kept here, so a reload resumes at the step that the tenant's state
 * names.
 */
import { useI18n } from '@/core/i18n/useI18n'
import { useTenant } from '@/core/tenant/context'
import { LinkButton } from '@/ui/buttons/LinkButton'
import { Row } from '@/ui/primitives/layout/Row'
import { Paragraph } from '@/ui/primitives/text/Text'
import { Window } from '@/ui/windows/Window'
import { WindowSection } from '@/ui/windows/WindowSection'
import { PublicPageFrame } from '../tenant/PublicPageFrame'
import { Emphasis } from './Emphasis'
import { SetupBasicSettingsStep } from './SetupBasicSettingsStep'
import { SetupCreateUserStep } from './SetupCreateUserStep'
import { SetupStartStep } from './SetupStartStep'
import { Stepper } from './Stepper'
import type { Step } from './step'

/**
 * The keys must equal the values of initialization_state, since an unknown one makes the stepper
 * show the first step. The order counts too: with '2-UserCreated' the active index is 2, so the
 * markers at 0 and 1 are checked.
 */
const listSteps = (installKey: string): Step[] => [
  {
    key: 'PendingSetup',
    icon: 'database',
    title: 'Installatie starten',
    render: () => <SetupStartStep installKey={installKey} />,
  },
  {
    key: '1-DatabaseCreated',
    icon: 'user-plus',
    title: 'Gebruiker aanmaken',
    render: () => <SetupCreateUserStep installKey={installKey} />,
  },
  {
    key: '2-UserCreated',
    icon: 'cogs',
    title: 'Basis instellingen',
    render: () => <SetupBasicSettingsStep installKey={installKey} />,
  },
]

/** Takes the owner of a new agency through the installation. */
export default function TenantSetupPage() {
  const { t } = useI18n('auth.login')
  // unsetTenant can be absent; the link to switch tenants is then left out.
  const { tenant, unsetTenant } = useTenant()
  const { name, initialization_state } = tenant
  // Gives null when the parameter is absent; a missing or empty key leads to the explanation
  // instead of the steps, whose requests all need it.
  const installKey = new URLSearchParams(window.location.search).get('installeren')
  return (
    <PublicPageFrame>
      <Window size="md" title={`${name} installatie`} icon="coffee" iconColor="primary">
        {installKey ? (
          <Stepper
            steps={listSteps(installKey)}
            selectedStep={initialization_state}
            wrapHeader={(header) => <WindowSection>{header}</WindowSection>}
          />
        ) : (
          <WindowSection>
            <Paragraph>
              De <Emphasis>{name}</Emphasis> applicatie is nog niet geinstalleerd. Ben jij de eigenaar? Kijk
              in je mailbox of je de installatie-link van ons hebt ontvangen.
            </Paragraph>
            {unsetTenant && (
              <Row margin={[3, 0, 0]}>
                <LinkButton label={t('switch-tenant')} icon="building" muted onClick={unsetTenant} />
              </Row>
            )}
          </WindowSection>
        )}
      </Window>
    </PublicPageFrame>
  )
}

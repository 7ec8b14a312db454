/*
 * Welcomes the owner by the tenant's name and offers the button that starts the installation. The
 * mutation is shared by the footer, which gets it as its action, and the window, which gets its
 * progress and error. When it settles, the tenant is read again; a changed initialization_state
 * then makes the page's stepper leave this step.
 */
import { appConfig } from '@/core/api/config'
import { useTenant } from '@/core/tenant/context'
import { ActionFooter } from '@/ui/actions/ActionFooter'
import { Paragraph } from '@/ui/primitives/text/Text'
import { WindowSection } from '@/ui/windows/WindowSection'
import { useWindowQueryState } from '@/ui/windows/windowContext'
import { Emphasis } from './Emphasis'
import { useSetupStartMutation } from './setupRequests'

export function SetupStartStep({ installKey }: { installKey: string }) {
  const { tenant } = useTenant()
  // This step has no data of its own: the request needs only the install key, which
  // useSetupMutation adds to the body.
  const mutation = useSetupStartMutation(installKey)
  useWindowQueryState(mutation.isPending, mutation.error)
  return (
    <>
      <WindowSection title="Installatie starten" icon="database" flex={1}>
        <Paragraph>
          Fijn dat je <Emphasis variant="primary">{tenant.name}</Emphasis> hebt ingeschreven bij{' '}
          {appConfig.appName}! Er zijn een paar stappen om te doorlopen voordat je aan de slag kunt. Het duurt
          ongeveer 5 minuten.
        </Paragraph>
        <Paragraph>
          Laten we beginnen met het starten van de installatie en jouw database inrichten.
        </Paragraph>
      </WindowSection>
      <ActionFooter action={{ key: 'start', label: 'Start installatie', icon: 'play', mutation }} />
    </>
  )
}

/*
 * Tells the user that the usual settings will be applied and offers one button to do so. A single
 * mutation feeds both the footer's button and the state of the window around it. Once the request
 * settles, the tenant is read again, and its new state decides which step the page shows; nothing
 * here moves on by itself.
 */
import { appConfig } from '@/core/api/config'
import { ActionFooter } from '@/ui/actions/ActionFooter'
import { Paragraph } from '@/ui/primitives/text/Text'
import { WindowSection } from '@/ui/windows/WindowSection'
import { useWindowQueryState } from '@/ui/windows/windowContext'
import { useSetupBasicSettingsMutation } from './setupRequests'

export function SetupBasicSettingsStep({ installKey }: { installKey: string }) {
  const mutation = useSetupBasicSettingsMutation(installKey)
  // The window gets the pending state and the error from here, as this component draws neither.
  useWindowQueryState(mutation.isPending, mutation.error)
  return (
    <>
      <WindowSection title="Basis instellingen" icon="cogs" flex={1}>
        <Paragraph>
          We richten jouw {appConfig.appName}-omgeving in met de gebruikelijke instellingen. Je kunt ze later
          altijd wijzigen.
        </Paragraph>
      </WindowSection>
      <ActionFooter action={{ key: 'continue', label: 'Ga verder', icon: 'arrow-right', mutation }} />
    </>
  )
}

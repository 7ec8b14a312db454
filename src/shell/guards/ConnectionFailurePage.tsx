/*
 * Draws a full-page notice with a button that reloads, worded by whether the device itself has a
 * network.
 */
import { useDevice } from '@/core/device/context'
import { Paragraph } from '@/ui/primitives/text/Text'
import { GuardPage } from './GuardPage'
import { getUnreachableMessage } from './networkError'
import { ReloadButton } from './ReloadButton'

/** Stands in place of an app that has never reached the platform. */
export function ConnectionFailurePage() {
  // This speaks of the device's network only: it can be connected while the platform is out of
  // reach, which gets the other message.
  const { networkStatus } = useDevice()
  return (
    <GuardPage title="Geen verbinding" icon="wifi" image="Error">
      <Paragraph>
        {networkStatus.connected
          ? getUnreachableMessage()
          : 'Zo te zien ben je offline. Controleer je verbinding en probeer het opnieuw.'}
      </Paragraph>
      <ReloadButton />
    </GuardPage>
  )
}

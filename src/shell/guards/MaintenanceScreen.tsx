import { Paragraph, Text } from '@/ui/primitives/Text'
import { GuardPage } from './GuardPage'
import { useReloadOnReturn } from './useReloadOnReturn'

/** Stands in place of the app while the platform is being updated. */
export function MaintenanceScreen() {
  useReloadOnReturn()
  return (
    <GuardPage title="Werk in uitvoering" icon="shovel" image="WorkInProgress">
      <Paragraph>
        Op dit moment wordt er een update doorgevoerd, waardoor Dovrania tijdelijk niet bereikbaar is.
        Doorgaans duurt dit maar een paar minuten, dus probeer het straks opnieuw.
      </Paragraph>
      <Text muted>Zodra het kan, gaat deze pagina vanzelf verder.</Text>
    </GuardPage>
  )
}

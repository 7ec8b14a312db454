import { Paragraph, Text } from '@/ui/primitives/text/Text'
import { GuardPage } from './GuardPage'

const maintenanceMessage =
  'Op dit moment wordt er een update doorgevoerd, waardoor Dovrania tijdelijk niet bereikbaar is. Doorgaans duurt dit maar een paar minuten, dus probeer het straks opnieuw.'

/** Stands in place of an app that can't start while the platform is being updated. */
export const MaintenanceScreen = () => (
  <GuardPage title="Werk in uitvoering" icon="shovel" image="WorkInProgress">
    <Paragraph>{maintenanceMessage}</Paragraph>
    <Text muted>Zodra het kan, gaat deze pagina vanzelf verder.</Text>
  </GuardPage>
)

import type { PageDefinition } from '@/core/routes/definition'
import { SavedViewsSubMenu } from '@/shell/navigation/SavedViewsSubMenu'

/** The saved views of clients, in the menu of their section. */
export const ClientsSubMenu = ({ route }: { route: PageDefinition }) => (
  <SavedViewsSubMenu type="Client" route={route} />
)

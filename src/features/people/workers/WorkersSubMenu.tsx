import type { PageDefinition } from '@/core/routes/definition'
import { SavedViewsSubMenu } from '@/shell/navigation/SavedViewsSubMenu'

/** The saved views of workers, in the menu of their section. */
export const WorkersSubMenu = ({ route }: { route: PageDefinition }) => (
  <SavedViewsSubMenu type="Worker" route={route} />
)

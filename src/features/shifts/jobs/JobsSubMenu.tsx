import type { PageDefinition } from '@/core/routes/definition'
import { SavedViewsSubMenu } from '@/shell/navigation/SavedViewsSubMenu'

/** The saved views of jobs, in the menu of their section. */
export const JobsSubMenu = ({ route }: { route: PageDefinition }) => (
  <SavedViewsSubMenu type="Job" route={route} />
)

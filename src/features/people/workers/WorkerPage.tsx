import { useSignupStateBadges } from '@/blocks/people/signupState'
import type { Worker } from '@/domain/records/people'
import { NotesSidebar } from '@/shell/notes/NotesSidebar'
import { SubNavigationLayout } from '@/shell/subnav/SubNavigationLayout'

/** The page of a worker, around its sub-pages. */
export const WorkerPage = ({ worker }: { worker: Worker }) => (
  <SubNavigationLayout
    icon="address-card"
    badges={useSignupStateBadges(worker.user)}
    sidebar={<NotesSidebar model={worker} />}
  />
)

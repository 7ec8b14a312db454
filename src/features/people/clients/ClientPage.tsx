/*
 * Frames the sub-pages of a client with an icon, signup badges and a sidebar of notes; the badges
 * follow the user of the contact that the verification hook yields, and either may be absent.
 */
import { useSignupStateBadges } from '@/blocks/people/signupState'
import type { Client } from '@/domain/records/people'
import { NotesSidebar } from '@/shell/notes/NotesSidebar'
import { SubNavigationLayout } from '@/shell/subnav/SubNavigationLayout'
import { modelIcons } from '@/ui/icons/modelIcons'
import { useClientVerificationState } from './verification/useClientVerificationState'

/** The page of a client, around its sub-pages. */
export function ClientPage({ client }: { client: Client }) {
  const { contact } = useClientVerificationState(client)
  return (
    <SubNavigationLayout
      icon={modelIcons.client.icon}
      badges={useSignupStateBadges(contact?.user)}
      sidebar={<NotesSidebar model={client} />}
    />
  )
}

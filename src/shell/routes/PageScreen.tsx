import type { ComponentType } from 'react'
import type { PageDefinition, PageResources } from '@/core/routes/definition'
import { GuardedPageFeedback } from '../guards/GuardedFeedback'

interface PageScreenProps {
  page: PageDefinition
  resources?: PageResources
}

/** Draws the screen of a page, which gets the page's records as its props. */
export function PageScreen({ page, resources }: PageScreenProps) {
  // the route names the records and the screen asks for them: nothing else can tell that they agree
  const Screen = page.component as ComponentType<PageResources>
  return (
    <GuardedPageFeedback>
      <Screen {...resources} />
    </GuardedPageFeedback>
  )
}

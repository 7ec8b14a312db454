import { buildPath, withoutLastSlash } from '@/core/router/patterns'
import type { PageDefinition } from '@/core/routes/definition'
import { usePageRoute } from '@/core/routes/pageRoute'

const listPages = ({ sub = [] }: PageDefinition): PageDefinition[] => sub.flatMap(({ pages }) => pages)

/** The pages that show inside a page: its sub-pages, each followed by its own. */
export const listSubPages = (page: PageDefinition): PageDefinition[] =>
  listPages(page).flatMap((subPage) => [subPage, ...listPages(subPage)])

/** Finds the address of a sub-page for the record that the current page is about. */
export function useSubPagePath(): (page: PageDefinition) => string {
  const params = usePageRoute()?.match.params
  return ({ path }) => withoutLastSlash(buildPath(path, params) ?? path)
}

export const isSamePath = (one: string, other: string): boolean =>
  withoutLastSlash(one) === withoutLastSlash(other)

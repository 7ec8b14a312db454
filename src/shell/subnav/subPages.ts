import { buildPath } from '@/core/router/patterns'
import type { PageDefinition } from '@/core/routes/definition'
import { usePageRoute } from '@/core/routes/pageRoute'

const listPages = ({ sub = [] }: PageDefinition): PageDefinition[] => sub.flatMap(({ pages }) => pages)

/** The pages that show inside a page: its sub-pages, each followed by its own. */
export const listSubPages = (page: PageDefinition): PageDefinition[] =>
  listPages(page).flatMap((subPage) => [subPage, ...listPages(subPage)])

/** Finds the address of a sub-page for the record that the current page is about. */
export function useSubPagePath(): (page: PageDefinition) => string {
  const params = usePageRoute()?.match.params
  return ({ path }) => withoutEnd(buildPath(path, params) ?? path)
}

const withoutEnd = (path: string) => path.replace(/(.)\/$/, '$1')

/** An address means the same with and without a slash at its end. */
export const isSamePath = (one: string, other: string): boolean => withoutEnd(one) === withoutEnd(other)

import type { PageDefinition } from './definition'

/** The pages with full keys: each page's key after those of its parents. */
export const joinKeys = (pages: PageDefinition[], parentKey?: string): PageDefinition[] =>
  pages.map((page) => {
    const key = parentKey === undefined ? page.key : `${parentKey}.${page.key}`
    const sub = page.sub?.map((category) => ({ ...category, pages: joinKeys(category.pages, key) }))
    return { ...page, key, ...(sub && { sub }) }
  })

/** Every page that has a route of its own, parents before their sub-pages. */
export const flattenRoutes = (pages: PageDefinition[]): PageDefinition[] =>
  pages.flatMap((page) => [
    page,
    ...(page.rendersSubPages ? [] : (page.sub ?? []).flatMap((category) => flattenRoutes(category.pages))),
  ])

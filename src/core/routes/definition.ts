import type { ComponentType } from 'react'
import type { ModelRecord } from '../api/jsonApi'
import type { ApiGetOptions } from '../api/request'
import type { TranslationParams, Translator } from '../i18n/translator'
import type { RouteParams } from '../router/patterns'
import type { SyncedResourceName } from '../store/record'

/** What a page reads from the API before it shows: a path, or a path with its read options. */
export type PageFetch = string | [path: string, options: ApiGetOptions]

/** Reads by the name under which the page gets them; one that gives nothing is skipped. */
export type PageFetches = Record<
  string,
  PageFetch | ((params: RouteParams) => PageFetch | null | undefined | false)
>

/** The records of a page by name: one of each `fetch` and `syncModel`, a list of each `fetchMany`. */
export type PageResources = Record<string, ModelRecord | ModelRecord[] | undefined>

/** A screen; its props are the records of its page, or for a sub-page those of the page around it. */
export type PageComponent = ComponentType<never>

/** One screen of an app's route tree. */
export interface PageDefinition {
  /** Unique inside its parent; once registered, the parents' keys and its own joined with ".". */
  key: string
  /** Absolute; may end in a query that menus compare with the current one. */
  path: string
  component: PageComponent
  /** An icon's name. */
  icon?: string
  /** Shown unchanged. */
  title?: string
  /** The translation of the title, when it isn't found under the page's key. */
  titleKey?: string
  /** A page whose parameters come from its records is left out of menus, breadcrumbs and search. */
  titleParams?: TranslationParams | ((resources: PageResources, translate: Translator) => TranslationParams)
  /** Reads of which the page needs the first record. */
  fetch?: PageFetches
  /** Reads of which the page needs the whole list. */
  fetchMany?: PageFetches
  /** A record of the store: its id is in route parameter `param` ("id"), the page gets it as `as` ("model"). */
  syncModel?: { resource: SyncedResourceName; param?: string; as?: string }
  sub?: RouteCategory[]
  /** The page shows its sub-pages inside its own screen, so its path also takes longer addresses. */
  rendersSubPages?: boolean
  hideFromMenu?: boolean
  hideFromBreadcrumb?: boolean
  /** Listed as an item of its own sub-menu. */
  showInMenu?: boolean
  showInBottomBar?: boolean
  /** Drawn at the top of the page's sub-menu. */
  customSubMenu?: ComponentType<{ route: PageDefinition }>
  /** The content scrolls as a whole. */
  scroll?: boolean
  hideSubPageTitle?: boolean
  loadingMessage?: string
  /** Pages with the same key change without a transition; by default the page's full key. */
  animationKey?: string
}

/** A group of sub-pages, with an optional heading. */
export interface RouteCategory {
  category?: string
  pages: PageDefinition[]
}

import type { ComponentType } from 'react'
import type { ApiGetOptions } from '../api/request'
import type { TranslationParams, Translator } from '../i18n/translator'
import type { RouteParams } from '../router/patterns'
import type { SyncedRecords, SyncedResourceName } from '../store/record'

/** What a page reads from the API before it shows: a path, or a path with its read options. */
export type PageFetch = string | [path: string, options: ApiGetOptions]

/**
 * What pages may be about: the type of each record, or list of records, by the name under which a page gets
 * it as a prop. The domain declares its records here.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface PageRecords {}

type PageListName = {
  [Name in keyof PageRecords]: PageRecords[Name] extends readonly unknown[] ? Name : never
}[keyof PageRecords]

type PageRecordName = Exclude<keyof PageRecords, PageListName>

/** Reads by the name under which the page gets them; one that gives nothing is skipped. */
type PageFetches<Name extends keyof PageRecords = keyof PageRecords> = {
  [name in Name]?: PageFetch | ((params: RouteParams) => PageFetch | null | undefined | false)
}

export type PageRecordFetches = PageFetches<PageRecordName>
export type PageListFetches = PageFetches<PageListName>

/** The records of a page: one of each `fetch` and `syncModel`, a list of each `fetchMany`. */
export type PageResources = Partial<PageRecords>

/** A screen; its props are the records of its page, or for a sub-page those of the page around it. */
export type PageComponent = ComponentType<PageRecords>

/** The code of a screen that comes when it is first needed. */
export interface PageCode {
  isLoaded: () => boolean
  /** Fetches it before the screen is shown. */
  load: () => Promise<unknown>
}

type NamesOfRecord<Model> = {
  [Name in PageRecordName]: PageRecords[Name] extends Model ? Name : never
}[PageRecordName]

/** A record of the store: its id is in route parameter `param` ("id"), the page gets it as `as`. */
type PageSyncModel = {
  [Resource in SyncedResourceName]: {
    resource: Resource
    param?: string
    as: NamesOfRecord<SyncedRecords[Resource]>
  }
}[SyncedResourceName]

/** One screen of an app's route tree. */
export interface PageDefinition {
  /** Unique inside its parent; once registered, the parents' keys and its own joined with ".". */
  key: string
  /** Absolute; may end in a query that menus compare with the current one. */
  path: string
  component: PageComponent
  code?: PageCode
  /** Where a page without a screen of its own sends everyone on to. */
  redirectTo?: string
  /** An icon's name. */
  icon?: string
  /** Shown unchanged. */
  title?: string
  /** The translation of the title, when it isn't found under the page's key. */
  titleKey?: string
  /** A page whose parameters come from its records is left out of menus, breadcrumbs and search. */
  titleParams?: TranslationParams | ((resources: PageResources, translate: Translator) => TranslationParams)
  /** Reads of which the page needs the first record. */
  fetch?: PageRecordFetches
  /** Reads of which the page needs the whole list. */
  fetchMany?: PageListFetches
  syncModel?: PageSyncModel
  sub?: RouteCategory[]
  /** The page shows its sub-pages inside its own screen, so its path also takes longer addresses. */
  rendersSubPages?: boolean
  /** It shows nothing itself: its menu stays open for who follows its entry. */
  onlyLeadsOn?: boolean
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

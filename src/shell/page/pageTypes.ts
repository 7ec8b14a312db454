export type PageType = 'Content' | 'Graphic' | 'Form' | 'Bare' | 'Grid' | 'SubNavigation' | 'Table'

interface PageTypeSettings {
  /** The content scrolls as a whole. */
  scroll: boolean
  hideHeader: boolean
  /** The content stands in the middle, both ways. */
  centered: boolean
}

const plain: PageTypeSettings = { scroll: false, hideHeader: false, centered: false }

export const pageTypeSettings: Record<PageType, PageTypeSettings> = {
  Content: { ...plain, scroll: true },
  Graphic: { scroll: true, hideHeader: true, centered: true },
  Form: { ...plain, scroll: true },
  Bare: { ...plain, hideHeader: true },
  Grid: plain,
  SubNavigation: plain,
  Table: plain,
}

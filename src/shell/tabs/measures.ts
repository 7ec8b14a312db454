/** From the top of the tab strip to the top of the pages, in pixels. */
export const tabPaneTopOffset = 45

/** Preferred and smallest width of a tab, in rem. */
export const tabWidth = 13
export const smallestTabWidth = 8

// In rem, so that the tabs grow with the text.

/** From the top of the tab strip to the top of the pages: 45 pixels with text of the usual size. */
export const tabPaneTopOffset = 2.8125

/** Preferred and smallest width of a tab. */
export const tabWidth = 13
export const smallestTabWidth = 8

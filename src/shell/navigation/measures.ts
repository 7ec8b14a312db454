// In rem.
export const navigationRailWidth = 5
export const subNavigationWidth = 15
export const drawerHeaderHeight = 5.2
export const drawerActionBarHeight = 3.2

/** How far the pages make way for the open drawer, in pixels. */
export const drawerSlide = 320

/** The movement of the drawer and of the bars that make way for it. */
export const drawerTransition = '0.24s cubic-bezier(0, 0.55, 0.45, 1)'

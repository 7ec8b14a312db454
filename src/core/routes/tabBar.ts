/** Height of the bar at the bottom of a phone, in pixels; the safe area comes on top. */
export const tabBarHeight = 74
export const tabBarTabWidth = 68
/** Height of the highlight behind the active tab. */
export const tabBarActiveTabHeight = 60
export const tabBarTabWidthNarrow = 62
/** The widest screen that gets the narrow tabs. */
export const narrowScreenMaxWidth = 361

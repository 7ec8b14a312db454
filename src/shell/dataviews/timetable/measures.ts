/** Width of the column with the lanes' names, in pixels. */
export const timetableLaneHeadWidth = 170

/** Width of a week in the strip of weeks, in pixels. */
export const timetableDayWidth = 24

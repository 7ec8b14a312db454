/** Width of the column with the lanes' names, in rem. */
export const timetableLaneHeadWidth = 10.625

/** Width of a week in the strip of weeks, in rem. */
export const timetableDayWidth = 1.5

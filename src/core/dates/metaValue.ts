import { type KeyOf, registerEnum } from '../enums/registry'

/** Days that may stand in place of a date text; `parseDate` knows their dates. */
export const DateMetaValue = registerEnum('DateMetaValue', ['Today', 'Tomorrow', 'Yesterday'], {
  Today: { color: 'secondary', icon: 'calendar-day' },
  Tomorrow: { color: 'tertiary', icon: 'calendar-day' },
  Yesterday: { color: 'info', icon: 'calendar-day' },
})
export type DateMetaValue = KeyOf<typeof DateMetaValue>

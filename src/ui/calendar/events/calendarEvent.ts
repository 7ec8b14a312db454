/** An event in a day's cell. */
export interface CalendarEvent {
  type: string
  title: string | ((event: CalendarEvent) => string)
  startsAt: Date
  data?: { id?: string | number }
}

/** Records that are drawn as one bar over the days they fall on. */
export interface CalendarEventGroup<Item = unknown> {
  type: string
  id: string
  records: readonly Item[]
  /** "yyyy-MM-dd", sorted, each once. */
  dates: readonly string[]
  startsAt: Date
  endsAt: Date
}

export const calendarEventKey = (event: CalendarEvent): string =>
  `${event.type}:${event.data?.id ?? JSON.stringify(event)}`

export const getEventTitle = (event: CalendarEvent): string =>
  typeof event.title === 'function' ? event.title(event) : event.title

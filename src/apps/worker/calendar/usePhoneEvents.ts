import { useEffect, useState } from 'react'
import { getErrorMessage } from '@/core/api/errors'
import { useAuthContext } from '@/core/auth/context'
import { parseDate } from '@/core/dates/parse'
import { shell } from '@/core/device/shell'
import type { PhoneCalendarEvent } from '@/core/device/shellServices'
import type { ApiDate } from '@/domain/records/values'

/** What stands in a calendar of the phone itself. */
export interface PhoneEvent extends PhoneCalendarEvent {
  startsAt: Date
  endsAt: Date
}

type PhoneEvents =
  | { status: 'pending' }
  | { status: 'success'; events: readonly PhoneEvent[] }
  | { status: 'error'; error: string }

const readEvent = (event: PhoneCalendarEvent): PhoneEvent => ({
  ...event,
  startsAt: parseDate(event.startDate),
  endsAt: parseDate(event.endDate),
})

/**
 * The events of the phone's calendars from the start of one day to that of another; a browser has none. They are
 * the worker's own: whoever looks at the calendar of a worker has other ones on their phone.
 */
export function usePhoneEvents(from: ApiDate, until: ApiDate): PhoneEvents {
  const range = `${from} ${until}`
  const [found, setFound] = useState<{ range: string; result: PhoneEvents }>()
  const isOfWorker = useAuthContext()?.user?.type === 'Worker'
  useEffect(() => {
    if (!isOfWorker) return
    let isLatest = true
    const tell = (result: PhoneEvents) => isLatest && setFound({ range, result })
    shell
      .getCalendarEvents({ startDate: `${from} 00:00:00`, endDate: `${until} 00:00:00` })
      .then((events) => tell({ status: 'success', events: events.map(readEvent) }))
      .catch((error) => tell({ status: 'error', error: getErrorMessage(error) }))
    return () => {
      isLatest = false
    }
  }, [isOfWorker, from, until, range])
  return found?.range === range ? found.result : { status: 'pending' }
}

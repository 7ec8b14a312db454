/*
 * Follows a message to the alert recipient it is about and on to the first shift of that alert,
 * then puts the shift's city and its distance from the worker in a label. If a link or a location
 * is missing, there is no label.
 */
import { distanceInKilometers, geoLocationToPoint } from '@/core/geo/distance'
import { formatKilometers } from '@/core/numbers/format'
import { useSyncModelByClass } from '@/core/store/useSyncModelByClass'
import type { Message } from '@/domain/records/messages'
import type { Worker } from '@/domain/records/people'
import { isModelOfType } from './isModelOfType'

/** Where the shifts of an alert are, and how far that is for the worker: "Utrecht (12km)". */
export function useShiftDistance(message: Message, worker: Worker | undefined): string | undefined {
  // A hook has to run on every render, so without a worker the type is left out instead of the
  // call.
  const related = useSyncModelByClass(worker && message.related_model_type, message.related_model_id)
  const shift = isModelOfType(related, 'ShiftAlertRecipient') ? related.shift_alert?.shifts?.[0] : undefined
  if (!shift?.location_geo_location || !worker?.geo_location) return
  const distance = distanceInKilometers(
    geoLocationToPoint(worker.geo_location),
    geoLocationToPoint(shift.location_geo_location),
  )
  return `${shift.location_city} (${formatKilometers(distance)})`
}

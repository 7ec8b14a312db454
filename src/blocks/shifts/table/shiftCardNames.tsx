// Names on the card of a shift, which has no room for what a table has beside them.
import { useSyncModel } from '@/core/store/readers'
import { useNameOfLocation, useNameOfWorker } from '@/domain/labels/namesakes'
import type { Shift } from '@/domain/records/shifts'

export function LocationNameOfShift({ row: shift }: { row: Shift }) {
  const location = useSyncModel('locations', shift.location_id)
  const nameOfLocation = useNameOfLocation()
  return location ? nameOfLocation(location) : shift.location_name
}

export function WorkerNameOfShift({ row: shift }: { row: Shift }) {
  const worker = useSyncModel('workers', shift.worker_id)
  const nameOfWorker = useNameOfWorker()
  return worker?.user ? nameOfWorker(worker) : shift.worker_name
}

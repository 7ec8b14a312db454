/*
 * Shows one worker's upcoming shifts in a table.
 */
import { UpcomingShiftTable } from '@/blocks/shifts/table/UpcomingShiftTable'
import type { Worker } from '@/domain/records/people'

export const WorkerShiftsPage = ({ worker }: { worker: Worker }) => (
  <UpcomingShiftTable contextModel={worker} />
)

/*
 * Lists the upcoming shifts of a location, using it as the table's context.
 */
import { UpcomingShiftTable } from '@/blocks/shifts/table/UpcomingShiftTable'
import type { Location } from '@/domain/records/people'

export const LocationShiftsTab = ({ location }: { location: Location }) => (
  <UpcomingShiftTable context="Location" contextModel={location} />
)

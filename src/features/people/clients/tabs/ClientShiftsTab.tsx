/*
 * Shows the shared table of upcoming shifts with the client as its context.
 */
import { UpcomingShiftTable } from '@/blocks/shifts/table/UpcomingShiftTable'
import type { Client } from '@/domain/records/people'

export const ClientShiftsTab = ({ client }: { client: Client }) => (
  <UpcomingShiftTable context="Client" contextModel={client} />
)

/*
 * Turns a job into the kind of shift group that the find-work screens display. Stored open shifts
 * are used when there are some; otherwise a single made-up shift takes their place. Gaps in the
 * job are filled first from its first open shift and then from other records in the store. The
 * outcome is memoized on the job and those records.
 */
import { useMemo } from 'react'
import { canSeeClientDetails, pickPlace } from '@/blocks/find-work/clientDetails'
import { toFindWorkShifts } from '@/blocks/find-work/findWorkShifts'
import { setTimeOfDay, toApiDate, toApiDateTime } from '@/core/dates/parse'
import { useSyncModels, useSyncResource } from '@/core/store/readers'
import { ShiftFlowPreset } from '@/domain/enums/shifts'
import type { FindWorkShiftGroup } from '@/domain/find-work/context'
import type { Client, Location } from '@/domain/records/people'
import type { FlowConfiguration, Role } from '@/domain/records/settings'
import type { Job, Shift } from '@/domain/records/shifts'
import { useRandomModel } from '@/domain/store/useRandomModel'

/** Whom and what a previewed shift is for. */
interface Parties {
  /**
   * Each party is optional, since the store may have no record to fill the gap with.
   */
  role?: Role
  client?: Client
  location?: Location
  flowConfiguration?: FlowConfiguration
}

/**
 * A shift's ids are numbers, so a missing record becomes 0 instead of undefined.
 */
const idOf = (record: { id: number } | undefined) => record?.id ?? 0

/** What a first shift of the job could look like. */
function buildSampleShift({ role, client, location, flowConfiguration }: Parties): Shift {
  // One moment serves the date and both times, so the sample can't straddle midnight. It runs from
  // 08:00 to 17:00 with a break of 0.5 hours.
  const today = new Date()
  return {
    id: 0,
    date: toApiDate(today),
    starts_at: toApiDateTime(setTimeOfDay(today, '08:00')),
    ends_at: toApiDateTime(setTimeOfDay(today, '17:00')),
    hours_breaktime: 0.5,
    status: 'Open',
    flow_preset: 'Default',
    audience: 'Everyone',
    shift_was_modified_by_declaration: false,
    client_id: idOf(client),
    location_id: idOf(location),
    role_id: idOf(role),
    flow_configuration_id: idOf(flowConfiguration),
    location_city: location?.address?.city,
    client,
    location,
    role,
    flow_configuration: flowConfiguration,
  }
}

/** Any worker who has not worked for the client before. */
const stranger = { relationships: [], optations: [], bookedShifts: [], availability: {} }

function buildPreviewGroup(job: Job, openShifts: readonly Shift[], parties: Parties): FindWorkShiftGroup {
  const { role, client, location, flowConfiguration } = parties
  // The group thus has at least one shift to show, even for a job that was never saved.
  const shifts = openShifts.length ? openShifts : [buildSampleShift(parties)]
  return {
    key: 'preview',
    ...pickPlace({ location, client, job }, canSeeClientDetails(flowConfiguration, false)),
    role,
    flowConfiguration,
    flowPreset: ShiftFlowPreset.enum.Default,
    shifts: toFindWorkShifts(shifts, stranger),
    number_of_shifts_available: 0,
    number_of_shifts_changed_since_optation: 0,
  }
}

/** A job as workers find it. What isn't settled yet is filled in with any role, client and location. */
export function usePreviewGroup(job: Job): FindWorkShiftGroup {
  // The job's own list serves only for its ids; the records come from the store, and a job without
  // such a list passes undefined.
  const openShifts = useSyncModels(
    'shifts',
    job.open_shifts?.map(({ id }) => id),
  )
  const [anyFlowConfiguration] = useSyncResource('flowConfigurations')
  const locations = useSyncResource('locations')
  const anyRole = useRandomModel('roles')
  const anyClient = useRandomModel('clients')
  return useMemo(() => {
    const [first] = openShifts
    // The client is settled before the location, because the fallback location must belong to it.
    // If neither the job nor a shift names a client and the store offers client 1, the location
    // becomes the first one with client_id 1, so the preview never pairs that client with someone
    // else's address.
    const client = job.client ?? first?.client ?? anyClient ?? undefined
    return buildPreviewGroup(job, openShifts, {
      role: job.role ?? first?.role ?? anyRole ?? undefined,
      client,
      location:
        job.location ?? first?.location ?? locations.find(({ client_id }) => client_id === client?.id),
      flowConfiguration: first?.flow_configuration ?? anyFlowConfiguration,
    })
  }, [job, openShifts, locations, anyRole, anyClient, anyFlowConfiguration])
}

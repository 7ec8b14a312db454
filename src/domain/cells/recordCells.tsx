// The cells of ids: one, or a list. Records that the store doesn't hold are left out; staff see when a list has no others.
import type { ReactNode } from 'react'
import { useSyncModels } from '@/core/store/readers'
import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import { toArray } from '@/core/util/lists'
import { ClientLabel } from '@/domain/labels/ClientLabel'
import { JobLabel } from '@/domain/labels/JobLabel'
import { LocationsLabel } from '@/domain/labels/LocationsLabel'
import { RoleLabel } from '@/domain/labels/RoleLabel'
import { UserLabel } from '@/domain/labels/UserLabel'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import { Flex } from '@/ui/primitives/layout/Flex'
import { GoneRecords } from './GoneRecords'
import type { CellProps } from './valueCells'

/**
 * Only numbers are looked up: a value of [4, null, '7'] asks the store for 4 alone.
 */
const isId = (value: unknown): value is number => typeof value === 'number'

/**
 * This is a hook, as it reads the store through useSyncModels, so a cell must call it on every
 * render and never behind a condition.
 */
const useRecordsOfCell = <Name extends SyncedResourceName>(
  name: Name,
  { value }: CellProps,
): SyncedRecords[Name][] => useSyncModels(name, toArray(value).filter(isId))

/** The labels of a cell; most cells have one, which needs no row around it. */
function renderLabels<Item>(
  cell: CellProps,
  records: readonly Item[],
  render: (record: Item) => ReactNode,
): ReactNode {
  // A cell without a value and one whose records are all gone both end here. GoneRecords gets the
  // value as the column read it, not the filtered ids. If even one record is found, the others are
  // dropped without a word.
  if (!records.length) return <GoneRecords ids={cell.value} />
  const labels = records.map(render)
  // The single label is returned inside its array, so React wants the key that the callers set
  // here too.
  return labels.length === 1 ? (
    labels
  ) : (
    <Flex wrap gap={[2, 4]}>
      {labels}
    </Flex>
  )
}

/**
 * The hook is an argument, so it has run before renderLabels decides what to draw.
 */
export const UsersCell = (cell: CellProps) =>
  renderLabels(cell, useRecordsOfCell('users', cell), (user) => <UserLabel key={user.id} user={user} />)

export const WorkersCell = (cell: CellProps) =>
  renderLabels(cell, useRecordsOfCell('workers', cell), (worker) => (
    <WorkerLabel key={worker.id} worker={worker} />
  ))

export const ClientsCell = (cell: CellProps) =>
  renderLabels(cell, useRecordsOfCell('clients', cell), (client) => (
    <ClientLabel key={client.id} client={client} link />
  ))

export const JobsCell = (cell: CellProps) =>
  renderLabels(cell, useRecordsOfCell('jobs', cell), (job) => <JobLabel key={job.id} job={job} link />)

export const RolesCell = (cell: CellProps) =>
  renderLabels(cell, useRecordsOfCell('roles', cell), (role) => <RoleLabel key={role.id} role={role} />)

export function LocationsCell(cell: CellProps) {
  // LocationsLabel takes the whole list at once, whereas renderLabels draws a label per record;
  // that is why the empty case is handled here again.
  const locations = useRecordsOfCell('locations', cell)
  return locations.length ? (
    <LocationsLabel locations={locations} maxToDisplay={3} />
  ) : (
    <GoneRecords ids={cell.value} />
  )
}

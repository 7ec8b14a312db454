/*
 * Puts labels, table cells and selects for records on show as four named gallery exhibits. Labels,
 * RecordCells and Selects read sample records with useSyncResource, while ValueCells draws from
 * the literal rows in `values`. They take no props, so what they show depends on the store that
 * withRecords places around them and on the order of the records in it. The exports at the bottom
 * are the only way in: a component reaches the gallery once it has an entry there.
 */
import type { ReactNode } from 'react'
import { useSyncResource } from '@/core/store/readers'
import {
  ClientsCell,
  JobsCell,
  LocationsCell,
  RolesCell,
  UsersCell,
  WorkersCell,
} from '@/domain/cells/recordCells'
import { ShiftPlanningLinkCell } from '@/domain/cells/ShiftPlanningLinkCell'
import { ShiftRatesCell } from '@/domain/cells/ShiftRatesCell'
import { ShiftWorkerCell } from '@/domain/cells/ShiftWorkerCell'
import {
  BooleanCell,
  CurrencyCell,
  DateCell,
  DateTimeCell,
  DistanceCell,
  EmailCell,
  HoursCell,
  PercentageCell,
  PhoneCell,
} from '@/domain/cells/valueCells'
import { withRecords } from '@/domain/gallery/withRecords'
import { ClientContactLabel } from '@/domain/labels/ClientContactLabel'
import { ClientContactSelect } from '@/domain/labels/ClientContactSelect'
import { ClientLabel } from '@/domain/labels/ClientLabel'
import { JobLabel } from '@/domain/labels/JobLabel'
import { LocationLabel } from '@/domain/labels/LocationLabel'
import { LocationsLabel } from '@/domain/labels/LocationsLabel'
import { ModelLink } from '@/domain/labels/ModelLink'
import { PoolLabel } from '@/domain/labels/PoolLabel'
import { RolesSummary } from '@/domain/labels/RolesSummary'
import { ShiftTimes } from '@/domain/labels/ShiftTimes'
import { ShiftTypeSelect } from '@/domain/labels/ShiftTypeSelect'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { Exhibit } from '@/ui/gallery/exhibit'
import { KeyValueList } from '@/ui/lists/KeyValueList'
import { StyledTable } from '@/ui/table/StyledTable'

/**
 * The text of an entry serves as both React key and visible label. Two examples with the same text
 * in one object literal would collapse into the later one, so a variant needs a text of its own,
 * such as 'zonder icoon' beside ClientLabel.
 */
const listed = (entries: Record<string, ReactNode>) => (
  <KeyValueList items={Object.entries(entries).map(([label, body]) => ({ key: label, label, body }))} />
)

/**
 * Takes the first record of a list wherever one record will do. With an empty list the variable is
 * undefined: the labels take that as it is, but ShiftTimes is put behind `shift &&` because its
 * props read `shift.date` and spread the shift.
 */
function Labels() {
  const [worker] = useSyncResource('workers')
  // The two slices show both forms of LocationsLabel, which lists up to two locations by default.
  // Two are drawn one by one; a slice of up to twelve gives the four sample places, and 4 > 2
  // turns them into a count with a tooltip.
  const locations = useSyncResource('locations')
  const roles = useSyncResource('roles')
  // The cancelled example spreads this shift into a new object with another status, so the record
  // in the store keeps its own. It also leaves out referenceDate, which the plain example sets to
  // the shift's own date.
  const [shift] = useSyncResource('shifts')
  const [client] = useSyncResource('clients')
  return listed({
    WorkerLabel: <WorkerLabel worker={worker} link />,
    'met van alles': <WorkerLabel worker={worker} link showUserType client={client} roles={worker?.roles} />,
    ClientLabel: <ClientLabel client={client} link />,
    'zonder icoon': <ClientLabel client={client} hideIcon link />,
    ClientContactLabel: <ClientContactLabel id={1} />,
    LocationLabel: <LocationLabel location={locations[0]} showAddress link />,
    LocationsLabel: <LocationsLabel locations={locations.slice(0, 2)} />,
    'meer dan twee': <LocationsLabel locations={locations.slice(0, 12)} />,
    JobLabel: <JobLabel id={1} link />,
    PoolLabel: <PoolLabel pool={{ id: 1, pool_type: 'Favorites' }} link />,
    RolesSummary: <RolesSummary roles={roles.slice(0, 2)} />,
    'meer functies': <RolesSummary roles={roles} />,
    'geen functies': <RolesSummary roles={[]} />,
    ModelLink: <ModelLink model={{ $model: 'Invoice', id: 12 }} />,
    ShiftTimes: shift && <ShiftTimes shift={shift} referenceDate={shift.date} />,
    geannuleerd: shift && <ShiftTimes shift={{ ...shift, status: 'Cancelled' }} />,
  })
}

/**
 * The hook call sits inside a prop but still runs on each render in the same place, as React
 * requires; don't put it behind a condition. Location 1 is the one where the sample contact has
 * roles, so the first select has roles to describe.
 */
const Selects = () => (
  <>
    <ClientContactSelect locationId={1} />
    <ShiftTypeSelect shiftTypes={useSyncResource('shiftTypes')} />
  </>
)

function RecordCells() {
  // A negative slice takes the last twelve in the order of the store, or the whole list when there
  // are fewer, as with the three sample shifts. Some cells below get the whole row, others just an
  // id; the open sample shift has a null worker_id and so shows the worker cells without a worker.
  const shifts = useSyncResource('shifts').slice(-12)
  return (
    <StyledTable fluid>
      <tbody>
        {shifts.map((shift) => (
          <tr key={shift.id}>
            <td>
              <ShiftWorkerCell row={shift} />
            </td>
            <td>
              <ShiftTimes shift={shift} referenceDate={shift.date} />
            </td>
            <td>
              <ClientsCell value={shift.client_id} />
            </td>
            <td>
              <LocationsCell value={shift.location_id} />
            </td>
            <td>
              <RolesCell value={shift.role_id} />
            </td>
            <td>
              <JobsCell value={shift.job_id} />
            </td>
            <td>
              <WorkersCell value={shift.worker_id} />
            </td>
            <td>
              <ShiftRatesCell row={shift} />
            </td>
            <td>
              <ShiftPlanningLinkCell row={shift} />
            </td>
          </tr>
        ))}
      </tbody>
    </StyledTable>
  )
}

/**
 * The position in a row decides which cell gets the value, so the order must match the
 * destructuring in ValueCells. TypeScript infers one union type for the elements, so it won't
 * point out two swapped positions. The second row has a pair of amounts and a long mail address;
 * the third is null throughout except for hours, where 0 shows that zero is a value and not a gap.
 */
const values = [
  [true, 1250.5, 33.333, 1.5, '2026-03-04', '2026-03-04 08:30:00', 12.6, 'info@vlot.example', '+31612345678'],
  [
    false,
    [10, 12.5],
    8,
    11,
    '2026-12-31',
    '2026-12-31 17:15:00',
    1,
    'facturen.van.de.keuken@zorgcentrum-de-linde.example',
    '0201234567',
  ],
  [null, null, null, 0, null, null, null, null, null],
]

/**
 * The date doubles as row key, and the null date becomes the key 'null'; a second row without a
 * date would clash with it. The last cell also hangs on the date: `date && [1, 2]` gives users 1
 * and 2 for a dated row and null for the empty one.
 */
const ValueCells = () => (
  <StyledTable>
    <tbody>
      {values.map(([yes, money, share, hours, date, moment, distance, email, phone]) => (
        <tr key={String(date)}>
          <td>
            <BooleanCell value={yes} />
          </td>
          <td>
            <CurrencyCell value={money} />
          </td>
          <td>
            <PercentageCell value={share} />
          </td>
          <td>
            <HoursCell value={hours} />
          </td>
          <td>
            <DateCell value={date} />
          </td>
          <td>
            <DateTimeCell value={moment} />
          </td>
          <td>
            <DistanceCell value={distance} />
          </td>
          <td style={{ maxWidth: 180 }}>
            <EmailCell value={email} />
          </td>
          <td>
            <PhoneCell value={phone} />
          </td>
          <td>
            <UsersCell value={date && [1, 2]} />
          </td>
        </tr>
      ))}
    </tbody>
  </StyledTable>
)

/**
 * withRecords makes a new component type on each call. Calling it here, once per entry as the
 * module loads, keeps the types stable; during a render it would make React unmount and remount
 * the exhibit each time.
 */
export const exhibits: Exhibit[] = [
  { name: 'Record labels', Component: withRecords(Labels) },
  { name: 'Record cells', Component: withRecords(RecordCells) },
  { name: 'Value cells', Component: withRecords(ValueCells) },
  { name: 'Record selects', Component: withRecords(Selects) },
]

/*
 * Defines the columns of a shift export, turning ids and codes into readable text. Clients,
 * workers and declarations are indexed first, after which the accessors of each column look up
 * what belongs to a shift. One test, `isMissed`, governs three columns: a shift declared as not
 * worked gets a label instead of its times, and blanks for its break and on-call type. Columns
 * that depend on rates or shift types are passed to `useColumns` as `false` when they don't apply.
 */
import { groupBy, keyBy } from 'es-toolkit'
import { formatShiftTimes } from '@/core/dates/format'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useOptionalSyncResource } from '@/core/store/readers'
import { useColumns } from '@/domain/cells/useColumns'
import { isDeclaredAsNotWorked } from '@/domain/declarations/declaredHours'
import { useNotWorkedLabel } from '@/domain/declarations/useNotWorkedLabel'
import { OnCallShiftType, ShiftStatus } from '@/domain/enums/shifts'
import { useNameOfClient, useNameOfWorker } from '@/domain/labels/namesakes'
import { useRoleTitle } from '@/domain/labels/roleTitle'
import type { Shift } from '@/domain/records/shifts'
import type { TableColumn } from '@/shell/dataviews/columns'
import { excelNumberFormats } from '@/shell/dataviews/export/exportColumn'
import { useShownRates } from './useShownRates'

/** What a spreadsheet of shifts holds, as far as it concerns the signed-in user. */
export function useShiftExportColumns(): TableColumn<Shift>[] {
  const { attr, word } = useI18n()
  const missed = useNotWorkedLabel()
  const clients = useOptionalSyncResource('clients')
  const declarations = useOptionalSyncResource('declarations')
  const shownRates = useShownRates()
  const workers = useOptionalSyncResource('workers')
  const nameOfClient = useNameOfClient()
  const nameOfWorker = useNameOfWorker()
  const getRoleTitle = useRoleTitle()
  const getStatusTitle = useEnumLabel(ShiftStatus)
  const getOnCallTitle = useEnumLabel(OnCallShiftType)
  const hasShiftTypes = useOptionalSyncResource('shiftTypes').length > 0
  return useColumns<TableColumn<Shift>>(() => {
    // Indexing once per build makes each cell a single lookup, where searching the lists would be
    // repeated for each row.
    const clientsById = keyBy(clients, ({ id }) => id)
    const workersById = keyBy(workers, ({ id }) => id)
    // A shift can have several declarations, hence groups instead of single records. A group found
    // here takes precedence; the declarations on the shift itself count only when there is none.
    const declarationsByShift = groupBy(declarations, ({ shift_id }) => shift_id)
    // who adds up the hours must know which of them were worked
    const isMissed = (shift: Shift) =>
      isDeclaredAsNotWorked(declarationsByShift[shift.id] ?? shift.declarations)
    return [
      { accessor: 'date', excelNumberFormat: excelNumberFormats.Date },
      {
        header: attr('times'),
        // The label stands where the times would be, so a row that was not worked can't be
        // mistaken for hours to add.
        accessor: (shift) => (isMissed(shift) ? missed : formatShiftTimes(shift)),
      },
      {
        accessor: 'hours_breaktime',
        // Blank for a missed shift, as a break means nothing without hours around it.
        formattedAccessor: (shift) => (isMissed(shift) ? undefined : shift.hours_breaktime),
      },
      { header: attr('location'), accessor: 'location_name' },
      {
        header: attr('client'),
        // A client that isn't in the list leaves the cell empty.
        accessor({ client_id }) {
          const client = clientsById[client_id]
          return client && nameOfClient(client)
        },
      },
      { accessor: 'role_id', formattedAccessor: getRoleTitle },
      { accessor: 'status', formattedAccessor: ({ status }) => getStatusTitle(status) },
      {
        header: attr('worker'),
        // The name comes from the worker's record only if that has a `user`; otherwise the name on
        // the shift itself is used. A shift without a worker looks up 0, which serves as a key
        // when `worker_id` is null or undefined.
        accessor({ worker_id, worker_name }) {
          const worker = workersById[worker_id ?? 0]
          return worker?.user ? nameOfWorker(worker) : worker_name
        },
      },
      { accessor: 'number_of_workers' },
      shownRates.worker && { accessor: 'worker_rate', excelNumberFormat: excelNumberFormats.Currency },
      shownRates.client && { accessor: 'client_rate', excelNumberFormat: excelNumberFormats.Currency },
      shownRates.client && {
        header: word('vat'),
        // Tells whether the rate includes VAT, but only if there is a rate: 0 is a number and gets
        // the text, null leaves the cell blank.
        accessor: ({ client_rate, client_rate_includes_vat }) =>
          typeof client_rate === 'number'
            ? word(client_rate_includes_vat ? 'including-vat' : 'excluding-vat')
            : undefined,
      },
      hasShiftTypes && { header: attr('shift-type'), accessor: 'shift_type_code' },
      {
        accessor: 'on_call_shift_type',
        // who adds up the hours must know which of them are no work
        formattedAccessor: (shift) =>
          shift.on_call_shift_type && !isMissed(shift)
            ? `${getOnCallTitle(shift.on_call_shift_type)} ${formatShiftTimes(shift, true)}`
            : undefined,
      },
    ]
  }, [
    missed,
    attr,
    word,
    clients,
    declarations,
    workers,
    nameOfClient,
    nameOfWorker,
    shownRates.worker,
    shownRates.client,
    getRoleTitle,
    getStatusTitle,
    getOnCallTitle,
    hasShiftTypes,
  ])
}

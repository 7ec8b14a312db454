import { keyBy, once } from 'es-toolkit'
import { listRecordOptions } from '@/blocks/import/state/optionRecords'
import { formatShiftTimes } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { useOptionalSyncResource } from '@/core/store/readers'
import { useColumns } from '@/domain/cells/useColumns'
import { ShiftStatus } from '@/domain/enums/shifts'
import { useRoleTitle } from '@/domain/labels/roleTitle'
import type { Shift } from '@/domain/records/shifts'
import type { TableColumn } from '@/shell/dataviews/columns'
import { excelNumberFormats } from '@/shell/dataviews/export/exportColumn'
import { useShownRates } from './useShownRates'

/** What a spreadsheet of shifts holds, as far as it concerns the signed-in user. */
export function useShiftExportColumns(): TableColumn<Shift>[] {
  const { attr, word } = useI18n()
  const clients = useOptionalSyncResource('clients')
  const shownRates = useShownRates()
  // only staff see what tells workers of one name apart
  const workers = useOptionalSyncResource(shownRates.worker ? 'workers' : null)
  const { locale } = useLocale()
  const getRoleTitle = useRoleTitle()
  const getStatusTitle = useEnumLabel(ShiftStatus)
  return useColumns<TableColumn<Shift>>(() => {
    const clientsById = keyBy(clients, ({ id }) => id)
    const readWorkerNames = once(
      () => new Map(listRecordOptions('workers', workers, locale).map(({ value, label }) => [value, label])),
    )
    return [
      { accessor: 'date', excelNumberFormat: excelNumberFormats.Date },
      { header: attr('times'), accessor: (shift) => formatShiftTimes(shift) },
      { accessor: 'hours_breaktime' },
      { header: attr('location'), accessor: 'location_name' },
      { header: attr('client'), accessor: ({ client_id }) => clientsById[client_id]?.name },
      { accessor: 'role_id', formattedAccessor: getRoleTitle },
      { accessor: 'status', formattedAccessor: ({ status }) => getStatusTitle(status) },
      {
        header: attr('worker'),
        accessor: ({ worker_id, worker_name }) => readWorkerNames().get(worker_id ?? 0) ?? worker_name,
      },
      { accessor: 'number_of_workers' },
      shownRates.worker && { accessor: 'worker_rate', excelNumberFormat: excelNumberFormats.Currency },
      shownRates.client && { accessor: 'client_rate', excelNumberFormat: excelNumberFormats.Currency },
      shownRates.client && {
        header: word('vat'),
        accessor: ({ client_rate, client_rate_includes_vat }) =>
          client_rate && word(client_rate_includes_vat ? 'including-vat' : 'excluding-vat'),
      },
    ]
  }, [
    attr,
    word,
    clients,
    workers,
    locale,
    shownRates.worker,
    shownRates.client,
    getRoleTitle,
    getStatusTitle,
  ])
}

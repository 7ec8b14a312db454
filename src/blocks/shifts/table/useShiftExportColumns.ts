import { keyBy } from 'es-toolkit'
import { formatShiftTimes } from '@/core/dates/format'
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
  const { attr } = useI18n()
  const clients = useOptionalSyncResource('clients')
  const shownRates = useShownRates()
  const getRoleTitle = useRoleTitle()
  const getStatusTitle = useEnumLabel(ShiftStatus)
  return useColumns<TableColumn<Shift>>(() => {
    const clientsById = keyBy(clients, ({ id }) => id)
    return [
      { accessor: 'date', excelNumberFormat: excelNumberFormats.Date },
      { header: attr('times'), accessor: (shift) => formatShiftTimes(shift) },
      { accessor: 'hours_breaktime' },
      { header: attr('location'), accessor: 'location_name' },
      { header: attr('client'), accessor: ({ client_id }) => clientsById[client_id]?.name },
      { accessor: 'role_id', formattedAccessor: getRoleTitle },
      { accessor: 'status', formattedAccessor: ({ status }) => getStatusTitle(status) },
      { header: attr('worker'), accessor: 'worker_name' },
      { accessor: 'number_of_workers' },
      shownRates.worker && { accessor: 'worker_rate', excelNumberFormat: excelNumberFormats.Currency },
      shownRates.client && { accessor: 'client_rate', excelNumberFormat: excelNumberFormats.Currency },
    ]
  }, [attr, clients, shownRates.worker, shownRates.client, getRoleTitle, getStatusTitle])
}

import { compact, uniq } from 'es-toolkit'
import { useStore } from 'jotai'
import type { ImportRow } from '@/blocks/import/importTypes'
import { mostIds } from '@/core/api/idParts'
import { apiGet } from '@/core/api/request'
import { toApiDate } from '@/core/dates/parse'
import { useFeedback } from '@/core/feedback/context'
import { filterFromObject } from '@/core/filter/query'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import { findPlannedRows, type PlannedShift } from './findPlannedRows'
import type { ShiftImportRow } from './shiftImportRequest'
import { refuseRows } from './toRowErrors'

/** The shifts on the days of these rows that are before the first day of the store. */
async function readOlderShifts(rows: readonly ShiftImportRow[], firstDate: string) {
  const older = rows.filter(({ date }) => date && date < firstDate)
  const dates = older.map(({ date }) => date).sort()
  if (!dates.length) return []
  const locationIds = uniq(compact(older.map(({ location_id }) => location_id)))
  const { records } = await apiGet('/resources/shifts', {
    filter: filterFromObject({
      date: { type: 'Date', operator: 'BETWEEN', value: dates[0], valueMax: dates.at(-1) },
      // more don't fit in an address
      location_id: locationIds.length > mostIds ? undefined : locationIds,
    }),
    pageSize: 10_000,
  })
  return records as unknown as PlannedShift[]
}

/** Asks before shifts are made on days that are over, or that are there already; a no shows which they are. */
export function useConfirmShifts() {
  const { t } = useI18n('modules.shift-import')
  const feedback = useFeedback()
  const store = useStore()
  const shiftsAtom = useSyncContext()?.resources.shifts?.state.all
  const firstDate = toApiDate(useShiftSyncCutoffDate())

  async function ask(rows: readonly ShiftImportRow[], question: string, refusal: string) {
    if (!rows.length) return
    if (await feedback?.showConfirmDialog({ message: question, buttons: ['Yes', 'No'] })) return
    throw refuseRows(
      refusal,
      rows.map((row) => ({ message: refusal, row })),
    )
  }

  return async (importRows: ImportRow[]) => {
    const rows = importRows as ShiftImportRow[]
    // sheets give "1-1" the year in which it was typed, in December too
    const today = toApiDate('Today')
    const past = rows.filter(({ date }) => date && date < today)
    await ask(past, t('past', { count: past.length }), t('error.past'))
    const stored = shiftsAtom ? store.get(shiftsAtom) : []
    const planned = findPlannedRows(rows, [...stored, ...(await readOlderShifts(rows, firstDate))])
    await ask(planned, t('repeat', { count: planned.length }), t('error.already-planned'))
  }
}

import { mapKeys, mapValues } from 'es-toolkit'
import { useEffect, useEffectEvent, useMemo, useRef } from 'react'
import { UnansweredWrite } from '@/core/actions/unansweredWrite'
import { useServerAction } from '@/core/actions/useServerAction'
import { dateFormats } from '@/core/dates/format'
import { toApiDate } from '@/core/dates/parse'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { getWorkerName } from '@/core/titles/personName'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import type { RecordId } from '@/domain/records/values'
import { useShiftSyncCutoffDate } from '@/ui/calendar/useShiftSyncCutoffDate'
import type { FormApi } from '@/ui/forms/engine/form'
import { useForm } from '@/ui/forms/engine/useForm'
import { listRows, placeRowErrors, tellRefusedRow } from '@/ui/forms/recordRows'
import { useExpensePlaces } from '../useExpensePlaces'
import { type AuditFormData, buildAuditData, toAuditRequest } from './auditForm'
import { useMetCorrections } from './useMetCorrections'
import { useUnsentCorrections } from './useUnsentCorrections'

export interface AuditFormOptions {
  shifts: readonly ApprovableShift[]
  /** Something of a shift was changed outside of the form. */
  onChanged: () => void
  /** Sending failed, and somebody else may be first with one of the shifts; tells which were corrected. */
  onRefused: (corrected: ApprovableShift[]) => void
  /** What was left unsent of these shifts is about other hours than those of now. */
  onDropped: (shifts: ApprovableShift[]) => void
  onComplete: () => void
}

/** The form with what is decided about each shift. */
export function useAuditForm({
  shifts,
  onChanged,
  onRefused,
  onDropped,
  onComplete,
}: AuditFormOptions): FormApi<AuditFormData> {
  const t = useBundleTranslator('modules.declarations.audit')
  const { formatDate } = useLocale()
  const initialData = useMemo(() => buildAuditData(shifts), [shifts])
  const isSent = useRef(false)
  const unanswered = useRef(new Set<RecordId>())
  const firstStoredDate = toApiDate(useShiftSyncCutoffDate())
  const sendAudit = useServerAction({
    action: 'audit_declarations',
    prepareData: (data: AuditFormData) => toAuditRequest(data, shifts, initialData),
    toastMessage: ({ shifts: rows }: AuditFormData) =>
      t(listRows(shifts, rows).every(({ action }) => action === 'Ignore') ? 'skipped' : 'success'),
    redirectTo: null,
    onSuccess() {
      isSent.current = true
      onComplete()
    },
    onOutdated: onChanged,
  })

  function nameShift(wanted: number) {
    const shift = shifts.find(({ id }) => id === wanted)
    return (
      shift &&
      `${formatDate(shift.date, dateFormats.friendlyWithShortWeekDay)}, ${getWorkerName(shift.worker)}`
    )
  }

  async function handleSubmit(data: AuditFormData) {
    try {
      await sendAudit(data)
    } catch (error) {
      const corrected = shifts.filter(({ id }) => data.shifts[id]?.action === 'Reject')
      if (error instanceof UnansweredWrite) for (const { id } of corrected) unanswered.current.add(id)
      // once there was no answer, only the store can tell whether a correction was saved
      onRefused(corrected.filter(({ id, date }) => date >= firstStoredDate || !unanswered.current.has(id)))
      const sentIds = shifts.map(({ id }) => id)
      throw tellRefusedRow(placeRowErrors(error, 'shifts', sentIds), 'shifts', nameShift)
    }
  }

  const form = useForm<AuditFormData>({ initialData, onSubmit: handleSubmit })
  // for the rows, which may be scrolled away: without a name they would go by the id of their record
  const nameRows = useEffectEvent((named: typeof shifts) => {
    for (const { id } of named) form.nameRow(`shifts.${id}`, nameShift(id))
  })
  useEffect(() => nameRows(shifts), [shifts])
  useExpensePlaces(
    form,
    useMemo(
      () =>
        mapValues(
          mapKeys(initialData.shifts, (_, id) => `shifts.${id}.correction.expenses`),
          ({ correction }) => correction.expenses,
        ),
      [initialData],
    ),
  )
  useMetCorrections(form, initialData)
  useUnsentCorrections(form, initialData, isSent, (ids) =>
    onDropped(shifts.filter(({ id }) => ids.includes(id))),
  )
  return form
}

import { mapKeys, mapValues } from 'es-toolkit'
import { type ReactNode, useEffect, useEffectEvent, useMemo, useRef } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { isOutdatedRefusal } from '@/core/api/errors'
import { dateFormats, formatHours } from '@/core/dates/format'
import { useLocale } from '@/core/i18n/locale'
import { useI18n } from '@/core/i18n/useI18n'
import { getWorkerName } from '@/core/titles/personName'
import type { ApprovableShift } from '@/domain/declarations/approvableShifts'
import type { GroupShiftsWithApprovableDeclarationsBy } from '@/domain/declarations/groupApprovableShifts'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormFooter } from '@/ui/forms/FormFooter'
import { listRows, placeRowErrors, tellRefusedRow } from '@/ui/forms/recordRows'
import { Heading } from '@/ui/primitives/text/Heading'
import { useExpensePlaces } from '../useExpensePlaces'
import { AuditDeclarationRow } from './AuditDeclarationRow'
import { AuditRows, RowWidth } from './AuditRows'
import { AuditSubmitButton } from './AuditSubmitButton'
import { type AuditFormData, buildAuditData, listWeekBlocks, toAuditRequest } from './auditForm'
import { useUnsentCorrections } from './useUnsentCorrections'

interface AuditDeclarationsGroupFormProps {
  groupedBy: GroupShiftsWithApprovableDeclarationsBy
  shifts: readonly ApprovableShift[]
  showWorker: boolean
  showLocation: boolean
  /** Something of a shift was changed outside of the form. */
  onChanged: () => void
  /** Somebody else was first with one of the shifts; tells which were corrected. */
  onRefused: (corrected: ApprovableShift[]) => void
  onComplete: () => void
  /** Above the shifts. */
  children?: ReactNode
}

/** Approves, corrects or skips shifts, and sends that all at once. */
export function AuditDeclarationsGroupForm({
  groupedBy,
  shifts,
  showWorker,
  showLocation,
  onChanged,
  onRefused,
  onComplete,
  children,
}: AuditDeclarationsGroupFormProps) {
  const { t, word } = useI18n('modules.declarations.audit')
  const { formatDate } = useLocale()
  const initialData = useMemo(() => buildAuditData(shifts), [shifts])
  const isSent = useRef(false)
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
  async function onSubmit(data: AuditFormData) {
    try {
      await sendAudit(data)
    } catch (error) {
      if (isOutdatedRefusal(error)) {
        onRefused(shifts.filter(({ id }) => data.shifts[id]?.action === 'Reject'))
      }
      const placed = placeRowErrors(
        error,
        'shifts',
        shifts.map(({ id }) => id),
      )
      throw tellRefusedRow(placed, 'shifts', nameShift)
    }
  }
  const form = useForm<AuditFormData>({ initialData, onSubmit })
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
  useUnsentCorrections(form, initialData, isSent)
  const blocks = useMemo(() => listWeekBlocks(shifts), [shifts])

  const showsWorker = showWorker && groupedBy !== 'Worker' && groupedBy !== 'WorkerAndLocation'
  const showsLocation = showLocation && groupedBy !== 'Location' && groupedBy !== 'WorkerAndLocation'
  const rows = blocks.flatMap(({ key, week, hours, shifts: own }) => [
    ...(blocks.length > 1
      ? [
          {
            key: `week-${key}`,
            render: () => (
              <Heading element="h4" icon="calendar-week" margin={[3, 0, 1]}>
                {word('weeknumber', { week })} ({word('x-hours', { hours: formatHours(hours) })})
              </Heading>
            ),
          },
        ]
      : []),
    ...own.map((shift) => ({
      key: shift.id,
      render: () => (
        <AuditDeclarationRow
          name={`shifts.${shift.id}`}
          shift={shift}
          showWorker={showsWorker}
          showLocation={showsLocation}
          onChanged={onChanged}
        />
      ),
    })),
  ])
  return (
    <Form form={form} flex>
      <AuditRows rows={[{ key: 'header', render: () => children }, ...rows]} />
      <RowWidth>
        <FormFooter fullWidth={false}>
          <AuditSubmitButton shifts={shifts} />
        </FormFooter>
      </RowWidth>
    </Form>
  )
}

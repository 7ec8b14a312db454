/*
 * Lets the user pick dates in a calendar and edit a row of details for each shift. The form's
 * shifts array is the source of both: the calendar shows its distinct dates, and picking,
 * duplicating, repeating and deleting all change that array. A template held in local state
 * supplies the times for newly picked dates, while copies bring their own fields. When the chosen
 * records change, the rates in existing rows are reset and the template is brought in line with
 * what is offered.
 */
import styled from '@emotion/styled'
import { uniq } from 'es-toolkit'
import { useMemo, useState } from 'react'
import { useAuthContext } from '@/core/auth/context'
import { isStaffUser } from '@/core/auth/user'
import { parseDate, toApiDate } from '@/core/dates/parse'
import { useI18n } from '@/core/i18n/useI18n'
import { staffRoutes } from '@/core/routes/staffRoutes'
import { useSyncModel } from '@/core/store/readers'
import { useChange } from '@/core/util/useChange'
import type { ApiDate, RecordId } from '@/domain/records/values'
import { MultiDatePicker } from '@/ui/calendar/picker/MultiDatePicker'
import { useEnclosingForm } from '@/ui/forms/engine/context'
import { useWatchFields } from '@/ui/forms/engine/formValues'
import { useFieldArray } from '@/ui/forms/engine/useFieldArray'
import { FormField } from '@/ui/forms/FormField'
import { FormSection } from '@/ui/forms/FormSection'
import { keepOfferedChoices } from '../form/offeredChoices'
import { ShiftDatesEditor } from '../form/ShiftDatesEditor'
import { defaultShiftDaysTemplate, type ShiftDayValues } from '../form/shiftDays'
import { useFormValuesByName } from '../form/useFormValuesByName'
import { hasRatesAtCreation } from './settleBasics'
import { addCopies, buildRowRates, createRow, followDates } from './shiftRows'
import { useOfferedRows } from './useOfferedRows'

interface ShiftDatesSectionsProps {
  minDate: Date
  /** The job that the page was opened for. */
  jobId?: RecordId | null
}

/**
 * Full paths, since these fields live under shift_attributes and not in the rows that this
 * component edits.
 */
const chosenFields = ['location_id', 'role_id', 'flow_configuration_id'].map(
  (field) => `shift_attributes.${field}`,
)

/**
 * The form holds ids only; this looks up their records. A record can be absent as long as nothing
 * is chosen, so its users read it with optional chaining.
 */
function useChosenRecords() {
  const { location_id, role_id, flow_configuration_id } = useFormValuesByName<{
    location_id?: RecordId
    role_id?: RecordId
    flow_configuration_id?: RecordId
  }>(chosenFields)
  return {
    location: useSyncModel('locations', location_id),
    role: useSyncModel('roles', role_id),
    configuration: useSyncModel('flowConfigurations', flow_configuration_id),
  }
}

/** The dates of new shifts, and a row for each. */
export function ShiftDatesSections({ minDate, jobId }: ShiftDatesSectionsProps) {
  const { t } = useI18n('components.shifts.create-shifts')
  const { arrangeItems, register } = useEnclosingForm('ShiftDatesSections')
  const { remove } = useFieldArray({ name: 'shifts' })
  // One date per row, in row order and with duplicates. The positions matter, as they are used to
  // build field paths and to delete a row.
  const rowDates = useWatchFields<ApiDate>('shifts.*.date')
  const [template, setTemplate] = useState(defaultShiftDaysTemplate)
  const { location, role, configuration } = useChosenRecords()
  const calendar = useEarlierDays(location?.id, role?.id, jobId)
  // Two rows on the same day are one day in the calendar: rows for the 24th, 26th and 24th give
  // two dates.
  const dates = useMemo(() => uniq(rowDates).map((date) => parseDate(date)), [rowDates])
  const showRates = hasRatesAtCreation(configuration)

  // The rates split in two: these two are reset whenever the rules change, the others only when
  // rates aren't shown.
  const { worker_vat_rate, payout_method_id, ...others } = buildRowRates(configuration)

  // prices of other rules don't go along unseen
  useChange([configuration?.id, showRates, worker_vat_rate, payout_method_id].join(), () => {
    // While the rate fields show, amounts that were typed in stay and only the VAT rate and payout
    // method are replaced. Once they are hidden, the rest is overwritten too, as nobody could see
    // or correct it.
    const rates = Object.entries({ worker_vat_rate, payout_method_id, ...(!showRates && others) })
    // With two rows and shown rates this gives four pairs, from shifts.0.worker_vat_rate up to
    // shifts.1.payout_method_id.
    const fields = [...rowDates.keys()].flatMap((position) =>
      rates.map(([field, value]) => [`shifts.${position}.${field}`, value] as const),
    )
    // Paths and values go in as two arrays that pair by position, so both have to come from the
    // same list.
    register(
      fields.map(([path]) => path),
      fields.map(([, value]) => value),
    )
  })

  useOfferedRows([location?.id, role?.id, configuration?.id].join(), (offered) =>
    setTemplate((current) => keepOfferedChoices(current, offered)),
  )

  // The count comes from the form at the time of the change and not from rowDates, which belongs
  // to the last render.
  const append = (copies: readonly ShiftDayValues[]) =>
    arrangeItems('shifts', (count) => addCopies(count, copies, configuration))

  // Rows whose date stays picked keep their place and what was filled in. Only an added date gets
  // a row from the template and the configuration.
  const handlePick = (picked: Date[]) =>
    arrangeItems('shifts', () =>
      followDates(
        rowDates,
        picked.map((date) => toApiDate(date)),
        (date) => createRow(date, template, configuration),
      ),
    )

  // The calendar needs a location and a role, but the rows depend on there being dates only, so
  // they stay visible when one of the two is cleared.
  return (
    <Wide data-wide>
      {location && role && (
        <FormSection title={t('sections.dates')} icon="calendar-week">
          <FormField name="shifts" label={t('sections.dates')} hideLabel>
            <MultiDatePicker dates={dates} minDate={minDate} onChange={handlePick} calendar={calendar} />
          </FormField>
        </FormSection>
      )}
      {rowDates.length > 0 && (
        <FormSection title={t('sections.details')} icon="table-list">
          <ShiftDatesEditor
            dates={rowDates}
            showRates={showRates}
            flowConfiguration={configuration}
            weekSchedule={template}
            onChangeWeekSchedule={setTemplate}
            onDeleteDate={(_date, position) => remove(position)}
            onDuplicateDate={(date, fields) => append([{ ...fields, date }])}
            onRepeatDate={(fields, repeated) => append(repeated.map((date) => ({ ...fields, date })))}
          />
        </FormSection>
      )}
    </Wide>
  )
}

/** Staff can make shifts of days gone by, together with who worked them. */
function useEarlierDays(locatie?: RecordId, rol?: RecordId, vacature?: RecordId | null) {
  const { t } = useI18n('components.shifts.create-shifts')
  const isStaff = isStaffUser(useAuthContext()?.user)
  // The parameter names are also the keys passed to the route, so renaming one changes what
  // createAndBook receives. Memoised, so the calendar gets the same object until one of the inputs
  // changes.
  return useMemo(
    () =>
      isStaff
        ? {
            disabledDateMessage: t('calendar.too-early'),
            disabledDateUri: staffRoutes.shifts.createAndBook({ locatie, rol, vacature }),
          }
        : undefined,
    [isStaff, t, locatie, rol, vacature],
  )
}

/** Gives the form its full width from the start, not once there are dates. */
const Wide = styled.div`
  display: contents;
`

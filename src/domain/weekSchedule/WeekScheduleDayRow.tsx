/*
 * Renders one table row in which a day's shift type, times, on-call duty, break and number of
 * workers are edited. The row's atom holds the day; each cell reads it and sends back a partial
 * day, which is merged into the atom. The column names decide which cells exist, so the row stays
 * in step with the table's header. Choosing a shift type may fill several fields at once, while
 * the other inputs write a single field.
 */
import styled from '@emotion/styled'
import { useAtom } from 'jotai'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { OnCallShiftType } from '@/domain/enums/shifts'
import { ShiftTypeSelect } from '@/domain/labels/ShiftTypeSelect'
import type { WeekScheduleDay } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { Toggle } from '@/ui/inputs/choices/Toggle'
import { BreaktimeInput } from '@/ui/inputs/numbers/BreaktimeInput'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import { TimeInput } from '@/ui/inputs/numbers/TimeInput'
import { endTimeFormat } from '@/ui/inputs/typing/inputFormats'
import { EnumSelect } from '@/ui/select/EnumSelect'
import { space } from '@/ui/theme/styles'
import type { ColumnNames, WeekScheduleColumns } from './columns'
import type { WeekScheduleRow } from './editorState'
import { maxWorkersPerScheduleDay } from './schedule'
import { listOfferedTypes, listTypesForWeekday, readShiftType } from './shiftTypes'

interface CellProps {
  day: WeekScheduleDay
  onChange: (part: Partial<WeekScheduleDay>) => void
  /** Tells a screen reader which day an input is of. */
  nameInput: (...names: string[]) => string
  /**
   * A cell is rendered where its column has a name, so the fallbacks to an empty text serve the
   * types.
   */
  names: ColumnNames
}

interface WeekScheduleDayRowProps {
  row: WeekScheduleRow
  columns: WeekScheduleColumns
  names: ColumnNames
}

/** The times of one weekday, or of all. */
export function WeekScheduleDayRow({ row, columns, names }: WeekScheduleDayRowProps) {
  const { getWeekDayName } = useLocale()
  const [day, setDay] = useAtom(row.dayAtom)
  // Undefined when one row counts for all days. That row carries weekday 1 as well, so its own
  // number can't tell it apart from Monday.
  const weekday = names.weekday && getWeekDayName(row.weekday)
  const cell: CellProps = {
    day,
    // Merges into the newest value of the atom, not the day of this render, so two changes in a
    // row don't undo each other.
    onChange: (part) => setDay((current) => ({ ...current, ...part })),
    // Joins the parts that exist: a row for Monday gives "Monday, column, field", and the row for
    // all days just "column, field".
    nameInput: (...inputNames) => [weekday, ...inputNames].filter(Boolean).join(', '),
    names,
  }
  // On a narrow table the header is out of sight and each data-label is shown above its cell
  // instead, so a new cell needs one too.
  return (
    <tr data-row>
      {weekday && <th scope="row">{weekday}</th>}
      {names.shiftType && (
        <td data-label={names.shiftType}>
          <ShiftTypeChoice {...cell} columns={columns} weekday={weekday ? row.weekday : undefined} />
        </td>
      )}
      <td data-label={names.times}>
        <Times {...cell} label={names.times} start="start_time" end="end_time" />
      </td>
      {names.onCall && (
        <td data-label={names.onCall}>
          <OnCallTimes {...cell} label={names.onCall} allowed={columns.allowedOnCallShiftTypes ?? []} />
        </td>
      )}
      {names.breaktime && (
        <td data-label={names.breaktime}>
          <BreaktimeInput
            hideIcon
            width={120}
            aria-label={cell.nameInput(names.breaktime)}
            value={day.minutes_breaktime}
            onChange={(minutes) => cell.onChange({ minutes_breaktime: minutes ?? 0 })}
          />
        </td>
      )}
      {names.numberOfWorkers && (
        <td data-label={names.numberOfWorkers}>
          <NumberOfWorkers {...cell} />
        </td>
      )}
    </tr>
  )
}

const NumberOfWorkers = ({ day, onChange, nameInput, names }: CellProps) => (
  <NumberInput
    width={84}
    min={1}
    max={maxWorkersPerScheduleDay}
    precision={0}
    aria-label={nameInput(names.numberOfWorkers ?? '')}
    value={day.number_of_workers}
    onChange={(count) => onChange({ number_of_workers: count })}
  />
)

/**
 * Extends the cell's props with what is needed to list the shift types that fit this row.
 */
interface ShiftTypeChoiceProps extends CellProps {
  columns: WeekScheduleColumns
  /** Missing where the row counts for every day. */
  weekday?: number
}

/**
 * Choosing a type copies its attributes into the day, over times that were typed before. Clearing
 * the choice finds no type, which sets just shift_type_id to null and keeps the times.
 */
function ShiftTypeChoice({ day, onChange, nameInput, names, columns, weekday }: ShiftTypeChoiceProps) {
  const shiftTypes = listOfferedTypes(columns)
  // Searches all offered types, not just those of this weekday: a day that already holds a
  // Monday-only type on a Wednesday can still show its code.
  const findType = (id: RecordId | null) => shiftTypes.find((shiftType) => shiftType.id === id)
  return (
    <ShiftTypeSelect<RecordId | null>
      nullable
      shiftTypes={listTypesForWeekday(shiftTypes, weekday)}
      getDisplayValue={(id) => findType(id)?.code}
      aria-label={nameInput(names.shiftType ?? '')}
      value={day.shift_type_id ?? null}
      onChange={(id) => onChange(readShiftType(findType(id)))}
    />
  )
}

/**
 * The fields of a day that one pair of inputs can edit, used as keys for both reading and writing.
 */
type TimeField = 'start_time' | 'end_time' | 'on_call_start_time' | 'on_call_end_time'

interface TimesProps extends CellProps {
  label: string
  start: TimeField
  end: TimeField
  /**
   * Shown in empty inputs as a hint; they are not written to the day.
   */
  placeholders?: Pick<WeekScheduleDay, 'start_time' | 'end_time'>
}

/**
 * Serves working times and on-call times alike: start and end name the fields to edit.
 */
function Times({ day, onChange, nameInput, label, start, end, placeholders }: TimesProps) {
  const word = useBundleTranslator('words')
  // The end field alone gets the format for end times. The computed key makes each input change
  // its own field and no other.
  const renderInput = (field: TimeField, name: string, placeholder?: string | null) => (
    <TimeInput
      nullable
      hideClockIcon
      aria-label={nameInput(label, name)}
      placeholder={placeholder ?? undefined}
      options={field === end ? endTimeFormat : undefined}
      value={day[field]}
      onChange={(time) => onChange({ [field]: time })}
    />
  )
  return (
    <Pair>
      {renderInput(start, word('from'), placeholders?.start_time)}
      {renderInput(end, word('until'), placeholders?.end_time)}
    </Pair>
  )
}

interface OnCallTimesProps extends CellProps {
  label: string
  allowed: readonly OnCallShiftType[]
}

/**
 * A single allowed type needs no list, so a toggle switches between that type and null; with more,
 * a select offers them. The time inputs appear once a type is set, with the working times as
 * placeholders.
 */
function OnCallTimes({ allowed, ...cell }: OnCallTimesProps) {
  const { day, onChange, nameInput, label } = cell
  const [onlyType, ...others] = allowed
  // Writes the type alone: on-call times entered earlier stay in the day while their inputs are
  // hidden.
  const change = (type: OnCallShiftType | null) => onChange({ on_call_shift_type: type })
  return (
    <Pair>
      {onlyType && !others.length ? (
        <Toggle
          hideLabel
          label={nameInput(label)}
          isChecked={day.on_call_shift_type === onlyType}
          onChange={(isOn) => change(isOn ? onlyType : null)}
        />
      ) : (
        <EnumSelect
          nullable
          enumeration={OnCallShiftType}
          only={allowed}
          aria-label={nameInput(label)}
          value={day.on_call_shift_type ?? null}
          onChange={change}
        />
      )}
      {day.on_call_shift_type && (
        <Times {...cell} start="on_call_start_time" end="on_call_end_time" placeholders={day} />
      )}
    </Pair>
  )
}

/**
 * The query measures the frame around the table, and its width has to match the one at which the
 * table turns into cards.
 */
const Pair = styled.div`
  display: flex;
  align-items: center;
  gap: ${space(1)};

  /* where each day is a card, large letters may need a line for each time */
  @container (max-width: 38.75rem) {
    flex-wrap: wrap;
  }
`

import styled from '@emotion/styled'
import { memo, useState } from 'react'
import { AmsterdamDate } from '@/core/dates/amsterdamDate'
import { setMonth, setYear } from '@/core/dates/calendar'
import { DateMetaValue } from '@/core/dates/metaValue'
import { isMetaValue, parseDate } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { DateBounds } from '../calendar/month/dayState'
import { FieldMarksContext } from '../forms/engine/fieldMarks'
import { EnumSelect } from '../select/EnumSelect'
import { MonthSelect } from '../select/MonthSelect'
import { YearSelect } from '../select/YearSelect'
import { borderLine, radius, space, themeColor } from '../theme/styles'
import { DatePicker, type DatePickerProps } from './DatePicker'

export interface DatePanelOptions extends DateBounds {
  /** What else the picker gets. */
  picker?: Partial<DatePickerProps>
  /** Offers today, tomorrow and yesterday, kept by those names. */
  allowMetaValue?: boolean
  showMonthSelect?: boolean
  showYearSelect?: boolean
  /** In the month shown while there is no value, and the year of what is typed without; today by default. */
  initialDate?: Date
}

interface DatePanelProps extends DatePanelOptions {
  value: string | null
  onChoose: (value: string) => void
  /** The panel is as wide, or wider. */
  field: HTMLElement
}

const smallestWidth = 490

/** The calendar under a date input. Typing there leaves it at rest. */
export const DatePanel = memo(function DatePanel({
  value,
  onChoose,
  field,
  minDate,
  maxDate,
  picker,
  allowMetaValue = false,
  showMonthSelect = false,
  showYearSelect = false,
  initialDate,
}: DatePanelProps) {
  const t = useBundleTranslator('components.dates.date-input')
  const day = value && /^\d/.test(value) ? value : null
  const [month, setShownMonth] = useShownMonth(day, initialDate)
  const [width] = useState(() => Math.max(smallestWidth, field.offsetWidth))
  const shown = new AmsterdamDate(month)

  return (
    // the labels around the input aren't those of the controls in here
    <FieldMarksContext value={null}>
      <Panel style={{ width }}>
        {(showMonthSelect || showYearSelect || allowMetaValue) && (
          <Selects>
            {showMonthSelect && (
              <MonthSelect
                value={shown.getMonth() + 1}
                onChange={(next) => setShownMonth(setMonth(shown, next - 1))}
              />
            )}
            {showYearSelect && (
              <YearSelect
                value={shown.getFullYear()}
                onChange={(next) => setShownMonth(setYear(shown, next))}
              />
            )}
            {allowMetaValue && (
              <EnumSelect
                enumeration={DateMetaValue}
                value={isMetaValue(value) ? value : null}
                onChange={onChoose}
                placeholder={t('meta-value.placeholder')}
              />
            )}
          </Selects>
        )}
        {/* a press leaves the focus in the input */}
        <Calendar onMouseDown={(event) => event.preventDefault()}>
          <DatePicker
            numberOfMonths="auto"
            width={width}
            month={month}
            onChangeMonth={setShownMonth}
            minDate={minDate}
            maxDate={maxDate}
            value={day}
            onChange={(next) => next && onChoose(next)}
            {...picker}
          />
        </Calendar>
      </Panel>
    </FieldMarksContext>
  )
})

/** The month of the value, until the user moves on from there. */
function useShownMonth(day: string | null, initialDate: Date | undefined) {
  const [moved, setMoved] = useState<{ month: Date; from: string | null }>()
  const valueMonth = day ? parseDate(day) : (initialDate ?? new Date())
  const month = moved?.from === day ? moved.month : valueMonth
  return [month, (next: Date) => setMoved({ month: next, from: day })] as const
}

const Panel = styled.div`
  max-height: max(100px, var(--available-height, 100vh));
  padding: ${space(2)};
  overflow: hidden auto;
  overscroll-behavior: contain;
  border: ${borderLine};
  border-radius: ${radius()};
  background: ${themeColor('windowBackground')};
  box-shadow: 0 4px 20px rgb(0 0 0 / 20%);
`

const Calendar = styled.div``

const Selects = styled.div`
  display: flex;
  gap: ${space(2)};
  margin-bottom: ${space(2)};

  > * {
    flex: 0 1 180px;
    min-width: 0;
  }
`

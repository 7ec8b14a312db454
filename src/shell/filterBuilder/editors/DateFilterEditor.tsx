/*
 * Edits a condition on a date: a toggle picks the operator, and the operator decides which inputs
 * follow. Week day operators use the values list, BETWEEN uses value and valueMax, and the others
 * use value alone. Each change passes on a copy of the whole condition with one property replaced.
 */
import styled from '@emotion/styled'
import { dateFormats } from '@/core/dates/format'
import type { FilterOperator } from '@/core/filter/query'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { DateInput } from '@/ui/dates/DateInput'
import { Select } from '@/ui/select/Select'
import { space } from '@/ui/theme/styles'
import { OperatorToggle } from '../OperatorToggle'
import { useOperatorOptions, type ValueEditorProps } from './valueEditor'

const operators: FilterOperator[] = ['BETWEEN', '>=', '<=', '<', '=', 'DAYOFWEEK IN', 'DAYOFWEEK NOT IN']

/** From Monday to Sunday, which filters know as day 1. */
const weekDays = [2, 3, 4, 5, 6, 7, 1]

/**
 * The day number doubles as the date: 2 gives 2023-01-02, a Monday, and 1 gives 2023-01-01, the
 * Sunday that ends the list. One leading zero is enough, as the numbers stop at 7.
 */
function useWeekDayOptions() {
  const { formatDate } = useLocale()
  return weekDays.map((value) => ({
    value,
    // the first of January 2023 was a Sunday
    label: formatDate(`2023-01-0${value}`, dateFormats.weekDay),
  }))
}

/**
 * A condition's value needn't be a text; anything else shows as an empty date.
 */
const toText = (value: unknown) => (typeof value === 'string' ? value : '')

/**
 * A new operator leaves the other properties as they are, so going from BETWEEN to another and
 * back finds the same end date. With two inputs, "from" and "through" in their labels tell them
 * apart.
 */
export function DateFilterEditor({ option, item, onChange }: ValueEditorProps) {
  const operatorOptions = useOperatorOptions('Date', operators)
  const weekDayOptions = useWeekDayOptions()
  const word = useBundleTranslator('words')
  return (
    <>
      <OperatorToggle
        options={operatorOptions}
        value={item.operator}
        onChange={(operator) => onChange({ ...item, operator })}
      />
      {item.operator === 'DAYOFWEEK IN' || item.operator === 'DAYOFWEEK NOT IN' ? (
        <Select<unknown[]>
          multiple
          aria-label={option.label}
          options={weekDayOptions}
          value={item.values ?? []}
          onChange={(values) => onChange({ ...item, values })}
        />
      ) : (
        <Days>
          <DateInput
            aria-label={item.operator === 'BETWEEN' ? labelled(option.label, word('from')) : option.label}
            value={toText(item.value)}
            onChange={(value) => onChange({ ...item, value })}
          />
          {item.operator === 'BETWEEN' && (
            <DateInput
              aria-label={labelled(option.label, word('through'))}
              value={toText(item.valueMax)}
              onChange={(valueMax) => onChange({ ...item, valueMax })}
            />
          )}
        </Days>
      )}
    </>
  )
}

/** Side by side where there is room for both. */
const Days = styled.div`
  flex: 1 1 10rem;
  display: grid;
  grid-template-columns: repeat(auto-fit, minmax(10rem, 1fr));
  gap: ${space(2)};
  min-width: 0;
`

/*
 * Offers the scales of a salary house under their translated titles. A scale without steps also
 * shows its hourly rate on the given day, worked out from the house and the scale's key. The
 * chosen key is named separately from the options, by a search through all scales of the house.
 */
import { useMemo } from 'react'
import type { DateValue } from '@/core/dates/parse'
import type { SalaryHouse, SalaryScale } from '@/domain/records/rates'
import { formatCurrency } from '@/ui/money'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'
import { getSalaryHouseHourlyRate } from '../worker/scales'
import { useSalaryScaleTitle } from './useSalaryScaleLookup'

interface SalaryScaleSelectProps<Value> extends Omit<SelectProps<Value>, 'options'> {
  /** By default those of the house. */
  scales?: readonly SalaryScale[]
  salaryHouse?: SalaryHouse | null
  /** The day on which they pay what is shown; by default today. */
  date?: DateValue
}

/** A choice among the scales of a salary house. */
export function SalaryScaleSelect<Value = unknown>({
  scales,
  salaryHouse,
  date,
  ...select
}: SalaryScaleSelectProps<Value>) {
  const nameScale = useSalaryScaleTitle()
  const options = useMemo(
    () =>
      (scales ?? salaryHouse?.scales ?? []).map(({ key, title, has_steps }): SelectOption => {
        const label = nameScale(title)
        // With steps the pay depends on the step, so there is no single amount to show here.
        if (!salaryHouse || has_steps) return { value: key, label }
        const rate = getSalaryHouseHourlyRate({ salaryHouse, scaleKey: key, date })
        return { value: key, label, info: formatCurrency(rate) }
      }),
    [scales, salaryHouse, date, nameScale],
  )
  // Looks in the house and not in the options, so a scale that was left out of the list still
  // shows its title. A key that the house does not know is shown as it is.
  const nameKey = (key: unknown) => {
    const title = salaryHouse?.scales?.find((scale) => scale.key === key)?.title
    return title === undefined ? String(key) : nameScale(title)
  }
  // The order matters: a caller may replace the way of naming, but not the options.
  return <Select getDisplayValue={nameKey} {...select} options={options} />
}

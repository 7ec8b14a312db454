import { useMemo } from 'react'
import type { DateValue } from '@/core/dates/parse'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { SalaryHouse, SalaryScale } from '@/domain/records/rates'
import { formatCurrency } from '@/ui/money'
import { Text } from '@/ui/primitives/text/Text'
import type { SelectOption } from '@/ui/select/option'
import { Select } from '@/ui/select/Select'
import type { SelectProps } from '@/ui/select/selectProps'
import { getSalaryHouseHourlyRate } from '../worker/scales'
import { listSteps } from './rateChoices'

interface SalaryStepSelectProps<Value> extends Omit<SelectProps<Value>, 'options'> {
  /** Without it the steps of all scales of the house are offered. */
  scale?: SalaryScale | null
  minStep?: number | null
  maxStep?: number | null
  salaryHouse?: SalaryHouse | null
  /** The day on which they pay what is shown; by default today. */
  date?: DateValue
}

/** A choice among the steps of a salary scale, with what they pay. */
export function SalaryStepSelect<Value = unknown>({
  scale,
  minStep,
  maxStep,
  salaryHouse,
  date,
  ...select
}: SalaryStepSelectProps<Value>) {
  const word = useBundleTranslator('words')
  const options = useMemo(
    () =>
      listSteps({ scale, salaryHouse, minStep, maxStep }).map((step): SelectOption => {
        const title = word('salary-step-x', { step })
        if (!salaryHouse) return { value: step, label: title }
        const rate = getSalaryHouseHourlyRate({ salaryHouse, scaleKey: scale?.key, scaleStep: step, date })
        return {
          value: step,
          label: (
            <>
              {title} <Text muted>({formatCurrency(rate)})</Text>
            </>
          ),
          labelForSearch: title,
        }
      }),
    [scale, salaryHouse, minStep, maxStep, date, word],
  )
  const nameStep = (step: unknown) => word('salary-step-x', { step: Number(step) })
  return <Select getDisplayValue={nameStep} {...select} options={options} />
}

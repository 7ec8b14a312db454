/*
 * Builds a list of evenly spaced numbers behind the additional options and hands it to Select.
 */
import { range as listRange } from 'es-toolkit'
import { useMemo } from 'react'
import type { SelectOption } from './option'
import { Select } from './Select'
import type { SelectProps } from './selectProps'

interface RangeSelectProps<Value> extends Omit<SelectProps<Value>, 'options'> {
  /** The first and the last number. */
  range: readonly [number, number]
  step?: number
  getLabel?: (value: number) => string
  /** Before the numbers. */
  additionalOptions?: readonly SelectOption[]
}

/**
 * One shared array, as a new one at each render would undo the memo.
 */
const noOptions: readonly SelectOption[] = []

/** A choice of the numbers between two others. */
export function RangeSelect<Value>({
  range: [first, last],
  step = 1,
  getLabel = String,
  additionalOptions = noOptions,
  ...props
}: RangeSelectProps<Value>) {
  // The range of es-toolkit leaves out its end, hence last + 1: from 1 to 10 by 4 gives 1, 5 and
  // 9.
  const options = useMemo(
    () => [
      ...additionalOptions,
      ...listRange(first, last + 1, step).map((value) => ({ value, label: getLabel(value) })),
    ],
    [first, last, step, getLabel, additionalOptions],
  )
  return <Select {...props} options={options} />
}

/*
 * Edits the lower and upper limit of a number field. What is typed goes to `range.type` and
 * leaving an input calls `range.settle`; `useSettledValue` decides when to store, and `store` then
 * turns the limits into a condition.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import { NumberInput } from '@/ui/inputs/numbers/NumberInput'
import type { FilterEditorProps } from './conditions'
import { RangeFields } from './RangeFields'
import { type Range, readLimit, readRange, writeRange } from './range'
import { useSettledValue } from './useSettledValue'

/**
 * Typed limits pass the same `readLimit` as those read from the condition, so both follow one rule
 * for what counts as a limit.
 */
const readLimits = ({ from, until }: Range<number>): Range<number> => ({
  from: readLimit(from),
  until: readLimit(until),
})

export function NumberRangeFilterEditor({ filterOption: { key, type }, value, onChange }: FilterEditorProps) {
  const t = useBundleTranslator('components.filters.number')
  const range = useSettledValue<Range<number>>({
    stored: readRange(value, readLimit),
    toStored: readLimits,
    // Gets both ends at once; 12 as the lower one alone becomes `>=` 12.
    store(typed) {
      const condition = writeRange(readLimits(typed))
      onChange(condition && { key, type, ...condition }, key)
    },
  })
  return (
    <RangeFields>
      <FieldLayout label={t('from')}>
        <NumberInput
          icon="greater-than-equal"
          value={range.value.from}
          onChange={(from) => range.type({ ...range.value, from })}
          onBlur={range.settle}
        />
      </FieldLayout>
      <FieldLayout label={t('until')}>
        <NumberInput
          icon="less-than"
          value={range.value.until}
          onChange={(until) => range.type({ ...range.value, until })}
          onBlur={range.settle}
        />
      </FieldLayout>
    </RangeFields>
  )
}

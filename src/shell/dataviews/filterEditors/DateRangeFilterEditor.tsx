/*
 * Shows the stored condition of a date field as two date inputs and turns a change of either into
 * a new condition. Nothing is held here: the range is read from `value` on every render, and a
 * change goes straight to `onChange`.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { DateInput } from '@/ui/dates/DateInput'
import { FieldLayout } from '@/ui/forms/FieldLayout'
import type { FilterEditorProps } from './conditions'
import { RangeFields } from './RangeFields'
import { type Range, readDateText, readRange, writeRange } from './range'

/** Days from and until a date, or a name such as "Today" that goes along with the calendar. */
export function DateRangeFilterEditor({ filterOption: { key, type }, value, onChange }: FilterEditorProps) {
  const t = useBundleTranslator('components.filters.date')
  const range = readRange(value, readDateText)

  function change(part: Partial<Range<string>>) {
    // The other end comes along from the current range, so that changing one doesn't drop it.
    const condition = writeRange({ ...range, ...part })
    // Where `writeRange` gives no condition, `onChange` gets none either, which takes the field
    // out of the filter.
    onChange(condition && { key, type, ...condition }, key)
  }

  return (
    <RangeFields>
      <FieldLayout label={t('from')}>
        <DateInput
          nullable
          allowMetaValue
          value={range.from}
          onChange={(from) => change({ from: from || null })}
        />
      </FieldLayout>
      <FieldLayout label={t('until')}>
        <DateInput
          nullable
          allowMetaValue
          value={range.until}
          onChange={(until) => change({ until: until || null })}
        />
      </FieldLayout>
    </RangeFields>
  )
}

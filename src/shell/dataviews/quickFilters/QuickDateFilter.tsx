/*
 * Two date inputs edit the ends of one range, which is kept as a single condition of the
 * surrounding filter. Each render reads the range back from that condition, and a change to either
 * end is merged into it and written whole.
 */
import { dateFormats } from '@/core/dates/format'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { labelled } from '@/core/text/labelled'
import { DateInput, type DateInputProps } from '@/ui/dates/DateInput'
import { Flex } from '@/ui/primitives/layout/Flex'
import { type Range, readDateText, readRange, writeRange } from '../filterEditors/range'
import type { QuickInputProps } from './quickInput'
import { useQuickFilterValue } from './useQuickFilterValue'

/**
 * Spread before the other props of both inputs, so the two ends look and behave alike.
 */
const input: DateInputProps = {
  nullable: true,
  allowMetaValue: true,
  showMonthSelect: true,
  showYearSelect: true,
  format: dateFormats.shortFriendly,
  width: 220,
  // its label needs the room
  icon: undefined,
}

export function QuickDateFilter({ option }: QuickInputProps) {
  const word = useBundleTranslator('words')
  const { value: condition, setValue } = useQuickFilterValue(option)
  const range = readRange(condition, readDateText)
  // Starts from the range of this render, so changing one end keeps the other. An emptied input
  // passes null, which opens its end only.
  const change = (part: Partial<Range<string>>) => setValue(writeRange({ ...range, ...part }))
  return (
    <Flex gap={2}>
      <DateInput
        {...input}
        beginLabel={word('from')}
        aria-label={labelled(option.label, word('from'))}
        value={range.from}
        onChange={(from) => change({ from: from || null })}
      />
      <DateInput
        {...input}
        beginLabel={word('through')}
        aria-label={labelled(option.label, word('through'))}
        value={range.until}
        onChange={(until) => change({ until: until || null })}
      />
    </Flex>
  )
}

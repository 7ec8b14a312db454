import { joinPhoneNumber } from '@/core/text/joinPhoneNumber'
import type { FilterOption } from '@/domain/filters/option'
import { useSettledValue } from './useSettledValue'

interface SettledTextOptions extends Pick<FilterOption, 'hasPhoneNumbers'> {
  /** What a condition holds now. */
  stored: unknown
  store: (text: string) => void
}

const trim = (text: string) => text.trim()

const isPartOfNumber = (text: string) => /^[+\d][\d\s().-]*$/.test(text)

/** Of "06 12" what it has in common with the "+31612" that is stored. */
function trimNumber(given: string): string {
  const text = trim(given)
  return isPartOfNumber(text) ? joinPhoneNumber(text).replace(/^0|[^+\d]/g, '') : text
}

/** What someone types to be found, without the blanks that come along when it is pasted. */
export function useSettledText({ stored, store, hasPhoneNumbers }: SettledTextOptions) {
  const toStored = hasPhoneNumbers ? trimNumber : trim
  return useSettledValue({
    stored: typeof stored === 'string' ? stored : '',
    toStored,
    store: (typed) => store(toStored(typed)),
  })
}

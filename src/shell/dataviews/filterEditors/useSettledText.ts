import { useSettledValue } from './useSettledValue'

interface SettledTextOptions {
  /** What a condition holds now. */
  stored: unknown
  store: (text: string) => void
}

const trim = (text: string) => text.trim()

/** What someone types to be found, without the blanks that come along when it is pasted. */
export const useSettledText = ({ stored, store }: SettledTextOptions) =>
  useSettledValue({
    stored: typeof stored === 'string' ? stored : '',
    toStored: trim,
    store: (typed) => store(trim(typed)),
  })

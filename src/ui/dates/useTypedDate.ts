import { useCallback } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useChange } from '@/core/util/useChange'
import { useStateRef } from '@/core/util/useStateRef'
import { useFieldProblem } from '../forms/engine/useFieldHold'
import { useFormReset } from '../forms/engine/useFormReset'
import { useMistake } from '../inputs/typing/useMistake'
import { type DateMistake, findDateMistake, readTypedDate } from './typedDate'
import type { TypedDateInputProps } from './typedDateInputProps'

interface TypedDate {
  text: string
  /** The value beside which a text that says no date was left; another value takes its place. */
  refusedBeside?: { value: unknown }
}

/** What someone types, as long as it isn't stored; the value may change meanwhile. */
export function useTypedDate({ control, panel, nullable, format }: TypedDateInputProps) {
  const { locale } = useLocale()
  const [typed, setTyped, latest] = useStateRef<TypedDate | undefined>(undefined)
  const isOutdated = typed?.refusedBeside && typed.refusedBeside.value !== control.value
  const current = isOutdated ? undefined : typed
  const message = useDateMessage(
    current?.refusedBeside && findDateMistake(current.text, locale, panel),
    format,
  )
  const unfinished = useDateMessage(current && { reason: 'incomplete' }, format)
  // the form must not send the value of before, nor lead on while someone types
  useFieldProblem(control.path, message ?? unfinished)
  const drop = useCallback(() => setTyped(undefined), [setTyped])
  useFormReset(drop)

  /** Stores a text that says a date, or nothing at all; any other stays as it is, to be corrected. */
  function store() {
    const text = latest.current?.text.trim()
    if (text === undefined) return
    const next = text ? readTypedDate(text, locale, panel) : nullable ? null : ''
    if (next === undefined) return setTyped({ text, refusedBeside: { value: control.value } })
    drop()
    if ((next || null) !== (control.value || null)) control.onChange(next)
  }

  // another field may set the limits: what was too late there may be right by now
  const fitsNow = Boolean(current?.refusedBeside && readTypedDate(current.text, locale, panel))
  useChange(fitsNow, () => fitsNow && store())

  return {
    text: current?.text,
    type: (text: string) => setTyped({ text }),
    drop,
    store,
    mistake: useMistake(message),
  }
}

/** Says why a date isn't taken. */
export function useDateMessage(mistake: DateMistake | undefined, format: string) {
  const t = useBundleTranslator('components.dates.date-input')
  const { formatDate } = useLocale()
  return mistake && t(mistake.reason, { limit: mistake.limit ? formatDate(mistake.limit, format) : '' })
}

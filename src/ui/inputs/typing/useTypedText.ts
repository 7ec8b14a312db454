import { useState } from 'react'
import { useFormReset } from '../../forms/engine/useFormReset'

interface Typed<Value> {
  text: string
  /** What the text stands for. */
  meaning: Value
  /** The value after the text was typed or left: the caller may have made something else of it. */
  outcome?: { value: Value }
  /** It is to be corrected, so it stays when it is left. */
  isWrong: boolean
  isLeft?: boolean
  /** The value when the typing began. */
  before: Value
}

interface TypedText<Value> {
  /** Missing while the value speaks for itself. */
  typedText: string | undefined
  /** The text is wrong, and its writer has gone on. */
  isLeft: boolean
  /** The value when the typing began. */
  before: Value
  /** Keeps a text as it was typed, next to the value that it gave. */
  keepText: (text: string, meaning: Value, isWrong?: boolean) => void
  /** The value speaks for itself again, unless the text is wrong. */
  leaveText: () => void
  dropText: () => void
}

/**
 * For inputs whose text says the same in many ways ("1,50", or "1," on its way there): what someone types
 * stays as it is until the value changes in another way. A wrong text waits for that until it is left.
 */
export function useTypedText<Value>(value: Value): TypedText<Value> {
  const [typed, setTyped] = useState<Typed<Value> | null>(null)
  if (typed && !typed.outcome && (typed.isLeft || !typed.isWrong)) setTyped({ ...typed, outcome: { value } })
  const isCurrent =
    typed && (!typed.outcome || [typed.outcome.value, typed.meaning].some((own) => Object.is(own, value)))
  const current = isCurrent ? typed : undefined
  const before = current ? current.before : value
  const dropText = () => setTyped(null)
  useFormReset(dropText)
  return {
    typedText: current?.text,
    isLeft: Boolean(current?.isLeft),
    before,
    keepText: (text, meaning, isWrong = false) => setTyped({ text, meaning, isWrong, before }),
    leaveText: () => setTyped(current?.isWrong ? { ...current, isLeft: true } : null),
    dropText,
  }
}

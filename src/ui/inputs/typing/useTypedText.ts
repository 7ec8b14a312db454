import { useState } from 'react'

interface Typed<Value> {
  text: string
  /** What the text stands for. */
  meaning: Value
  /** The value after the text was typed: the caller may have made something else of it. */
  outcome?: { value: Value }
}

interface TypedText<Value> {
  /** Missing while the value speaks for itself. */
  typedText: string | undefined
  /** Keeps a text as it was typed, next to the value that it gave. */
  keepText: (text: string, meaning: Value) => void
  dropText: () => void
}

/**
 * For inputs whose text says the same in many ways ("1,50", or "1," on its way there): what someone types
 * stays as it is until the value changes in another way.
 */
export function useTypedText<Value>(value: Value): TypedText<Value> {
  const [typed, setTyped] = useState<Typed<Value> | null>(null)
  if (typed && !typed.outcome) setTyped({ ...typed, outcome: { value } })
  const isCurrent =
    typed && (!typed.outcome || [typed.outcome.value, typed.meaning].some((own) => Object.is(own, value)))
  return {
    typedText: isCurrent ? typed.text : undefined,
    keepText: (text, meaning) => setTyped({ text, meaning }),
    dropText: () => setTyped(null),
  }
}

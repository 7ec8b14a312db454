import { useEffect, useEffectEvent, useRef } from 'react'

/**
 * Chooses for the user where only one thing is possible. An earlier choice gives way when the possibilities
 * change, not when the form opens; it comes back once it is among the `returning` ones.
 */
export function useOnlyChoice<Choice>(
  only: Choice | undefined,
  current: Choice | null | undefined,
  choose: (choice: Choice) => void,
  returning: readonly Choice[] = [],
): void {
  const previous = useRef(only)
  const replaced = useRef<Choice | null>(null)
  const chosenHere = useRef<Choice>(undefined)
  const settle = useEffectEvent(() => {
    const before = previous.current
    previous.current = only
    if (only !== undefined) {
      if (only === current || (before === only && current)) return
      if (current !== chosenHere.current) replaced.current = current ?? null
      chosenHere.current = only
      choose(only)
    } else if (
      current === chosenHere.current &&
      replaced.current !== null &&
      returning.includes(replaced.current)
    ) {
      choose(replaced.current)
      replaced.current = null
      chosenHere.current = undefined
    }
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the possibilities change
  useEffect(() => settle(), [only])
}

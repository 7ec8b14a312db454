import { useEffect, useEffectEvent, useRef } from 'react'

/**
 * Chooses for the user where only one thing is possible. An earlier choice gives way when the possibilities
 * change, not when the form opens.
 */
export function useOnlyChoice<Choice>(
  only: Choice | undefined,
  current: Choice | null | undefined,
  choose: (choice: Choice) => void,
): void {
  const previous = useRef(only)
  const settle = useEffectEvent(() => {
    const hasChanged = previous.current !== only
    previous.current = only
    if (only !== undefined && only !== current && (hasChanged || !current)) choose(only)
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the possibilities change
  useEffect(() => settle(), [only])
}

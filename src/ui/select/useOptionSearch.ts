import { useEffect, useMemo, useState } from 'react'
import type { createFuzzySearch, OptionSearch } from './fuzzySearch'
import type { SelectOption } from './option'
import { findLiteralMatches } from './textSearch'

let loaded: typeof createFuzzySearch | undefined

/**
 * Searches the options by text. The fuzzy search loads with the first menu that opens. Until it is there, and
 * for a single letter, which tells it too little, the text has to be found as it is.
 */
export function useOptionSearch(options: readonly SelectOption[], isNeeded: boolean): OptionSearch {
  const [create, setCreate] = useState(() => loaded)
  useEffect(() => {
    if (!isNeeded || create) return
    let isGone = false
    import('./fuzzySearch').then(
      (module) => {
        loaded = module.createFuzzySearch
        if (!isGone) setCreate(() => loaded)
      },
      (error) => console.warn('The fuzzy search did not load', error),
    )
    return () => {
      isGone = true
    }
  }, [isNeeded, create])

  return useMemo(() => {
    const searchFuzzily = create?.(options)
    return (text) =>
      searchFuzzily && text.length > 1 ? searchFuzzily(text) : findLiteralMatches(options, text)
  }, [create, options])
}

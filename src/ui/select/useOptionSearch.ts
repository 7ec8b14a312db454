import { useEffect, useMemo, useState } from 'react'
import type { createFuzzySearch, OptionSearch } from './fuzzySearch'
import type { SelectOption } from './option'
import { findLiteralMatches } from './textSearch'

let loaded: typeof createFuzzySearch | undefined

/**
 * Searches the options by text. The fuzzy search loads with the first menu that opens. Until it is there, and
 * for a single letter, which tells it too little, the text has to be found as it is. What was found so stays
 * until someone types on: it would move away under the mouse.
 */
export function useOptionSearch(
  options: readonly SelectOption[],
  isNeeded: boolean,
  latestText?: { readonly current: string },
): Pick<OptionSearch, 'find'> & Partial<OptionSearch> {
  const [{ create, shownText }, setLoaded] = useState({ create: loaded, shownText: '' })
  useEffect(() => {
    if (!isNeeded || create) return
    let isGone = false
    import('./fuzzySearch')
      .then((module) => {
        loaded = module.createFuzzySearch
        if (!isGone) setLoaded({ create: loaded, shownText: latestText?.current ?? '' })
      })
      .catch((error) => console.warn('The fuzzy search did not load', error))
    return () => {
      isGone = true
    }
  }, [isNeeded, create, latestText])

  return useMemo(() => {
    const fuzzy = create?.(options)
    return {
      find: (text) => {
        if (!fuzzy || text.length < 2) return findLiteralMatches(options, text)
        const shown = text === shownText ? findLiteralMatches(options, text) : []
        return shown.length ? shown : fuzzy.find(text)
      },
      prepare: fuzzy?.prepare,
    }
  }, [create, shownText, options])
}

/** Too many options to search them between two letters. */
const manyOptions = 1000

/** How long typing rests before a search begins, in milliseconds. */
const rest = 50

/** The text whose matches are there: among thousands they are looked for in the pauses of typing. */
export function useSearchedText(
  text: string,
  optionCount: number,
  prepare: OptionSearch['prepare'] | undefined,
) {
  const [searched, setSearched] = useState(text)
  const isAtOnce = optionCount <= manyOptions || text.trim().length < 2 || !prepare
  useEffect(() => {
    if (isAtOnce) return setSearched(text)
    const pieces = prepare(text.trim())
    let timer = setTimeout(work, rest)
    function work() {
      if (pieces.next().done) setSearched(text)
      else timer = setTimeout(work)
    }
    return () => clearTimeout(timer)
  }, [text, isAtOnce, prepare])
  return isAtOnce ? text : searched
}

import Fuse from 'fuse.js'
import type { SelectOption } from './option'
import { listMetaTexts, readText } from './textSearch'

export type OptionSearch = (text: string) => SelectOption[]

const settings = {
  keys: [
    { name: 'label', getFn: (option: SelectOption) => readText(option.label) },
    { name: 'meta.label', getFn: listMetaTexts },
    { name: 'labelForSearch', getFn: (option: SelectOption) => option.labelForSearch ?? '' },
  ],
  threshold: 0.6,
  ignoreLocation: true,
  minMatchCharLength: 2,
  includeScore: true,
  includeMatches: true,
}

/** Finds options by a text that may be typed wrongly, best first, and tells where each matches. */
export function createFuzzySearch(options: readonly SelectOption[]): OptionSearch {
  let fuse: Fuse<SelectOption> | undefined
  return (text) => {
    // many selects are never searched
    fuse ??= new Fuse(options, settings)
    return fuse
      .search(text)
      .map(({ item, score, refIndex, matches = [] }) => ({ ...item, match: { score, refIndex, matches } }))
  }
}

import { sortBy } from 'es-toolkit/array'
import Fuse, { type FuseResult } from 'fuse.js'
import { simplifyText } from '@/core/text/simplifyText'
import type { SelectOption } from './option'
import { listMetaTexts, readText } from './textSearch'

export interface OptionSearch {
  /** The matching options, best first. */
  find: (text: string) => readonly SelectOption[]
  /** Does the work of `find` beforehand, piece by piece. */
  prepare: (text: string) => Iterator<void>
}

const settings = {
  threshold: 0.6,
  ignoreLocation: true,
  minMatchCharLength: 2,
  includeScore: true,
  includeMatches: true,
  shouldSort: false,
}

const pieceSize = 500

const listFields = (option: SelectOption) => [
  { key: 'label', text: readText(option.label) },
  ...listMetaTexts(option).map((text, refIndex) => ({ key: 'meta.label', refIndex, text })),
  { key: 'labelForSearch', text: option.labelForSearch ?? '' },
]

/** Finds options by a text that may be typed wrongly, and tells where each matches. */
export function createFuzzySearch(options: readonly SelectOption[]): OptionSearch {
  let index: { fields: ReturnType<typeof listFields>[]; pieces: Fuse<string>[] } | undefined
  let last: { text: string; matches: readonly SelectOption[] } | undefined

  /** Many selects are never searched. What thousands of options have in common is looked at once. */
  function buildIndex() {
    const fields = options.map(listFields)
    const texts = [...new Set(fields.flatMap((list) => list.map(({ text }) => text)))]
    const pieces = Array.from(
      { length: Math.ceil(texts.length / pieceSize) },
      (_, piece) => new Fuse(texts.slice(piece * pieceSize, (piece + 1) * pieceSize), settings),
    )
    return { fields, pieces }
  }

  function matchOption(
    option: SelectOption,
    refIndex: number,
    found: ReadonlyMap<string, FuseResult<string>>,
  ) {
    let score = 1
    const matches = index!.fields[refIndex]!.flatMap(({ text, ...field }) => {
      const result = found.get(text)
      if (!result) return []
      score *= result.score ?? 1
      return { ...field, indices: result.matches?.[0]?.indices ?? [] }
    })
    return matches.length ? { ...option, match: { score, refIndex, matches } } : []
  }

  function* prepare(text: string) {
    if (last?.text === text) return
    index ??= buildIndex()
    const found = new Map<string, FuseResult<string>>()
    for (const piece of index.pieces) {
      yield
      for (const result of piece.search(text)) found.set(result.item, result)
    }
    yield
    const matches = options.flatMap((option, refIndex) => matchOption(option, refIndex, found))
    // a name that is typed out, or a later word of it, goes before others that have the text among their facts
    const wanted = simplifyText(text)
    const rank = ({ label }: SelectOption) => {
      const name = simplifyText(readText(label))
      if (name.startsWith(wanted)) return 0
      return name.includes(` ${wanted}`) ? 1 : 2
    }
    last = { text, matches: sortBy(matches, [rank, (each) => each.match.score]) }
  }

  return {
    prepare,
    find(text) {
      for (const _ of prepare(text));
      return last?.matches ?? []
    },
  }
}

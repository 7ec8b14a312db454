import { sortBy } from 'es-toolkit/array'
import { memoize } from 'es-toolkit/function'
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

/** Of options that only resemble what is typed. */
const lastRank = 4

const listFields = (option: SelectOption) => [
  { key: 'label', text: readText(option.label) },
  ...listMetaTexts(option).map((text, refIndex) => ({ key: 'meta.label', refIndex, text })),
  { key: 'labelForSearch', text: option.labelForSearch ?? '' },
]

const listWords = (text: string): string[] => simplifyText(text).match(/[\p{L}\p{N}]+/gu) ?? []

/** The longest first: "Jansen, Jan" isn't just any "Jansen". */
const listTypedWords = (text: string) => listWords(text).toSorted((one, other) => other.length - one.length)

/** Whether each typed word begins another one of a name: "Dijk Naomi" and "N. Dijk" are "Naomi van Dijk". */
function holdsWords(words: readonly string[], typed: readonly string[]): boolean {
  const taken = new Set<number>()
  return typed.every((word) => {
    const place = words.findIndex((each, index) => each.startsWith(word) && !taken.has(index))
    taken.add(place)
    return place >= 0
  })
}

/** Finds options by a text that may be typed wrongly, and tells where each matches. */
export function createFuzzySearch(options: readonly SelectOption[]): OptionSearch {
  const readWords = memoize(listWords)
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

  function matchOption(refIndex: number, found: ReadonlyMap<string, FuseResult<string>>) {
    let score = 1
    const matches = index!.fields[refIndex]!.flatMap(({ text, ...field }) => {
      const result = found.get(text)
      if (!result) return []
      score *= result.score ?? 1
      return { ...field, indices: result.matches?.[0]?.indices ?? [] }
    })
    return { score, refIndex, matches }
  }

  /** A name that is typed out, or a later word of it, goes before others that have the text among their facts. */
  function createRank(text: string) {
    const wanted = simplifyText(text)
    const typed = listTypedWords(text)
    return ({ label }: SelectOption, refIndex: number) => {
      const name = simplifyText(readText(label))
      if (name.startsWith(wanted)) return 0
      if (name.includes(` ${wanted}`)) return 1
      if (typed.length < 2) return lastRank
      const words = index!.fields[refIndex]!.flatMap((field) => readWords(field.text))
      if (!holdsWords(words, typed)) return lastRank
      return holdsWords(readWords(readText(label)), typed) ? 2 : 3
    }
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
    const rankOption = createRank(text)
    const ranked = options.flatMap((option, refIndex) => {
      const match = matchOption(refIndex, found)
      const rank = rankOption(option, refIndex)
      return match.matches.length || rank < lastRank ? { option: { ...option, match }, rank } : []
    })
    const sorted = sortBy(ranked, ['rank', ({ option }) => option.match.score])
    last = { text, matches: sorted.map(({ option }) => option) }
  }

  return {
    prepare,
    find(text) {
      for (const _ of prepare(text));
      return last?.matches ?? []
    },
  }
}

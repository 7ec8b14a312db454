import { sortBy } from 'es-toolkit/array'
import { joinPhoneNumber } from '@/core/text/joinPhoneNumber'
import { simplifyText } from '@/core/text/simplifyText'

/** What is searched of a page or record. */
export interface Searchable {
  /** Found by "#" and the number. */
  id?: number
  label: string
  meta?: readonly { label?: string }[]
}

export interface SearchHit<Item> {
  item: Item
  /** From 0, which is a perfect match, to 1. */
  score: number
  /** The item's place in the list that was searched. */
  refIndex: number
}

/** No screen shows more. */
const mostHits = 50

const listWords = (text: string): string[] => text.split(/[^\p{L}\p{N}@.+-]+/u).filter(Boolean)

/** Rates how a typed word stands in a text; undefined when it doesn't. */
type MatchWord = (word: string, text: string) => number | undefined

const matchLiterally: MatchWord = (word, text) => {
  const place = text.indexOf(word)
  if (place < 0) return undefined
  if (text === word) return 0
  if (listWords(text).includes(word)) return place === 0 ? 0.05 : 0.1
  if (place === 0) return 0.2
  return text.includes(` ${word}`) ? 0.25 : 0.4
}

/** Whether a text begins with a word that has one letter too many, too few, wrong, or swapped with the next. */
function beginsNearly(text: string, word: string): boolean {
  let same = 0
  while (same < word.length && text[same] === word[same]) same++
  const [typed, meant] = [word.slice(same), text.slice(same)]
  return (
    meant.startsWith(typed.slice(1)) ||
    meant.slice(1).startsWith(typed) ||
    meant.slice(1).startsWith(typed.slice(1)) ||
    meant.startsWith(`${typed[1] ?? ''}${typed[0] ?? ''}${typed.slice(2)}`)
  )
}

const shortestWordWithTypo = 4

const matchRoughly: MatchWord = (word, text) =>
  matchLiterally(word, text) ??
  (word.length >= shortestWordWithTypo && listWords(text).some((each) => beginsNearly(each, word))
    ? 0.7
    : undefined)

/** How many of the typed words don't follow the one before them in any text, from 0 for none to 1 for all. */
function rateScatter(texts: readonly string[], words: readonly string[]): number {
  const pairs = words.slice(1).map((word, index) => ` ${words[index]} ${word}`)
  const scattered = pairs.filter((pair) => !texts.some((text) => ` ${text}`.includes(pair)))
  return scattered.length / Math.max(1, pairs.length)
}

/** The average over the typed words, each of which must be somewhere; the label counts more than the rest. */
function rateTexts(texts: readonly string[], words: readonly string[], matchWord: MatchWord) {
  const [label = '', ...others] = texts
  let sum = 0
  for (const word of words) {
    const scores = [matchWord(word, label), ...others.map((text) => matchWord(word, text))]
    const weighted = scores.flatMap((score, index) => {
      if (score === undefined) return []
      return index === 0 ? score : 0.2 + score * 0.8
    })
    if (!weighted.length) return undefined
    sum += Math.min(...weighted)
  }
  const average = sum / words.length
  return words.length > 1 ? (average + rateScatter(texts, words)) / 2 : average
}

/** Finds pages and records by some words of their texts, best first; slips of the pen are forgiven. */
export function searchAppData<Item extends Searchable>({
  searchables,
  searchQuery,
}: {
  searchables: readonly Item[]
  searchQuery: string
}): SearchHit<Item>[] {
  const typed = joinPhoneNumber(simplifyText(searchQuery))
  // "J. Bos" is a name
  const words = listWords(typed.replace(/\.+(?=\s|$)/g, ' '))
  if (!words.length) return []
  const id = /^\s*#(\d+)\s*$/.exec(searchQuery)?.[1]
  const texts = searchables.map(({ label, meta = [] }) =>
    [label, ...meta.map((entry) => entry.label ?? '')].map(simplifyText),
  )
  const findHits = (matchWord: MatchWord) =>
    searchables.flatMap((item, refIndex): SearchHit<Item>[] => {
      const isAskedFor = id !== undefined && item.id === Number(id)
      const score = isAskedFor ? 0 : rateTexts(texts[refIndex] ?? [], words, matchWord)
      return score === undefined ? [] : [{ item, score, refIndex }]
    })
  const literalHits = findHits(matchLiterally)
  return sortBy(literalHits.length ? literalHits : findHits(matchRoughly), ['score']).slice(0, mostHits)
}

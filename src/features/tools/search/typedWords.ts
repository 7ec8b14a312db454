import { simplifyText } from '@/core/text/simplifyText'
import { compact } from '@/core/util/lists'
import type { MatchRange } from '@/ui/select/option'

/** As the search reads it, each character in its own place. */
const simplify = (text: string): string =>
  text.replace(/[^ -~]/g, (character) => simplifyText(character).charAt(0) || character).toLowerCase()

/** Whether a text asks for the record of a number, as in "#123". */
export const asksForNumber = (text: string): boolean => /^\s*#\d+\s*$/.test(text)

export const listTypedWords = (text: string): string[] => text.split(/[\s#]+/).filter(Boolean)

/** Where a word stands, preferably at the start of another. */
function findWord(text: string, word: string): MatchRange | undefined {
  const inside = text.indexOf(word)
  if (inside < 0) return undefined
  const atStart = ` ${text}`.indexOf(` ${word}`)
  const first = atStart < 0 ? inside : atStart
  return [first, first + word.length - 1]
}

/** The stretches of a text that the typed words are found in. */
export function findTypedWords(text: string, words: readonly string[]): MatchRange[] {
  const plain = simplify(text)
  const found = compact(words.map((word) => findWord(plain, simplify(word))))
  const sorted = found.sort(
    ([first, last], [otherFirst, otherLast]) => first - otherFirst || otherLast - last,
  )
  const ranges: MatchRange[] = []
  for (const range of sorted) {
    if (range[0] > (ranges.at(-1)?.[1] ?? -1)) ranges.push(range)
  }
  return ranges
}

import { toLatinLetters } from '../latinLetters'

/** Of the fonts that every reader has; two letters that they can draw take the place of unused signs. */
export const pdfEncoding =
  '<< /Type /Encoding /BaseEncoding /WinAnsiEncoding /Differences [129 /Lslash 141 /lslash] >>'

/** The signs of that encoding from 128 on; the others are those of Latin-1. */
const signs = '€Ł‚ƒ„…†‡ˆ‰Š‹ŒłŽ  ‘’“”•–—˜™š›œ žŸ'

const encodeLetter = (letter: string): string => {
  const index = signs.indexOf(letter)
  if (index >= 0) return String.fromCharCode(128 + index)
  const spelling = toLatinLetters(letter)
  return /^[\0-\xff]*$/.test(spelling) ? spelling : '?'
}

/** A text as a PDF has it between brackets, a byte a letter; letters that the fonts lack go by Latin ones. */
export const writePdfText = (text: string): string =>
  text
    .normalize('NFC')
    .replace(/[^\0-\xff]/gu, encodeLetter)
    .replace(/[\\()]/g, '\\$&')

import { deburr } from 'es-toolkit'

/** Only such a text holds letters that others write differently; most don't. */
const hasOtherLetters = (text: string) => /[^ -~]/.test(text)

/**
 * For searching: lower case, and as someone without the letters types it, so that "Zoë" is found by "zoe" and
 * "Łukasz" by "lukasz". Phones write an apostrophe as ’, and put marks that nobody sees around a number that is copied.
 */
export const simplifyText = (text: string): string =>
  (hasOtherLetters(text)
    ? deburr(text.normalize('NFD').replace(/[\p{M}\p{Cf}]/gu, '')).replace(/[‘’]/g, "'")
    : text
  ).toLowerCase()

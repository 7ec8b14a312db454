/*
 * Holds the translations against the Dutch ones: the same files, the same paths, and in each text
 * the same placeholders and tags. French gets a check of its own for spaces at which a line might
 * break.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

const languages = ['nl', 'en', 'de', 'fr']

const readBundle = (language: string, file: string): unknown =>
  JSON.parse(readFileSync(new URL(`./${language}/${file}`, import.meta.url), 'utf8'))

/** Every text's path with its placeholders and numbered tags, which a translation must keep. */
function listTexts(node: unknown, path: string): string[] {
  if (typeof node === 'object' && node !== null) {
    return Object.entries(node).flatMap(([key, child]) => listTexts(child, path ? `${path}.${key}` : key))
  }
  // Sorted, since another language may need another word order: "Hoi {{name}}, <1>kijk</1>" gives
  // "</1> <1> {{name}}".
  const marks = String(node).match(/\{\{\w+\}\}|<\/?\d+>/g) ?? []
  return [`${path} ${node === '' ? '(empty)' : ''}${marks.sort().join(' ')}`]
}

test.each(readdirSync(new URL('./nl', import.meta.url)))('%s says the same in every language', (file) => {
  const dutch = listTexts(readBundle('nl', file), '').sort()
  for (const language of languages) {
    expect(listTexts(readBundle(language, file), '').sort(), language).toEqual(dutch)
  }
})

test('no line of French begins with the mark that ends the one before', () => {
  const texts = readdirSync(new URL('./fr', import.meta.url)).map((file) => readBundle('fr', file))
  // Looks for an ordinary space before a closing mark or after «, where a non-breaking one
  // belongs. The pattern takes in the text around it, so a failure shows which one it is.
  expect(JSON.stringify(texts).match(/[^"]* [:;?!»%](?!\w)[^"]*|[^"]*« [^"]*/g)).toBeNull()
})

test('every language has the same bundles', () => {
  const bundles = languages.map((language) => readdirSync(new URL(`./${language}`, import.meta.url)).sort())
  expect(new Set(bundles.map(String)).size).toBe(1)
})

// Adds texts to a bundle in every language at once:
//   node scripts/texts.mjs <bundle> <<< '{"a.key": {"nl": "…", "en": "…", "de": "…", "fr": "…"}}'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'

const bundle = process.argv[2]
/**
 * File descriptor 0 is standard input, read to its end before anything is written.
 */
const texts = JSON.parse(readFileSync(0, 'utf8'))

/**
 * Sorts the keys at every depth, so the order in which texts were added doesn't show in the file.
 */
const sorted = (tree) =>
  typeof tree === 'string'
    ? tree
    : Object.fromEntries(
        Object.keys(tree)
          .sort()
          .map((key) => [key, sorted(tree[key])]),
      )

/**
 * Walks the dotted path and makes the levels that are missing: "a.b.c" puts the text under "c" in
 * tree.a.b. An existing text is replaced, but a text never becomes a branch, nor a branch a text.
 */
function place(tree, path, text) {
  const keys = path.split('.')
  const last = keys.pop()
  for (const key of keys) {
    if (typeof tree[key] === 'string') throw new Error(`"${key}" of "${path}" is a text already`)
    tree[key] ??= {}
    tree = tree[key]
  }
  if (typeof tree[last] === 'object') throw new Error(`"${path}" holds further keys`)
  tree[last] = text
}

for (const locale of ['nl', 'en', 'de', 'fr']) {
  const file = `locales/${locale}/${bundle}.json`
  const tree = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {}
  for (const [path, text] of Object.entries(texts)) {
    if (typeof text[locale] !== 'string') throw new Error(`"${path}" has no text in ${locale}`)
    place(tree, path, text[locale])
  }
  mkdirSync(`locales/${locale}`, { recursive: true })
  writeFileSync(file, `${JSON.stringify(sorted(tree), null, 2)}\n`)
}

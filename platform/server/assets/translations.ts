/*
 * Serves the interface texts of a language, with one or more bundles per request. Each bundle is
 * read from its JSON file, after which the texts saved on the platform are laid over it by their
 * dotted paths.
 */
import { readFile } from 'node:fs/promises'
import { resolve } from 'node:path'
import type { TextTree } from '@/core/i18n/translator'
import { json } from '../http/answers'
import { notFound } from '../http/refusal'
import { type Route, rootRoute } from '../http/routing'
import type { Platform } from '../platform'

const folder = resolve(import.meta.dirname, '../../../locales')

/** Read anew each time, so that an edited text shows at the next load. */
async function readBundle(locale: string, bundle: string): Promise<TextTree> {
  try {
    return JSON.parse(await readFile(`${folder}/${locale}/${bundle}.json`, 'utf8'))
  } catch (error) {
    // A missing file counts as an empty bundle, so saved texts can still fill it. Other errors,
    // such as broken JSON, go on to the caller.
    if (error instanceof Error && 'code' in error && error.code === 'ENOENT') return {}
    throw error
  }
}

/**
 * Gives a new tree and leaves the old one untouched: placing "x" at a.b in { a: { c: "y" } } gives
 * { a: { c: "y", b: "x" } }. A text that stands where a branch is needed makes way for the branch.
 */
function placeText(tree: TextTree, [key = '', ...rest]: string[], text: string): TextTree {
  const inner = Object.hasOwn(tree, key) ? tree[key] : undefined
  const branch = typeof inner === 'object' ? inner : {}
  // The new pair comes last because fromEntries lets the later of two equal keys win.
  return Object.fromEntries([
    ...Object.entries(tree),
    [key, rest.length ? placeText(branch, rest, text) : text],
  ])
}

async function readTexts(platform: Platform, locale: string, bundle: string): Promise<TextTree> {
  const saved = platform.savedTexts.get(`${locale}/${bundle}`) ?? new Map<string, string>()
  return [...saved].reduce(
    (tree, [path, text]) => placeText(tree, path.split('.'), text),
    await readBundle(locale, bundle),
  )
}

export const translationRoutes: Route[] = [
  rootRoute('GET /locales/:locale([a-z]{2})/:bundles.json', async ({ parameters, platform }) => {
    const { bundles = '', locale = '' } = parameters
    const names = bundles.split('+')
    // The names become part of a file path, so one with a dot or slash is refused. "common+" is
    // refused too, as its second name is empty.
    if (!names.every((name) => /^[a-z0-9-]+$/.test(name))) throw notFound()
    const trees = names.map(async (name) => [name, await readTexts(platform, locale, name)])
    return json({ [locale]: Object.fromEntries(await Promise.all(trees)) })
  }),
]

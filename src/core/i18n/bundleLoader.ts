import { httpClient } from '../api/client'
import { appConfig } from '../api/config'
import { readStored, writeStored } from '../util/persistentValue'
import type { I18nBundles } from './bundles'
import { fillTexts } from './fillTexts'
import { sumKeys } from './sumKeys'
import type { Locale } from './translationValue'
import type { TextTree } from './translator'

const isTree = (value: unknown): value is TextTree => typeof value === 'object' && value !== null

/** A number for the keys of the texts that this build was made with, by their file. */
const ownKeys: Record<string, number> = JSON.parse(import.meta.env.VITE_TEXT_KEYS)

/** A platform may have other texts than those of this build: what it lacks comes from the build. */
async function completeTexts(
  name: string,
  locale: Locale,
  texts: unknown,
  lastTexts: TextTree = {},
): Promise<TextTree> {
  if (isTree(texts) && sumKeys(texts) === ownKeys[`${locale}/${name}.json`]) return texts
  try {
    const { completeBundle } = await import('./ownTexts')
    return await completeBundle(name, locale, texts)
  } catch (error) {
    console.warn('Failed to read the texts of the app itself', error)
    // a newer release has taken their file away, and may have dropped texts that this build still shows
    return fillTexts(texts, lastTexts)
  }
}

async function fetchBundles(
  names: readonly string[],
  locale: Locale,
  readLastTexts: (name: string) => TextTree | undefined,
  isToldBySender: boolean,
): Promise<[string, TextTree][]> {
  const { data } = await httpClient.send({
    url: `${appConfig.localesUrl}/${locale}/${names.join('+')}.json`,
    method: 'GET',
    headers: new Headers(),
    responseType: 'json',
    isToldBySender,
  })
  const bundles = isTree(data) ? data[locale] : undefined
  if (!isTree(bundles)) throw new Error(`The answer holds no texts in "${locale}"`)
  return Promise.all(
    names.map(async (name) => [name, await completeTexts(name, locale, bundles[name], readLastTexts(name))]),
  )
}

/**
 * Gives the function that loads bundles. It shows the texts of the last time at once and renews them in the
 * background; it resolves when all of the named bundles have texts.
 */
export function createBundleLoader(
  { store, bundleFamily }: I18nBundles,
  tenantId: number,
  locale: Locale,
): (names: readonly string[]) => Promise<void> {
  const cacheKey = (name: string) => `i18n-bundles-${tenantId}-${locale}:${name}`
  const asked = new Set<string>()
  /** Who has been told once is left alone while it is tried again. */
  let hasFailed = false

  const readTexts = (name: string) => store.get(bundleFamily(name)).nodes

  const showCached = (name: string) => {
    if (asked.has(name)) return
    asked.add(name)
    store.set(bundleFamily(name), { name, nodes: readStored(cacheKey(name), isTree), isFetching: true })
  }

  const refresh = async (names: readonly string[]) => {
    try {
      for (const [name, nodes] of await fetchBundles(names, locale, readTexts, hasFailed)) {
        // most starts bring the texts of the last time: nothing to save, and no screen to draw again
        if (JSON.stringify(readTexts(name)) === JSON.stringify(nodes)) continue
        writeStored(cacheKey(name), nodes)
        store.set(bundleFamily(name), (shown) => ({ ...shown, nodes }))
      }
      hasFailed = false
    } catch (error) {
      hasFailed = true
      throw error
    } finally {
      for (const name of names) store.set(bundleFamily(name), (shown) => ({ ...shown, isFetching: false }))
    }
  }

  return async (names) => {
    names.forEach(showCached)
    const hasTexts = names.every(readTexts)
    const refreshed = refresh(names)
    if (!hasTexts) return refreshed
    refreshed.catch((error) => console.warn('Failed to renew the translations', error))
  }
}

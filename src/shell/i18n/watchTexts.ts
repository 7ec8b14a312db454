import { toMerged } from 'es-toolkit'
import { atom } from 'jotai'
import { atomFamily } from 'jotai-family'
import { type I18nBundles, joinTranslators } from '@/core/i18n/bundles'
import type { MissingNode } from '@/core/i18n/context'
import { findNode, type TextTree, type Translator } from '@/core/i18n/translator'

export type MissingText = Pick<MissingNode, 'bundle' | 'path'>

/** Tells of each key that shows in square brackets for want of a text. */
const watchTranslator = (translator: Translator, onMissing: (path: string) => void): Translator =>
  new Proxy(translator, {
    apply(translate, _, parameters: Parameters<Translator>) {
      const [key] = parameters
      const text = translate(...parameters)
      const missing = [key, `${key}_plural`].find((path) => text === `[${path}]`)
      if (missing) onMissing(missing)
      return text
    },
  })

/** The same bundles, with a memory for the texts that screens have asked for in vain. */
export function watchTexts<Bundles extends I18nBundles>(bundles: Bundles) {
  const { store, bundleFamily, dataSelectorFamily } = bundles
  const asked = new Map<string, Set<string>>()

  const translatorFamily = atomFamily((reference: string) =>
    atom((get) => {
      const paths = asked.get(reference) ?? new Set()
      asked.set(reference, paths)
      return watchTranslator(get(bundles.translatorFamily(reference)), (path) => paths.add(path))
    }),
  )

  return {
    bundles: { ...bundles, translatorFamily, translatorsFamily: joinTranslators(translatorFamily) },

    /** Those that are still missing: a bundle may have come in since. */
    listMissing: (): MissingText[] =>
      [...asked].flatMap(([reference, paths]) => {
        const bundle = store.get(dataSelectorFamily(reference))
        const missing = [...paths].filter((path) => findNode(bundle.nodes, path) === undefined)
        return missing.map((path) => ({ bundle, path }))
      }),

    /** Shows a text on this device that the platform has just got. */
    fillIn({ bundle: { name, prefix }, path }: MissingText, text: string) {
      const keys = `${prefix ? `${prefix}.` : ''}${path}`.split('.')
      const tree = keys.reduceRight<string | TextTree>((node, key) => ({ [key]: node }), text)
      if (typeof tree === 'string') return
      store.set(bundleFamily(name), (bundle) => ({ ...bundle, nodes: toMerged(bundle.nodes ?? {}, tree) }))
    },
  }
}

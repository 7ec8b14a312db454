import { type Atom, atom, type createStore, type PrimitiveAtom } from 'jotai'
import { atomFamily } from 'jotai-family'
import { createTranslator, findNode, type TextTree, type Translator } from './translator'

type Store = ReturnType<typeof createStore>

const noTexts: TextTree = {}

/** A bundle of texts, or the part of it under a prefix. */
export interface I18nBundleState {
  name: string
  prefix?: string
  /** Missing until the first texts are there. */
  nodes?: TextTree
  isFetching: boolean
}

/** The translators that a screen works with. */
export interface Translators {
  /** Texts of the bundle asked for. */
  t: Translator
  /** Words that many screens share. */
  word: Translator
  /** Labels of fields, by attribute name. */
  attr: Translator
}

export interface I18nBundles {
  store: Store
  /** By bundle name. */
  bundleFamily: (name: string) => PrimitiveAtom<I18nBundleState>
  /** By bundle reference: a bundle name, or one followed by a dot and a key prefix. */
  dataSelectorFamily: (reference: string) => Atom<I18nBundleState>
  /** By bundle reference. A translator stays the same as long as its texts do. */
  translatorFamily: (reference: string) => Atom<Translator>
  translatorsFamily: (reference: string) => Atom<Translators>
}

/** For each bundle reference its translators, made of those of single bundles. */
export const joinTranslators = (
  translatorFamily: I18nBundles['translatorFamily'],
): I18nBundles['translatorsFamily'] =>
  atomFamily((reference: string) =>
    atom((get) => ({
      t: get(translatorFamily(reference)),
      word: get(translatorFamily('words')),
      attr: get(translatorFamily('attributes')),
    })),
  )

/** The bundles of one tenant in one language, without texts as yet. */
export function createBundles(store: Store, tenantName?: string): I18nBundles {
  const bundleFamily = atomFamily((name: string) =>
    atom<I18nBundleState>({ name, nodes: noTexts, isFetching: false }),
  )

  const dataSelectorFamily = atomFamily((reference: string) =>
    atom((get) => {
      const [, name = '', prefix] = /^([^.]*)(?:\.(.*))?$/.exec(reference) ?? []
      const bundle = get(bundleFamily(name))
      if (!prefix || !bundle.nodes) return bundle
      const nodes = findNode(bundle.nodes, prefix)
      return { ...bundle, prefix, nodes: typeof nodes === 'object' ? nodes : noTexts }
    }),
  )

  const textsFamily = atomFamily((reference: string) =>
    atom((get) => get(dataSelectorFamily(reference)).nodes),
  )

  const translatorFamily = atomFamily((reference: string) =>
    atom((get) => createTranslator(get(textsFamily(reference)), tenantName)),
  )

  return {
    store,
    bundleFamily,
    dataSelectorFamily,
    translatorFamily,
    translatorsFamily: joinTranslators(translatorFamily),
  }
}

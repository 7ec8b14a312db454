import { atom, getDefaultStore } from 'jotai'
import { createContext } from 'react'
import { createBundles, type I18nBundleState, type I18nBundles } from './bundles'

/** A text that a member of staff is about to set. */
export interface MissingNode {
  bundle: Pick<I18nBundleState, 'name' | 'prefix'>
  /** The key under the bundle's prefix. */
  path: string
  onSaved: (translation: string) => void
}

/** What `showSaveMissingNodeModal` asked for; the shell shows the window for it. */
export const missingNodeAtom = atom<MissingNode | null>(null)

export interface I18nContextValue extends I18nBundles {
  loadBundles: (names: readonly string[]) => Promise<void>
  showSaveMissingNodeModal: (missing: MissingNode | null) => void
}

/** Without a provider there are no texts. */
export const I18nContext = createContext<I18nContextValue>({
  ...createBundles(getDefaultStore()),
  loadBundles: () => Promise.reject(new Error('Translations need an I18nProvider')),
  showSaveMissingNodeModal: () => {},
})

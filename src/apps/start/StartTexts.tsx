import { useStore } from 'jotai'
import { type ReactNode, useState } from 'react'
import { form } from '@/../locales/nl/components.json'
import errors from '@/../locales/nl/errors.json'
import words from '@/../locales/nl/words.json'
import { createBundles } from '@/core/i18n/bundles'
import { I18nContext, type I18nContextValue } from '@/core/i18n/context'

const texts = { components: { form }, errors, words }

/** What the first screens need, in the language of the start: the agency's own texts come from the platform. */
export function StartTexts({ children }: { children: ReactNode }) {
  const store = useStore()
  const [value] = useState((): I18nContextValue => {
    const bundles = createBundles(store)
    for (const [name, nodes] of Object.entries(texts)) {
      store.set(bundles.bundleFamily(name), { name, nodes, isFetching: false })
    }
    return { ...bundles, loadBundles: async () => {}, showSaveMissingNodeModal: () => {} }
  })
  return <I18nContext value={value}>{children}</I18nContext>
}

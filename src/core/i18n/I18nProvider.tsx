/*
 * Supplies the translators and the loader for the current tenant and language, and draws nothing
 * of the app until a first set of texts is there. Another tenant or language makes new, empty
 * bundles; the effect loads these while `shown` still holds the former ones, and then puts them in
 * their place.
 */
import { useStore } from 'jotai'
import { type ReactNode, useEffect, useMemo, useState } from 'react'
import { useCoreScreens } from '../screens/context'
import { useTenant } from '../tenant/context'
import { createBundleLoader } from './bundleLoader'
import { createBundles } from './bundles'
import { I18nContext, type I18nContextValue, missingNodeAtom } from './context'
import { keepLoading } from './keepLoading'
import { useLocale } from './locale'

const defaultBundles = [
  'main',
  'validation',
  'words',
  'attributes',
  'errors',
  'enums',
  'filters',
  'components',
  'auth',
  'modules',
  'worker',
]

/** The bundles of the current tenant and language. `used` collects every name that is asked for. */
function useCurrentBundles(used: Set<string>): I18nContextValue {
  const { id, name } = useTenant().tenant
  const { locale } = useLocale()
  const store = useStore()
  return useMemo(() => {
    const bundles = createBundles(store, name)
    const load = createBundleLoader(bundles, id, locale)
    return {
      ...bundles,
      loadBundles: (names) => {
        // Noted before the load, so that a switch of language also brings in what gates asked for
        // later, not just the initial bundles.
        for (const bundle of names) used.add(bundle)
        return load(names)
      },
      showSaveMissingNodeModal: (missing) => store.set(missingNodeAtom, missing),
    }
  }, [store, id, name, locale, used])
}

export function I18nProvider({
  children,
  initialBundles = defaultBundles,
}: {
  children: ReactNode
  initialBundles?: readonly string[]
}) {
  const { LoadingScreen } = useCoreScreens()
  // One Set for the life of the provider: adding a name draws nothing again and restarts neither
  // the memo nor the effect that depend on it.
  const [used] = useState(() => new Set(initialBundles))
  const current = useCurrentBundles(used)
  // after a switch of language the old texts stay until the new ones are there
  const [shown, setShown] = useState<I18nContextValue>()

  useEffect(
    () =>
      keepLoading(
        () => current.loadBundles([...used]),
        () => setShown(current),
      ),
    [current, used],
  )

  if (!shown) return <LoadingScreen message="De vertalingen worden geladen..." />
  return <I18nContext value={shown}>{children}</I18nContext>
}

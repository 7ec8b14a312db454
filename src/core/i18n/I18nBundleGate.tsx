/*
 * Holds back a part of the screen until its own translation bundles have texts, from storage or
 * from an answer, with new tries after a failure.
 */
import { type ReactNode, useContext, useEffect, useState } from 'react'
import { useCoreScreens } from '../screens/context'
import { I18nContext } from './context'
import { keepLoading } from './keepLoading'

/** Shows its children once the bundles that they need are there. */
export function I18nBundleGate({ bundles, children }: { bundles: readonly string[]; children: ReactNode }) {
  const { loadBundles } = useContext(I18nContext)
  const { LoadingScreen } = useCoreScreens()
  const [isLoaded, setIsLoaded] = useState(false)
  // A new array with equal names gives the same text, so no second load starts.
  const names = bundles.join('+')

  useEffect(
    () =>
      keepLoading(
        () => loadBundles(names.split('+')),
        () => setIsLoaded(true),
      ),
    [names, loadBundles],
  )

  return isLoaded ? children : <LoadingScreen />
}

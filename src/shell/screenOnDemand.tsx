import { type ComponentType, useEffect, useState } from 'react'
import type { PageCode } from '@/core/routes/definition'
import { useCoreScreens } from '@/core/screens/context'

export interface ScreenOnDemand<Props> extends PageCode {
  Screen: ComponentType<Props>
}

/**
 * A part of the app whose code is fetched when first needed. React's own way would hold it back for a
 * third of a second each time, even when the code is there.
 */
export function createScreenOnDemand<Props extends object>(
  importScreen: () => Promise<ComponentType<Props>>,
): ScreenOnDemand<Props> {
  let Loaded: ComponentType<Props> | undefined
  const load = async () => {
    Loaded ??= await importScreen()
    return Loaded
  }

  // biome-ignore lint/correctness/noComponentHookFactories: made once, when its module loads
  function Screen(props: Props) {
    const { LoadingScreen } = useCoreScreens()
    const [Shown, setShown] = useState(() => Loaded)
    const [failure, setFailure] = useState<{ error: unknown }>()
    useEffect(() => {
      if (!Shown)
        load().then(
          (loaded) => setShown(() => loaded),
          (error) => setFailure({ error }),
        )
    }, [Shown])
    if (failure) throw failure.error
    return Shown ? <Shown {...props} /> : <LoadingScreen />
  }

  return { Screen, isLoaded: () => Loaded !== undefined, load }
}

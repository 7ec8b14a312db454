/*
 * Asks the platform for its API version when the app opens and compares it with the number that
 * the app was built for. The state leaves Loading once: to Compatible, which draws the children,
 * or to NeedsUpdate, which draws the update window in their place. Until then the children aren't
 * mounted, so nothing in them can send a request.
 */
import { type ReactNode, Suspense, useState } from 'react'
import { apiGet } from '@/core/api/request'
import { useFeedback } from '@/core/feedback/context'
import { useI18n } from '@/core/i18n/useI18n'
import { useCoreScreens } from '@/core/screens/context'
import { useOnOpen } from '@/core/util/useOnOpen'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'
import { apiVersion } from './apiVersion'
import { isToldByGuard } from './networkError'

const UpdateWindow = createPieceOnDemand(() => import('./UpdateWindow'))

type ApiCompatibilityState = 'Loading' | 'NeedsUpdate' | 'Compatible'

/** Holds the app back when the platform has moved on to an API that it doesn't know. */
export function ApiCompatibilityCheck({ children }: { children: ReactNode }) {
  const { LoadingScreen } = useCoreScreens()
  const feedback = useFeedback()
  const { t } = useI18n('main.api-compatibility-check')
  const [state, setState] = useState<ApiCompatibilityState>('Loading')
  // The app's own number only fills the place until the answer is in: the update window is drawn
  // after the real one has been set.
  const [serverVersion, setServerVersion] = useState(apiVersion)

  useOnOpen(async () => {
    try {
      const { raw } = await apiGet<number>('/version', { deserialize: false })
      setServerVersion(raw)
      // Only a higher number holds the app back: with 5 in the app, a 6 from the server asks for
      // an update, while 5 and 4 let it start.
      setState(raw > apiVersion ? 'NeedsUpdate' : 'Compatible')
    } catch (error) {
      // Awaited before the state changes, so the children stay away until showError has settled.
      // An error that the connection guard reports itself is passed over, or it would be told
      // twice.
      if (!isToldByGuard(error)) await feedback?.showError(new Error(t('failed'), { cause: error }))
      // the app may well work: it says so itself when it doesn't
      setState('Compatible')
    }
  })

  if (state === 'Compatible') return children
  return (
    <Suspense fallback={<LoadingScreen />}>
      {state === 'Loading' ? <LoadingScreen /> : <UpdateWindow serverVersion={serverVersion} />}
    </Suspense>
  )
}

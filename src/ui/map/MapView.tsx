import { lazy, Suspense } from 'react'
import { LoadingIndicator } from '../primitives/LoadingIndicator'
import type { MapViewProps } from './LoadedMap'

const LoadedMap = lazy(() => import('./LoadedMap'))

/** A map that fills its box; `MapMarker` elements go into it. */
export const MapView = (props: MapViewProps) => (
  <Suspense fallback={<LoadingIndicator />}>
    <LoadedMap {...props} />
  </Suspense>
)

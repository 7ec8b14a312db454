import { Suspense } from 'react'
import { createPieceOnDemand } from '../errors/pieceOnDemand'
import { LoadingIndicator } from '../primitives/LoadingIndicator'
import type { MapViewProps } from './LoadedMap'

const LoadedMap = createPieceOnDemand(() => import('./LoadedMap'))

/** A map that fills its box; `MapMarker` elements go into it. */
export const MapView = (props: MapViewProps) => (
  <Suspense fallback={<LoadingIndicator />}>
    <LoadedMap {...props} />
  </Suspense>
)

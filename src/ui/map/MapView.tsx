import { Suspense } from 'react'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { createPieceOnDemand } from '../errors/pieceOnDemand'
import type { MapViewProps } from './LoadedMap'

const LoadedMap = createPieceOnDemand(() => import('./LoadedMap'))

/** A map that fills its box; `MapMarker` elements go into it. */
export const MapView = (props: MapViewProps) => (
  <Suspense fallback={<LoadingIndicator />}>
    <LoadedMap {...props} />
  </Suspense>
)

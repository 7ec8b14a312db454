/*
 * Defers loading the sections until they are first rendered, with an indicator meanwhile. The
 * error boundary stands outside `Suspense`, so it covers loading as well as rendering. The props
 * come in by a type import, which loads nothing at run time.
 */
import { Suspense } from 'react'
import { PageErrorBoundary } from '@/shell/routes/PageErrorBoundary'
import { createPieceOnDemand } from '@/ui/errors/pieceOnDemand'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import type { ShiftInspectorSectionsProps } from './LoadedShiftInspectorSections'

const LoadedShiftInspectorSections = createPieceOnDemand(() => import('./LoadedShiftInspectorSections'))

/** One shift from all sides, as far as it concerns the user. */
export const ShiftInspectorSections = (props: ShiftInspectorSectionsProps) => (
  <PageErrorBoundary>
    <Suspense fallback={<LoadingIndicator padding={3} />}>
      <LoadedShiftInspectorSections {...props} />
    </Suspense>
  </PageErrorBoundary>
)

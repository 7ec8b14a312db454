import { useMemo } from 'react'
import { useSyncResource } from '@/core/store/readers'

/** The kinds of placement that staff may make by hand; without any there are no placements to make. */
export function useManualPlacementTypes() {
  const placementTypes = useSyncResource('placementTypes')
  return useMemo(() => {
    const manualPlacementTypes = placementTypes.filter(({ allow_manual_placement }) => allow_manual_placement)
    return { manualPlacementTypes, manualPlacementsEnabled: manualPlacementTypes.length > 0 }
  }, [placementTypes])
}

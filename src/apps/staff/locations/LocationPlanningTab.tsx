/*
 * Shows the planning board for a single location by wrapping it in the provider that takes a list
 * of locations.
 */
import { useMemo } from 'react'
import type { Location } from '@/domain/records/people'
import { PlanningBoard } from '@/features/planning/board/PlanningBoard'
import { PlanningProvider } from '@/features/planning/board/PlanningProvider'
import { MobileUnfriendlyGate } from '@/shell/dataviews/timetable/MobileUnfriendlyGate'

/** The planning of all shifts of a location. */
export function LocationPlanningTab({ location }: { location: Location }) {
  // Keeps the same array until `location` changes; an inline `[location]` would be a new array on
  // every render.
  const locations = useMemo(() => [location], [location])
  return (
    <PlanningProvider locations={locations}>
      <MobileUnfriendlyGate>
        <PlanningBoard />
      </MobileUnfriendlyGate>
    </PlanningProvider>
  )
}

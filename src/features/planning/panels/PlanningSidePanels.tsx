/*
 * Puts the panels in a fixed order and leaves out those that don't suit the planning at hand. With
 * a planning pool there is no panel for choosing workers, and without created shifts there is none
 * for alerts. The panels for roles and locations decide for themselves whether to appear.
 */
import { usePlanning } from '../board/planningContext'
import { PlanningCommunicationPanel } from './PlanningCommunicationPanel'
import { PlanningCursorPanel } from './PlanningCursorPanel'
import { PlanningLocationsPanel } from './PlanningLocationsPanel'
import { PlanningRolesPanel } from './PlanningRolesPanel'
import { PlanningViewPanel } from './PlanningViewPanel'
import { PlanningWorkersPanel } from './PlanningWorkersPanel'

/** The column beside the board. */
export function PlanningSidePanels() {
  const { planningPool, shiftsAreNotCreatedYet } = usePlanning()
  return (
    <>
      <PlanningCursorPanel />
      {!planningPool && <PlanningWorkersPanel />}
      <PlanningRolesPanel />
      <PlanningLocationsPanel />
      <PlanningViewPanel />
      {!shiftsAreNotCreatedYet && <PlanningCommunicationPanel />}
    </>
  )
}

/*
 * Lists the actions that can be scheduled, each with the parameters that staff fill in.
 */
import type { SchedulableAction } from '@/domain/records/messages'

/**
 * Builds a required number parameter from 1 to 60; a default has to fall in that range, as 2 and
 * 30 do.
 */
const days = (label: string, defaultValue: number) => ({
  ...{ type: 'number' as const, name: 'days', label: { nl: label }, isRequired: true },
  ...{ minValue: 1, maxValue: 60, defaultValue },
})

/** What staff may let the platform do by itself. */
export const schedulableActions: readonly SchedulableAction[] = [
  { name: 'App\\Actions\\Declarations\\AutoApproveDeclarations', parameter_schema: [] },
  {
    name: 'App\\Actions\\Declarations\\RemindWorkersToDeclare',
    parameter_schema: [days('Dagen na de dienst', 2)],
  },
  {
    name: 'App\\Actions\\Documents\\WarnForExpiringDocuments',
    parameter_schema: [days('Dagen voor het verlopen', 30)],
  },
]

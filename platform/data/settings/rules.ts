/*
 * Stores the rules by which demo shifts are handled: flow configurations, margin formulas and
 * placement types. addRules runs the three steps and returns the records grouped by kind. The
 * flows come first, since the margin formula for events filters on the id of the events flow.
 * Roles, cost components and contract types must already be stored, because the rules refer to
 * them by id.
 */
import type { MarginFormula } from '@/domain/records/rates'
import type { FlowConfiguration } from '@/domain/records/settings'
import type { PlacementType } from '@/domain/records/shifts'
import type { Demo } from '../demo'
import type { DemoCosts } from '../finance/costs'
import type { DemoContractTypes } from './contractTypes'
import { type DemoRole, forRoles } from './roles'

/**
 * Holds whole records and not just ids, as later steps read more than the id: createBookings
 * copies the default settings of a placement type into each placement.
 */
export interface DemoRules {
  flows: { care: FlowConfiguration; events: FlowConfiguration; others: FlowConfiguration }
  margins: { events: MarginFormula; salaried: MarginFormula; selfEmployed: MarginFormula }
  placementTypes: { salaried: PlacementType; selfEmployed: PlacementType }
}

/**
 * Care and events each cover the roles of their own industry, and the third flow has no
 * conditions. If no role belongs to care, its filter is stored with an empty list of role ids.
 */
function addFlows({ database }: Demo, roles: readonly DemoRole[]): DemoRules['flows'] {
  // Spread first in each settings object, so that a flow can replace a value after it: events sets
  // workerCanSeeClientDetails to 'OnlyWhenConnected' and others sets newWorkerShiftAccess to
  // 'Full'. Moving the spread to the end would undo both. The as const marks keep the literal
  // types that the settings ask for.
  const shared = {
    allowedShiftAudiences: ['Everyone' as const, 'Pool' as const],
    workerCanSeeClientDetails: 'Always' as const,
    newWorkerShiftAccess: 'ReadOnly' as const,
  }
  return {
    care: database.insert('flowConfigurations', {
      title: 'Zorg: de klant keurt uren goed',
      filter: forRoles(roles.filter(({ industry }) => industry === 'care')),
      is_system_configuration: false,
      sort_order: 1,
      settings: {
        ...shared,
        allowedShiftFlowPresets: ['Default', 'ClientCanBook', 'Planner'],
        allowedOnCallShiftTypes: ['SleepAtLocation', 'StandByAtLocation', 'StandByAtHome'],
        momentOfRateCalculation: 'Booking',
        declarationApprovalRequiredWhen: 'Always',
        declarationApprovalRequiredFrom: 'Client',
        autoApproveDeclarationsAfterXDays: 14,
      },
    }),
    events: database.insert('flowConfigurations', {
      title: 'Evenementen: vaste tarieven',
      filter: forRoles(roles.filter(({ industry }) => industry === 'events')),
      is_system_configuration: false,
      sort_order: 2,
      settings: {
        ...shared,
        allowedShiftFlowPresets: ['WorkerCanBook', 'Default'],
        momentOfRateCalculation: 'ShiftCreation',
        allowedLaborRelations: ['Salaried', 'SelfEmployed'],
        declarationApprovalRequiredWhen: 'WhenModified',
        declarationApprovalRequiredFrom: 'Staff',
        workerCanSeeClientDetails: 'OnlyWhenConnected',
      },
    }),
    others: database.insert('flowConfigurations', {
      title: 'Standaard',
      filter: { q: [] },
      is_system_configuration: true,
      sort_order: 3,
      settings: {
        ...shared,
        allowedShiftFlowPresets: ['Default', 'WorkerCanBook', 'ClientCanBook', 'Planner'],
        momentOfRateCalculation: 'Booking',
        declarationApprovalRequiredWhen: 'Always',
        declarationApprovalRequiredFrom: 'Client',
        newWorkerShiftAccess: 'Full',
      },
    }),
  }
}

/** What clients pay on top of the wage of an employee. */
const employerMargin = { costsPercentage: 28, mediationPercentage: 12, administration: 0.35 }

/**
 * The events formula is tied to a flow and leaves the labor relation null, while the other two
 * name a labor relation and have an empty shift filter.
 */
function addMargins(
  { database }: Demo,
  { components, travel, parking }: DemoCosts,
  flows: DemoRules['flows'],
): DemoRules['margins'] {
  // Common base of the three formulas. The salaried one replaces the null client_rate_components
  // with its own list, and the self-employed one makes the mediation visible. These spreads are
  // shallow, so the formulas are built with the same declaration_settings object, and a change to
  // the expenses here reaches all three.
  const configuration = {
    mediation_is_visible_for_clients: false,
    display_client_rate_including_vat: false,
    client_rate_components: null,
    declaration_settings: {
      declarable_expenses: [
        { cost_component_id: travel.id, settings: {} },
        { cost_component_id: parking.id, settings: { max_value: 25 } },
      ],
    },
  }
  // Only the salaried formula starts from the worker's rate, and it lists the components that lead
  // from there to the client's rate. Base and surcharge come without a value of their own; the two
  // percentages and the amount take theirs from employerMargin.
  return {
    events: database.insert('marginFormulas', {
      title: 'Evenementen',
      labor_relation: null,
      source_rate: 'ClientRate',
      shift_filter: {
        q: [{ key: 'flow_configuration_id', type: 'ModelId', operator: 'IN', values: [flows.events.id] }],
      },
      configuration,
      sort_order: 1,
    }),
    salaried: database.insert('marginFormulas', {
      title: 'Loondienst',
      labor_relation: 'Salaried',
      source_rate: 'WorkerRate',
      shift_filter: { q: [] },
      configuration: {
        ...configuration,
        client_rate_components: [
          { cost_component_id: components.SalaryBase.id },
          { cost_component_id: components.SalarySurcharge.id },
          { cost_component_id: components.CostsPercentage.id, value: employerMargin.costsPercentage },
          { cost_component_id: components.MediationPercentage.id, value: employerMargin.mediationPercentage },
          { cost_component_id: components.CostsAmount.id, value: employerMargin.administration },
        ],
      },
      sort_order: 2,
    }),
    selfEmployed: database.insert('marginFormulas', {
      title: 'Zzp',
      labor_relation: 'SelfEmployed',
      source_rate: 'ClientRate',
      shift_filter: { q: [] },
      configuration: { ...configuration, mediation_is_visible_for_clients: true },
      sort_order: 3,
    }),
  }
}

function addPlacementTypes(
  { database }: Demo,
  contractTypes: DemoContractTypes,
): DemoRules['placementTypes'] {
  // Both types start with the same limits, which also end up in the placements made from them: 40
  // hours a week, 12 hours a shift and 30 days of extension.
  const shared = {
    shift_filter: { q: [] },
    allow_automatic_placement: true,
    allow_manual_placement: true,
    default_placement_settings: {
      max_hours_per_week: 40,
      max_hours_per_shift: 12,
      auto_extend_with_x_days: 30,
    },
  }
  // Builds a condition whose key contains the id of the contract type: id 7 gives
  // 'contractType:7'. The contract type must therefore be stored before this runs.
  const requires = (contractType: { id: number }) => ({
    logic: 'And' as const,
    q: [{ key: `contractType:${contractType.id}`, type: 'Contract' as const }],
  })
  return {
    salaried: database.insert('placementTypes', {
      ...shared,
      title: 'Uitzenden in loondienst',
      labor_relation: 'Salaried',
      required_contracts: requires(contractTypes.employment),
      sort_order: 1,
    }),
    selfEmployed: database.insert('placementTypes', {
      ...shared,
      title: 'Opdracht voor zzp',
      labor_relation: 'SelfEmployed',
      required_contracts: requires(contractTypes.assignment),
      sort_order: 2,
    }),
  }
}

export function addRules(
  demo: Demo,
  setup: { roles: readonly DemoRole[]; costs: DemoCosts; contractTypes: DemoContractTypes },
): DemoRules {
  // Kept in a variable because the flows are used twice: by addMargins for its filter and in the
  // result.
  const flows = addFlows(demo, setup.roles)
  return {
    flows,
    margins: addMargins(demo, setup.costs, flows),
    placementTypes: addPlacementTypes(demo, setup.contractTypes),
  }
}

import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import type { VatRate } from '@/domain/records/enumKeys'
import type { CostComponent, Rate, RateAgreement } from '@/domain/records/rates'
import type { Money } from '@/domain/records/values'

/** The store's collections that prices are made from. */
export const workerRateResourceNames = [
  'costComponents',
  'payoutMethods',
  'salaryHouses',
  'shiftTypes',
  'shiftTypeSets',
  'workerRateAgreements',
] as const

export const clientRateResourceNames = [
  'clientRateAgreements',
  'costComponents',
  'marginFormulas',
  'salaryHouses',
  'shiftTypes',
  'shiftTypeSets',
] as const

export type ResourceLists<Name extends SyncedResourceName> = {
  readonly [Each in Name]: readonly SyncedRecords[Each][]
}

export type WorkerRateResources = ResourceLists<(typeof workerRateResourceNames)[number]>
export type ClientRateResources = ResourceLists<(typeof clientRateResourceNames)[number]>
/** What a worker was placed with: a placement can have rates of its own. */
export type PlacementResources = ResourceLists<'placements' | 'placementTypes'>
export type RateResources = WorkerRateResources & ClientRateResources

/** One line of an hourly rate. */
export interface RateComponent {
  component: CostComponent
  rate: Rate
  vatRate: VatRate
  /** The surcharge that the line is for. */
  description?: string
}

export type OnCallUse = 'called' | 'notCalled'

export interface SurchargeAmounts {
  /** Names the additional rate that takes the place of the base rate. */
  additionalRateKey?: string | null
  amount?: Money | null
  /** Of the rate; absent counts as 100. */
  percentage?: number | null
}

/** A surcharge with the values that count in its period. */
export interface AppliedSurcharge extends SurchargeAmounts {
  key: string
  title: string
  onCall?: Record<OnCallUse, SurchargeAmounts> & { used: OnCallUse }
}

export interface SurchargePeriod {
  from: Date
  until: Date
  surcharges: AppliedSurcharge[]
}

/** The hourly rates for being called and for only standing by. */
export interface OnCallRates extends Record<OnCallUse, Rate> {
  used: OnCallUse
  componentsCalled: RateComponent[]
  componentsNotCalled: RateComponent[]
}

/** A part of a shift with one hourly rate. */
export interface EffectiveRate {
  from: Date
  until: Date
  rate: Rate
  components: RateComponent[]
  surcharges?: AppliedSurcharge[]
  onCall?: OnCallRates
  hoursBreaktime?: number
}

type RateSource = 'Placement' | 'WorkerRateAgreement' | 'ClientRateAgreement' | 'SalaryHouse'

/** The agreement that a rate was read from, and where that was found. */
export type ChosenRateAgreement = RateAgreement & { source: RateSource }

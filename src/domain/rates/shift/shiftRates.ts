import type { LaborRelation, VatRate } from '@/domain/records/enumKeys'
import type { PayoutMethod } from '@/domain/records/paymentMethods'
import type { Worker } from '@/domain/records/people'
import type { MarginFormula } from '@/domain/records/rates'
import type { Placement, Shift } from '@/domain/records/shifts'
import type { RecordId } from '@/domain/records/values'
import { type ClientRate, calculateClientRate } from '../client/clientRate'
import type { RateResources } from '../types'
import { withParties } from '../worker/agreements'
import { calculateWorkerRate, type WorkerRate } from '../worker/workerRate'

/** The price of one shift for one worker. */
export interface ShiftRates {
  marginFormula: MarginFormula
  payoutMethod: PayoutMethod
  laborRelation: LaborRelation
  workerRate: WorkerRate
  clientRate: ClientRate
  shiftId: RecordId
  workerId: RecordId
}

export interface ShiftRatesInput {
  defaultWorkerVatRate: VatRate
  resources: RateResources
  /** With its client and flow configuration. */
  shift: Shift
  worker: Worker
  /** Then the rates on the shift count. */
  shiftIsAlreadyBooked?: boolean
  /** That the shift belongs to. */
  placement?: Pick<Placement, 'settings'> | null
}

/** What the worker earns and the client pays; throws the coded errors of both calculations. */
export function calculateShiftRates({ defaultWorkerVatRate, ...input }: ShiftRatesInput): ShiftRates {
  const { worker } = input
  const shift = withParties(input.shift, { worker })
  const workerRate = calculateWorkerRate({ ...input, shift, defaultVatRate: defaultWorkerVatRate })
  const clientRate = calculateClientRate({ ...input, shift, workerRate, client: shift.client })
  return {
    marginFormula: clientRate.marginFormula,
    payoutMethod: workerRate.payoutMethod,
    laborRelation: workerRate.payoutMethod.labor_relation,
    workerRate,
    clientRate,
    shiftId: shift.id,
    workerId: worker.id,
  }
}

import { getShiftContractStates } from '@/domain/contracts/states'
import { getPlanningWorkers } from '@/domain/planning/candidates'
import { calculatePlanningRatesForWorker, calculateWorkerRates } from '@/domain/rates/shift/rateCalls'
import { searchAppData } from './searchAppData'

/** What the background worker can be asked to do. Nothing here may need a screen. */
export const workerFunctions = {
  getPlanningWorkers,
  searchAppData,
  calculateWorkerRates,
  calculatePlanningRatesForWorker,
  getShiftContractStates,
}

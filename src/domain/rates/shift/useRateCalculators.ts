/*
 * Binds the rate calculations to the store, so that callers pass only the shift and what goes with
 * it. Each hook reads its resources while rendering and returns a memoised function that
 * calculates when called and lets errors through to the caller. The worker's rate comes first, as
 * the client's calculation takes it as input.
 */
import { useCallback } from 'react'
import { useSyncResource, useSyncResources } from '@/core/store/readers'
import { useDefaultWorkerHoursVatRate } from '@/domain/store/tenantSettings'
import type { ClientRateInput } from '../client/baseRate'
import { type ClientRate, calculateClientRate } from '../client/clientRate'
import { clientRateResourceNames, workerRateResourceNames } from '../types'
import { findById } from '../worker/agreements'
import { calculateWorkerRate, type WorkerRate, type WorkerRateInput } from '../worker/workerRate'
import { calculateShiftRates, type ShiftRates, type ShiftRatesInput } from './shiftRates'

/** Gives a function that says what a worker earns for a shift; it is renewed with the rates of the store. */
export function useWorkerRateCalculator(): (
  input: Omit<WorkerRateInput, 'resources' | 'defaultVatRate'>,
) => WorkerRate {
  const resources = useSyncResources(...workerRateResourceNames)
  const defaultVatRate = useDefaultWorkerHoursVatRate()
  // The identity changes only with the resources or the default VAT rate, so callers can list it
  // as a dependency, as useFreshRates does.
  return useCallback(
    (input) => calculateWorkerRate({ ...input, resources, defaultVatRate }),
    [resources, defaultVatRate],
  )
}

/** Gives a function that says what the client pays for a shift. */
export function useClientRateCalculator(): (
  input: Omit<ClientRateInput, 'resources' | 'client'>,
) => ClientRate {
  const resources = useSyncResources(...clientRateResourceNames)
  const clients = useSyncResource('clients')
  return useCallback(
    (input) => {
      // Found by id, so the shift needn't carry its client.
      const client = findById(clients, input.shift.client_id)
      if (!client) throw new Error(`Client #${input.shift.client_id} not found`)
      return calculateClientRate({ ...input, resources, client })
    },
    [resources, clients],
  )
}

/** Gives a function that says both. */
export function useShiftRatesCalculator(): (
  input: Omit<ShiftRatesInput, 'resources' | 'defaultWorkerVatRate'>,
) => ShiftRates {
  const resources = useSyncResources(...workerRateResourceNames, ...clientRateResourceNames)
  const defaultWorkerVatRate = useDefaultWorkerHoursVatRate()
  // Unlike the client calculator above, this looks up no client: calculateShiftRates takes
  // shift.client, which the caller must have joined.
  return useCallback(
    (input) => calculateShiftRates({ ...input, resources, defaultWorkerVatRate }),
    [resources, defaultWorkerVatRate],
  )
}

/*
 * Binds the preparation of bookings to the store of the React tree. Each call takes one reading of
 * the records and hands it to prepareBookings as plain lists, so the work itself needs no React
 * and no store.
 */
import { useStore } from 'jotai'
import { useCallback } from 'react'
import type { BookingSelectionEntry } from '@/core/routes/bookingSelection'
import { useSyncContext } from '@/core/store/context'
import type { SyncedRecords, SyncedResourceName } from '@/core/store/record'
import type { SyncResource } from '@/core/store/resource'
import { useDefaultWorkerHoursVatRate } from '@/domain/store/tenantSettings'
import type { PrepareBookingsResult } from '../createBookings'
import { prepareBookings } from './prepareBookings'

/**
 * Gives the function that prepares a selection from the records of the nearest store. It reads them when it is
 * called, and of the shifts and workers only the chosen ones: to enrich them all would hold up the page.
 */
export function usePrepareBookings(): (
  selection: readonly BookingSelectionEntry[],
) => Promise<PrepareBookingsResult> {
  const store = useStore()
  // May be undefined while rendering. That is no error yet: only calling the returned function
  // needs the resources.
  const resources = useSyncContext()?.resources
  const defaultWorkerVatRate = useDefaultWorkerHoursVatRate()
  // The function keeps its identity until the store, the resources or the default VAT rate change,
  // so it can serve as a dependency of other hooks.
  return useCallback(
    async (selection) => {
      // Throws inside the async callback, so a resource that isn't there rejects the promise of
      // the call instead of breaking the render.
      function find<Name extends SyncedResourceName>(name: Name): SyncResource<SyncedRecords[Name]>['state'] {
        const resource = resources?.[name]
        if (!resource) throw new Error(`The ${name} resource is not loaded!`)
        return resource.state
      }
      const readAll = <Name extends SyncedResourceName>(name: Name) => store.get(find(name).enriched)
      // All reads happen before the first await, so the pauses between cards can't mix older and
      // newer records. store.get doesn't subscribe, so later changes to the records don't render
      // the component again.
      return prepareBookings(selection, {
        defaultWorkerVatRate,
        resources: {
          clientContacts: store.get(find('clientContacts').all),
          clientRateAgreements: readAll('clientRateAgreements'),
          costComponents: readAll('costComponents'),
          marginFormulas: readAll('marginFormulas'),
          payoutMethods: readAll('payoutMethods'),
          placementTypes: store.get(find('placementTypes').all),
          placements: store.get(find('placements').all),
          salaryHouses: readAll('salaryHouses'),
          shifts: store.get(find('shifts').models(selection.flatMap(({ shiftIds }) => shiftIds))),
          shiftTypeSets: readAll('shiftTypeSets'),
          shiftTypes: readAll('shiftTypes'),
          workerRateAgreements: readAll('workerRateAgreements'),
          workers: store.get(find('workers').models(selection.map(({ workerId }) => workerId))),
        },
      })
    },
    [store, resources, defaultWorkerVatRate],
  )
}

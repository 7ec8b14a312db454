import { useCallback, useMemo } from 'react'
import { distanceInKilometers, geoLocationToPoint } from '@/core/geo/distance'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { compact } from '@/core/util/lists'
import { addFact, distinguish } from '@/domain/labels/namesakes'
import type { Location, Worker } from '@/domain/records/people'

/**
 * Gives a worker's name; of namesakes a client also sees the number that they have on other pages, and how far from the
 * location they live, but not where.
 */
export function useNameOfCandidate(location: Pick<Location, 'geo_location'> | null | undefined) {
  const { word } = useI18n()
  const workers = useSyncResource('workers')
  const place = location?.geo_location
  const distinctions = useMemo(() => {
    const describeDistance = ({ geo_location: home }: Worker) => {
      if (!place || !home) return undefined
      const distance = distanceInKilometers(geoLocationToPoint(place), geoLocationToPoint(home))
      return word('x-km', { count: Math.round(distance) })
    }
    return distinguish(
      workers.map((worker) => ({
        id: worker.id,
        name: worker.user && getWorkerName(worker),
        listFacts: () => [compact([`#${worker.id}`, describeDistance(worker)]).join(', ')],
      })),
    )
  }, [workers, place, word])
  return useCallback(
    (worker: Pick<Worker, 'id' | 'user'>) => addFact(getWorkerName(worker), distinctions.get(worker.id)),
    [distinctions],
  )
}

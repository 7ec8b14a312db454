/*
 * Makes a function that turns an agreement into searchable texts. The ids in the agreement are
 * looked up in maps of the synced records, and the names found are joined with the formatted fixed
 * rate into one flat list.
 */
import { useMemo } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { translateValue } from '@/core/i18n/translationValue'
import { useSyncResources } from '@/core/store/readers'
import type { PlatformRecord } from '@/core/store/record'
import { getWorkerName } from '@/core/titles/personName'
import { compact, toArray } from '@/core/util/lists'
import { getLocationName } from '@/domain/labels/locationName'
import type { RecordId } from '@/domain/records/values'
import { formatCurrency } from '@/ui/money'
import type { RateAgreementRecord } from './useRateAgreements'

/** Gives the function that finds records by their ids. */
function createSelect<Model extends PlatformRecord>(records: readonly Model[]) {
  // The map is built once per set of records, so that each agreement needs only lookups by id and
  // no scan.
  const byId = new Map(records.map((record) => [record.id, record]))
  // Takes one id, several or none. Ids without a record are dropped, and the results keep the
  // order of the ids.
  return (ids: RecordId | readonly RecordId[] | null | undefined): Model[] =>
    toArray(ids ?? []).flatMap((id) => byId.get(id) ?? [])
}

/** Gives the texts by which a search finds an agreement: its rate, and whom and what it is for. */
export function useRateAgreementSearchTexts(): (agreement: RateAgreementRecord) => string[] {
  const records = useSyncResources('workers', 'clients', 'locations', 'roles')
  const { locale } = useLocale()
  return useMemo(() => {
    const selectWorkers = createSelect(records.workers)
    const selectClients = createSelect(records.clients)
    const selectLocations = createSelect(records.locations)
    const selectRoles = createSelect(records.roles)
    return (agreement) => {
      const { rate } = agreement
      // A client agreement names its client itself and its workers in the rate; a worker agreement
      // does the reverse.
      const [workerIds, clientIds] =
        'client_id' in agreement
          ? [rate.worker_ids, agreement.client_id]
          : [agreement.worker_id, rate.client_ids]
      // The type check keeps a fixed rate of 0 searchable, which a plain truth test would drop.
      return compact([
        typeof rate.fixed_rate === 'number' && formatCurrency(rate.fixed_rate),
        ...selectWorkers(workerIds).map(getWorkerName),
        ...selectClients(clientIds).map(({ name }) => name),
        ...selectLocations(rate.location_ids).map(getLocationName),
        ...selectRoles(rate.role_ids).flatMap(({ title, internal_title }) => [
          internal_title,
          translateValue(title, locale),
        ]),
      ])
    }
  }, [records, locale])
}

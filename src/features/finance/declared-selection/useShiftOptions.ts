import { sortBy } from 'es-toolkit'
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResources } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { MetaItem } from '@/ui/lists/MetaList'
import { type SelectOption, sortByLabel } from '@/ui/select/option'
import type { ChosenShifts } from './shiftChoice'

/** The workers and locations of declared shifts as options, each with its number of shifts. */
export function useShiftOptions({ byWorker, byLocation }: Omit<ChosenShifts<unknown>, 'chosen'>) {
  const word = useBundleTranslator('words')
  const { workers, locations } = useSyncResources('workers', 'locations')
  return useMemo(() => {
    const describeCount = (count: number | undefined): MetaItem => ({
      key: 'shifts',
      icon: modelIcons.shift.icon,
      label: word('x-shifts', { count }),
    })
    const workerOptions: SelectOption[] = workers
      .filter(({ id }) => byWorker.has(id))
      .map((worker) => ({
        value: worker.id,
        label: getWorkerName(worker),
        meta: [describeCount(byWorker.get(worker.id))],
      }))
    const ofShifts = locations.filter(({ id }) => byLocation.has(id))
    const locationOptions = sortBy(ofShifts, [({ client, name }) => `${client?.name} - ${name}`]).map(
      ({ id, name, client }): SelectOption => ({
        value: id,
        label: name || client?.name || '---',
        meta: [
          { key: 'client', icon: modelIcons.client.icon, label: client?.name ?? '--' },
          describeCount(byLocation.get(id)),
        ],
      }),
    )
    return { workerOptions: sortByLabel(workerOptions), locationOptions }
  }, [byWorker, byLocation, workers, locations, word])
}

/*
 * Turns the counts of `chooseShifts` into options for the fields that narrow a proposal. The keys
 * of each map decide which workers and locations are offered, and its values become the number of
 * shifts beside them. Names come from the synced store, and everything is built again only when
 * the counts, records or texts change.
 */
import { useMemo } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncResources } from '@/core/store/readers'
import { compareNaturally } from '@/core/text/naturalOrder'
import { getLocationTitle } from '@/core/titles/recordTitle'
import { useNameOfWorker } from '@/domain/labels/namesakes'
import type { Location } from '@/domain/records/people'
import { buildLocationOption } from '@/domain/select/locationOption'
import { tellApart } from '@/domain/select/tellApart'
import { modelIcons } from '@/ui/icons/modelIcons'
import type { MetaItem } from '@/ui/lists/MetaList'
import { type SelectOption, sortByLabel } from '@/ui/select/option'
import type { ChosenShifts } from './shiftChoice'

/**
 * The key to sort by: locations of one client end up together, and within a client they follow
 * their own name.
 */
const nameWithClient = ({ client, name }: Location) => `${client?.name} - ${name}`

/** The workers and locations of declared shifts as options, each with its number of shifts. */
export function useShiftOptions({ byWorker, byLocation }: Omit<ChosenShifts<unknown>, 'chosen'>) {
  const word = useBundleTranslator('words')
  const { workers, locations } = useSyncResources('workers', 'locations')
  const nameOfWorker = useNameOfWorker()
  return useMemo(() => {
    const describeCount = (count: number | undefined): MetaItem => ({
      key: 'shifts',
      icon: modelIcons.shift.icon,
      label: word('x-shifts', { count }),
    })
    // Asks whether the map has the id and not whether the count is above zero: a chosen worker
    // with 0 shifts keeps an option, so the choice can still be undone.
    const workerOptions: SelectOption[] = workers
      .filter(({ id }) => byWorker.has(id))
      .map((worker) => ({
        value: worker.id,
        label: nameOfWorker(worker),
        meta: [describeCount(byWorker.get(worker.id))],
      }))
    // `filter` makes a new array first, so `sort`, which works in place, doesn't reorder the
    // locations of the store.
    const locationOptions = tellApart(
      locations
        .filter(({ id }) => byLocation.has(id))
        .sort((one, other) => compareNaturally(nameWithClient(one), nameWithClient(other)))
        .map((location) => {
          const { id, name, client } = location
          // One item serves both forms of the option: beside the client in `meta`, and alone in
          // `inFull`, where the title is built from the client as well.
          const count = describeCount(byLocation.get(id))
          return {
            value: id,
            label: name || client?.name || '---',
            meta: [{ key: 'client', icon: modelIcons.client.icon, label: client?.name ?? '--' }, count],
            inFull: { label: getLocationTitle({ name, client }), meta: [count] },
            labelInDetail: buildLocationOption(location).labelInDetail,
          }
        }),
    )
    return { workerOptions: sortByLabel(workerOptions), locationOptions }
  }, [byWorker, byLocation, workers, locations, word, nameOfWorker])
}

/*
 * Makes the options of a location select out of the workers' own relationships, so a location
 * where none of them has one isn't offered. The first option has the value null, which
 * isAtLocation takes as a match for every location. The others are sorted by label.
 */
import { uniqBy } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { useNameOfLocation } from '@/domain/labels/namesakes'
import { modelIcons } from '@/ui/icons/modelIcons'
import { type SelectOption, sortByLabel } from '@/ui/select/option'
import { type ClientWorker, isAtLocation } from './clientWorkers'

/** The locations of some workers, and before them all of these together. */
export function useLocationOptions(workers: readonly ClientWorker[]): SelectOption[] {
  const { word } = useI18n()
  const nameOfLocation = useNameOfLocation()
  const relationships = workers.flatMap((worker) => worker.relationships)
  // A worker with relationships at two locations counts at both but once in the total, so the
  // counts may add up to more than it.
  const locations = uniqBy(compact(relationships.map(({ location }) => location)), ({ id }) => id)
  return [
    {
      value: null,
      label: word('all-locations'),
      icon: 'diagram-venn',
      color: 'primary',
      count: workers.length,
    },
    ...sortByLabel(
      locations.map((location) => ({
        ...modelIcons.location,
        value: location.id,
        label: nameOfLocation(location),
        count: workers.filter((worker) => worker.relationships.some(isAtLocation(location.id))).length,
      })),
    ),
  ]
}

/*
 * Offers the workers of the store in a select and hands the chosen one to addWorker of the
 * planning context. When the board covers a single location with known coordinates, each option
 * first gains its distance to it. The value stays null, so the select is ready for the next worker
 * right after a choice.
 */
import { useMemo } from 'react'
import { useFeedback } from '@/core/feedback/context'
import { distanceInKilometers } from '@/core/geo/distance'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncResource } from '@/core/store/readers'
import { useResourceSelectOptions } from '@/domain/select/useResourceSelectOptions'
import { modelIcons } from '@/ui/icons/modelIcons'
import { Select } from '@/ui/select/Select'
import { usePlanning } from '../board/planningContext'

/** Puts one more worker on the board, or says why that can't be. */
export function AddWorkerSelect() {
  const { t, word } = useI18n('modules.planning.panels.workers')
  const { locations, addWorker } = usePlanning()
  const workers = useSyncResource('workers')
  const { options } = useResourceSelectOptions({ resource: 'workers' })
  const feedback = useFeedback()

  // With two or more locations there is no single point to measure from, so the options stay as
  // they came.
  const place = locations.length === 1 ? locations[0]?.geo_location : undefined
  const optionsWithDistance = useMemo(() => {
    if (!place) return options
    const homes = new Map(workers.map(({ id, geo_location }) => [id, geo_location]))
    return options.map((option) => {
      // The map is keyed by numeric ids, hence the conversion. A worker without a location keeps
      // the plain option.
      const home = homes.get(Number(option.value))
      if (!home) return option
      // Whole kilometres: 12.4 becomes 12, and 0.3 becomes 0.
      const count = Math.round(distanceInKilometers(place.coordinates, home.coordinates))
      const distance = { key: 'distance', icon: 'map-marker-alt' as const, label: word('x-km', { count }) }
      return { ...option, meta: [distance, ...(option.meta ?? [])] }
    })
  }, [options, workers, place, word])

  function handleChange(workerId: number | null) {
    const worker = workers.find(({ id }) => id === workerId)
    if (!worker) return
    const answer = addWorker(worker)
    // Any answer but true becomes the last part of a translation key, so each reason needs a text
    // under add-worker-error.
    if (answer !== true) feedback?.showError(t(`add-worker-error.${answer}`))
  }

  return (
    <Select<number | null>
      options={optionsWithDistance}
      icon={modelIcons.worker.icon}
      placeholder={t('add-manual-worker.placeholder')}
      aria-label={t('add-manual-worker.label')}
      value={null}
      onChange={handleChange}
    />
  )
}

/*
 * Controls which workers the board shows: by category, by pool, within a maximum distance, or one
 * at a time. Categories that ignore the distance come first; the others stand below the distance
 * select, after the pools. The title counts the workers now on the board, and its icon turns while
 * a search runs.
 */
import { partition } from 'es-toolkit'
import { useI18n } from '@/core/i18n/useI18n'
import { Select } from '@/ui/select/Select'
import { usePlanning } from '../board/planningContext'
import { FailedSearch } from '../candidates/FailedSearch'
import type { WorkerCategoryEntry } from '../candidates/planningCandidates'
import { AddWorkerSelect } from './AddWorkerSelect'
import { PanelField } from './PanelField'
import { PlanningPanel } from './PlanningPanel'
import { WorkerCategoryToggle } from './WorkerCategoryToggle'
import { WorkerPoolToggle } from './WorkerPoolToggle'

/**
 * The value stays a number for setMaxDistance and only the label carries the unit: 25 is shown as
 * 25 km.
 */
const distances = [5, 10, 25, 50, 100, 250].map((distance) => ({ value: distance, label: `${distance} km` }))

/**
 * An empty category is dropped only if it has hideWhenEmpty; otherwise it stays in view as a
 * disabled toggle.
 */
const CategoryToggles = ({ categories }: { categories: WorkerCategoryEntry[] }) =>
  categories
    .filter(({ category, workers }) => workers.length > 0 || !category.hideWhenEmpty)
    .map((info) => <WorkerCategoryToggle key={info.key} info={info} />)

/** Which workers are on the board. */
export function PlanningWorkersPanel() {
  const { t } = useI18n('modules.planning.panels.workers')
  const { workers, workerCategories, workerPools, maxDistance, setMaxDistance, ...search } = usePlanning()
  const { isFindingWorkers, hasSearchFailed, refresh } = search
  // Both halves keep the order of workerCategories. When nearby is empty, the distance select and
  // the pools disappear along with it.
  const [global, nearby] = partition(workerCategories, ({ category }) => Boolean(category.ignoreMaxDistance))
  // The select may hand over null, which the check in its onChange drops, so the distance can be
  // changed here but not cleared.
  return (
    <PlanningPanel title={`${t('title')} (${workers.length})`} icon="users" isLoading={isFindingWorkers}>
      {/* without workers it stands in their place */}
      {workers.length > 0 && hasSearchFailed && !isFindingWorkers && <FailedSearch refresh={refresh} />}
      <CategoryToggles categories={global} />
      {nearby.length > 0 && (
        <>
          <PanelField label={t('max-distance')} margin={[1, 0, 0]}>
            <Select<number | null>
              options={distances}
              aria-label={t('max-distance')}
              value={maxDistance}
              onChange={(distance) => distance && setMaxDistance(distance)}
            />
          </PanelField>
          {workerPools.map((pool) => (
            <WorkerPoolToggle key={pool.id} pool={pool} />
          ))}
          <CategoryToggles categories={nearby} />
        </>
      )}
      <PanelField label={t('add-manual-worker.label')} margin={[1, 0, 0]}>
        <AddWorkerSelect />
      </PanelField>
    </PlanningPanel>
  )
}

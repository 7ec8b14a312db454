/*
 * Compares the selection with the workers who are listed now and warns about those who dropped
 * out. It changes nothing in the selection itself.
 */
import { useAtomValue } from 'jotai'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useSyncModel } from '@/core/store/readers'
import { getWorkerName } from '@/core/titles/personName'
import { Callout } from '@/ui/primitives/notices/Callout'
import { useShiftAlertCandidates } from './alertCandidates'
import { useCreateShiftAlert } from './alertWizard'

/** Tells who was selected but gets no alert: they responded or were booked meanwhile, or are filtered out. */
export function MissingRecipients() {
  const t = useBundleTranslator('modules.shift-alerts.create')
  const { workers, unfilteredWorkers, isFindingWorkers, hasSearchFailed } = useShiftAlertCandidates()
  const selectedIds = useAtomValue(useCreateShiftAlert().atoms.selectedWorkerIds)
  // These are the filtered workers, so a filter that hides someone makes them missing as well.
  const listedIds = new Set(workers.map(({ id }) => id))
  const missingIds = selectedIds.filter((id) => !listedIds.has(id))
  // Runs before the early return because hooks may not be skipped; with nobody missing, the id is
  // undefined.
  const worker = useSyncModel('workers', missingIds[0])
  // An empty list says nothing while the search goes on or after it failed: everyone would seem
  // missing. Once there are unfiltered workers the comparison does count, even if a new search is
  // running.
  const isUnknown = (isFindingWorkers || hasSearchFailed) && !unfilteredWorkers.length
  if (!missingIds.length || isUnknown) return null
  // Only the first missing worker is looked up, for the text about one; for more the count is
  // passed too. Without a record the name is made from the bare id.
  const message = t('missing-recipients', {
    count: missingIds.length,
    name: getWorkerName(worker ?? { id: missingIds[0] }),
  })
  return <Callout variant="warning" icon="exclamation-triangle" message={message} padding={2} />
}

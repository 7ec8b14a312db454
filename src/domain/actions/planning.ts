import type { RecordId } from '@/domain/records/values'

interface SavePlanningSelectionRequest {
  /** Who is to be in concept on each shift; those who aren't named no longer are. */
  selection: { shift_id: RecordId; worker_ids: readonly RecordId[] }[]
}

declare module '@/core/actions/serverActions' {
  interface ServerActions {
    save_planning_selection_as_concept: (request: SavePlanningSelectionRequest) => void
    remove_worker_from_concept: (request: { worker_id: RecordId; shift_ids: readonly RecordId[] }) => void
  }
}

/*
 * Shows one worker's documents in a table that also allows adding new ones.
 */
import { ModelDocumentsTable } from '@/blocks/documents/ModelDocumentsTable'
import type { Worker } from '@/domain/records/people'

export const WorkerDocumentsPage = ({ worker }: { worker: Worker }) => (
  <ModelDocumentsTable model={worker} allowCreate />
)

/*
 * Shows a client's documents in the shared table, with creating allowed.
 */
import { ModelDocumentsTable } from '@/blocks/documents/ModelDocumentsTable'
import type { Client } from '@/domain/records/people'

export const ClientDocumentsPage = ({ client }: { client: Client }) => (
  <ModelDocumentsTable model={client} allowCreate />
)

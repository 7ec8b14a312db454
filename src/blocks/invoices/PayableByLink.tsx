import { getModelTypeFromClass } from '@/domain/documents/modelClass'
import { ClientLabel } from '@/domain/labels/ClientLabel'
import { WorkerLabel } from '@/domain/labels/WorkerLabel'
import type { RecordId } from '@/domain/records/values'

interface PayableByLinkProps {
  id: RecordId
  /** Class name, "App\Models\Client" or "App\Models\Worker". */
  type: string
  /** To the page of the client or worker. */
  link?: boolean
}

/** Who pays an invoice or a fee. */
export const PayableByLink = ({ id, type, link }: PayableByLinkProps) =>
  getModelTypeFromClass(type) === 'Worker' ? (
    <WorkerLabel id={id} link={link} />
  ) : (
    <ClientLabel id={id} link={link} />
  )

import type { ComponentProps } from 'react'
import { useSyncModel } from '@/core/store/readers'
import { ClientContactSelect } from '@/domain/labels/ClientContactSelect'
import type { RecordId } from '@/domain/records/values'
import { EmptyValue } from '@/ui/primitives/EmptyValue'

interface ContractSignerSelectProps
  extends Omit<ComponentProps<typeof ClientContactSelect<RecordId | null>>, 'client'> {
  clientId: RecordId | null | undefined
}

/** Who signs for the client. */
export function ContractSignerSelect({ clientId, ...select }: ContractSignerSelectProps) {
  const client = useSyncModel('clients', clientId)
  return client ? <ClientContactSelect {...select} client={client} /> : <EmptyValue />
}

/*
 * Shows a client's name, with or without an icon, as a link when useLabelTarget gives a page. A
 * record passed in goes before one looked up by id.
 */
import { useSyncModel } from '@/core/store/readers'
import type { Client } from '@/domain/records/people'
import type { RecordId } from '@/domain/records/values'
import { modelIcons } from '@/ui/icons/modelIcons'
import { EmptyValue } from '@/ui/primitives/EmptyValue'
import { IconLabel } from '@/ui/primitives/IconLabel'
import { LabelLink } from './LabelLink'
import { useNameOfClient } from './namesakes'
import { type LabelTarget, useLabelTarget } from './recordPage'

interface ClientLabelProps extends LabelTarget {
  client?: Pick<Client, 'id' | 'name'> | null
  /** Of a client in the store, when there is no record at hand. */
  id?: RecordId | null
  hideIcon?: boolean
}

export function ClientLabel({ client, id, hideIcon, ...target }: ClientLabelProps) {
  // With a record at hand, null takes the place of the resource name, as the hook itself can't be
  // skipped.
  const stored = useSyncModel(client ? null : 'clients', id)
  const shown = client ?? stored
  const nameOfClient = useNameOfClient()
  const page = useLabelTarget('clients', shown, target)
  // Stands below the hooks so that they also run without a client.
  if (!shown) return <EmptyValue />
  const name = nameOfClient(shown)
  return (
    <LabelLink to={page}>
      {hideIcon ? name : <IconLabel {...modelIcons.client} wrapped label={name} />}
    </LabelLink>
  )
}

/*
 * Lists recipients with when and through which channel they read the alert, and when they
 * responded. The records don't come in as a prop of their own: DataView gets whatever props are
 * passed on, plus the columns made here.
 */
import type { ComponentProps } from 'react'
import { useColumns } from '@/domain/cells/useColumns'
import { CommunicationChannel } from '@/domain/enums/communication'
import type { ShiftAlertRecipient } from '@/domain/records/shifts'
import { DataView } from '@/shell/dataviews/DataView'
import type { DataViewAttribute } from '@/shell/dataviews/list/attribute'

/**
 * True for null as well as for a read_at that was never filled in.
 */
const isUnread = ({ read_at }: ShiftAlertRecipient) => !read_at

/** The recipients around it, and what they did with the alert. */
export function ShiftAlertRecipientsTable(
  props: Omit<ComponentProps<typeof DataView<ShiftAlertRecipient>>, 'attributes'>,
) {
  // In the list view, the channel is hidden for who hasn't read the alert. The response is hidden
  // only if there is neither a reading nor a response, so someone who responded without opening
  // the alert still shows it.
  const attributes = useColumns<DataViewAttribute<ShiftAlertRecipient>>(
    () => [
      { accessor: 'worker_id', dataType: 'workerId', listRole: 'title' },
      { accessor: 'read_at', dataType: 'dateTime', listRole: 'meta' },
      {
        accessor: 'read_through_channel',
        dataType: CommunicationChannel,
        listRole: 'meta',
        list: { hidden: isUnread },
      },
      {
        accessor: 'optated_at',
        dataType: 'dateTime',
        listRole: 'meta',
        list: { hidden: (recipient) => isUnread(recipient) && !recipient.optated_at },
      },
    ],
    [],
  )
  // The attributes and list settings come after the spread, so a list prop from the caller is
  // replaced. Without a worker in the store there is no user for the avatar.
  return <DataView {...props} attributes={attributes} list={{ itemAvatar: ({ worker }) => worker?.user }} />
}

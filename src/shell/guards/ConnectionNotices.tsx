import { useState } from 'react'
import { useDevice } from '@/core/device/context'
import { NoConnectionDialog } from './NoConnectionDialog'
import { OfflineWindow } from './OfflineWindow'

interface ConnectionNoticesProps {
  /** A request has failed since the last answer. */
  hasFailed: boolean
  onClose: () => void
}

/** What there is to say about the connection over a running app: one notice at a time. */
export function ConnectionNotices(props: ConnectionNoticesProps) {
  const { connected } = useDevice().networkStatus
  // each loss of the network is told anew
  return connected ? (
    props.hasFailed && <NoConnectionDialog onClose={props.onClose} />
  ) : (
    <Offline {...props} />
  )
}

function Offline({ hasFailed, onClose }: ConnectionNoticesProps) {
  const [isTold, setIsTold] = useState(false)
  function handleClose() {
    setIsTold(true)
    onClose()
  }
  if (!isTold) return <OfflineWindow onClose={handleClose} />
  return hasFailed && <NoConnectionDialog onClose={onClose} />
}

import { useAtom, useAtomValue } from 'jotai'
import { useEffect, useState } from 'react'
import { useDevice } from '@/core/device/context'
import { MaintenanceWindow } from './MaintenanceWindow'
import { NoConnectionDialog } from './NoConnectionDialog'
import { OfflineWindow } from './OfflineWindow'
import { hasFailedAtom, platformAbsenceAtom } from './platformAbsence'

/** What there is to say about the platform over a running app: one notice at a time. */
export function PlatformNotices() {
  const absence = useAtomValue(platformAbsenceAtom)
  const [hasFailed, setHasFailed] = useAtom(hasFailedAtom)
  const { connected } = useDevice().networkStatus
  const notices = { hasFailed, onClose: () => setHasFailed(false) }
  if (absence === 'maintenance') return <MaintenanceWindow />
  // each loss of the network is told anew
  return connected ? <Unreachable {...notices} /> : <Offline {...notices} />
}

interface NoticeProps {
  hasFailed: boolean
  onClose: () => void
}

/** Milliseconds: a network that is back at once is no reason to take anyone from what they type. */
const patience = 3000

const Unreachable = ({ hasFailed, onClose }: NoticeProps) =>
  hasFailed && <NoConnectionDialog onClose={onClose} />

function Offline({ hasFailed, onClose }: NoticeProps) {
  const [isTold, setIsTold] = useState(false)
  const [isLasting, setIsLasting] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsLasting(true), patience)
    return () => clearTimeout(timer)
  }, [])
  function handleClose() {
    setIsTold(true)
    onClose()
  }
  if (!isLasting && !hasFailed) return null
  return isTold ? (
    <Unreachable hasFailed={hasFailed} onClose={onClose} />
  ) : (
    <OfflineWindow onClose={handleClose} />
  )
}

import { useSetAtom } from 'jotai'
import { useEffect } from 'react'
import { PlatformNotices } from './PlatformNotices'
import { hasWorkAtom } from './platformAbsence'

/**
 * Keeps the app in place while the platform is away, because of what someone has typed in it. What there is
 * to say about it shows here, in the colours of the screens around.
 */
export function KeepWork() {
  const setHasWork = useSetAtom(hasWorkAtom)
  useEffect(() => {
    setHasWork(true)
    return () => setHasWork(false)
  }, [setHasWork])
  return <PlatformNotices />
}

import { useSetAtom } from 'jotai'
import { useEffect } from 'react'
import { PlatformNotices } from './PlatformNotices'
import { workCountAtom } from './platformAbsence'

/**
 * Keeps the app in place while the platform is away, because of what someone has typed in it. What there is
 * to say about it shows here, in the colours of the screens around.
 */
export function KeepWork() {
  const setWorkCount = useSetAtom(workCountAtom)
  useEffect(() => {
    setWorkCount((count) => count + 1)
    return () => setWorkCount((count) => count - 1)
  }, [setWorkCount])
  return <PlatformNotices />
}

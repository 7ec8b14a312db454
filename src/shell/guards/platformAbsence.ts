import { atom, useSetAtom } from 'jotai'
import { useEffect } from 'react'

/** Why the platform gives no answers at this moment; null while it does. */
export const platformAbsenceAtom = atom<'unreachable' | 'maintenance' | null>(null)

/** Whether there are screens in which someone may be halfway through something. */
export const hasWorkAtom = atom(false)

/** Keeps the app in place while the platform is away, because of what someone has typed in it. */
export function useKeepWork(hasWork = true): void {
  const setHasWork = useSetAtom(hasWorkAtom)
  useEffect(() => {
    if (!hasWork) return
    setHasWork(true)
    return () => setHasWork(false)
  }, [hasWork, setHasWork])
}

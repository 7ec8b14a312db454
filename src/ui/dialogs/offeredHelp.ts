import { atom, useAtomValue, useSetAtom } from 'jotai'
import { useEffect } from 'react'

const helpButtonsAtom = atom(0)

/** For the button that offers help: errors point to it while it is there. */
export function useOfferHelp(isOffered: boolean): void {
  const setHelpButtons = useSetAtom(helpButtonsAtom)
  useEffect(() => {
    if (!isOffered) return
    setHelpButtons((count) => count + 1)
    return () => setHelpButtons((count) => count - 1)
  }, [isOffered, setHelpButtons])
}

export const useIsHelpOffered = (): boolean => useAtomValue(helpButtonsAtom) > 0

import { createContext, type ReactNode, useContext, useMemo, useRef } from 'react'

type SetIsOpen = (isOpen: boolean) => void

interface PopoverGroup {
  /** Pickers call it with their own setter each time they open: the one before it closes. */
  setCurrent: (setIsOpen: SetIsOpen) => void
}

const PopoverGroupContext = createContext<PopoverGroup>({ setCurrent: () => {} })

export const usePopoverGroup = (): PopoverGroup => useContext(PopoverGroupContext)

/** Keeps one picker of the group open at a time. */
export function PopoverGroupProvider({ children }: { children: ReactNode }) {
  const current = useRef<SetIsOpen | null>(null)
  const group = useMemo(
    () => ({
      setCurrent(setIsOpen: SetIsOpen) {
        if (current.current !== setIsOpen) current.current?.(false)
        current.current = setIsOpen
      },
    }),
    [],
  )
  return <PopoverGroupContext value={group}>{children}</PopoverGroupContext>
}

import { createContext, type ReactNode, useContext, useMemo } from 'react'

interface ModalClose {
  close: () => void
  /** The modal hears the key itself. */
  closesOnEscape?: boolean
}

export const ModalCloseContext = createContext<ModalClose | null>(null)

const nothing = () => {}

/** Lets the windows below it close what they stand in. */
export function ModalCloseProvider({
  close = nothing,
  closesOnEscape,
  children,
}: Partial<ModalClose> & { children: ReactNode }) {
  const context = useMemo(() => ({ close, closesOnEscape }), [close, closesOnEscape])
  return <ModalCloseContext value={context}>{children}</ModalCloseContext>
}

/** Closes the nearest modal; null outside one. */
export const useModalClose = (): ModalClose | null => useContext(ModalCloseContext)

/** The ids under which a modal looks for what names it, as its window's heading does, and for its message. */
export const ModalLabelContext = createContext<{ titleId?: string; messageId?: string }>({})

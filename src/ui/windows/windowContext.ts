import { createContext, useContext, useEffect } from 'react'

/** What a window and its content share. What the content sets wins over the window's own props. */
interface WindowContextValue {
  error: unknown
  isLoading: boolean
  /** Nothing brings back the window's own error. */
  setError: (error: unknown) => void
  setIsLoading: (isLoading: boolean) => void
}

export const WindowContext = createContext<WindowContextValue | null>(null)

/** The enclosing window; null outside one. */
export const useWindowContext = (): WindowContextValue | null => useContext(WindowContext)

/** Shows a query's loading state and error on the enclosing window. */
export function useWindowQueryState(isLoading: boolean, error: unknown): void {
  const context = useWindowContext()
  if (!context) throw new Error('useWindowQueryState needs a Window')
  const { setIsLoading, setError } = context
  useEffect(() => setIsLoading(isLoading), [setIsLoading, isLoading])
  useEffect(() => setError(error), [setError, error])
}

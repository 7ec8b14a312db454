import { createContext, type ReactNode, useContext } from 'react'

export type ToastType = 'success' | 'info' | 'error' | 'warn'

export type ShowToast = (content: ReactNode, options?: { autoClose?: number | false }) => void

/** How any screen tells the user what happens; the design system provides it. */
export interface Feedback {
  isFetching: boolean
  /** Shows the busy bar until the promise settles. */
  addPromise: (promise: Promise<unknown>, message?: string) => void
  /** Settles when the user has closed the dialog. */
  showError: (error: unknown) => Promise<void>
  toast: Record<ToastType, ShowToast>
}

export const FeedbackContext = createContext<Feedback | null>(null)

/** The nearest feedback provider's services; null outside one. */
export const useFeedback = (): Feedback | null => useContext(FeedbackContext)

import { type ComponentType, createContext, type ReactNode, useContext } from 'react'

/**
 * The few things that core services must be able to draw while there is nothing else to show.
 * The design system fills them in; the plain ones here serve until it does.
 */
export interface CoreScreens {
  /** Fills its parent; without a message only the turning sign shows. */
  LoadingScreen: ComponentType<{ message?: string }>
  /** Fills its parent with what went wrong. */
  FailureScreen: ComponentType<{ title: string }>
  /** A thin bar over the content while something runs. */
  BusyBar: ComponentType
  Markdown: ComponentType<{ children: string; inline?: boolean }>
  /** A text in the danger colour. */
  DangerText: ComponentType<{ children: ReactNode }>
}

export const CoreScreensContext = createContext<CoreScreens>({
  LoadingScreen: ({ message }) => <p role="status">{message}</p>,
  FailureScreen: ({ title }) => <p role="alert">{title}</p>,
  BusyBar: () => <progress />,
  Markdown: ({ children }) => <>{children}</>,
  DangerText: ({ children }) => <strong>{children}</strong>,
})

export const useCoreScreens = (): CoreScreens => useContext(CoreScreensContext)

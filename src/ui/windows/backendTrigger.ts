import { type ComponentType, createContext, Fragment, type ReactNode } from 'react'

/** Wraps the titles that hide the choice of another back-end; the shell provides it. */
export const BackendTriggerContext = createContext<ComponentType<{ children?: ReactNode }> | typeof Fragment>(
  Fragment,
)

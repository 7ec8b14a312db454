import { createContext, useContext } from 'react'

/** What the actions below it apply to, unless they are told otherwise. */
export const ActionContext = createContext<unknown>(undefined)

export const useActionContext = (): unknown => useContext(ActionContext)

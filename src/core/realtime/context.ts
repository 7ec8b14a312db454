import { createContext, useContext } from 'react'
import type { Broadcaster } from './broadcaster'

export const BroadcasterContext = createContext<Broadcaster | null>(null)

/** The app's connection to the platform's notices; null outside its provider. */
export const useBroadcaster = (): Broadcaster | null => useContext(BroadcasterContext)

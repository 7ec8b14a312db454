import type { UseQueryResult } from '@tanstack/react-query'
import { createContext, useContext } from 'react'
import type { ServerShiftRates } from '@/domain/records/rates'

type ServerShiftRatesState = UseQueryResult<ServerShiftRates[]>

export const ServerShiftRatesContext = createContext<ServerShiftRatesState | null>(null)

/** The prices that the server calculated for the page around this; null where there are none. */
export const useServerShiftRates = (): ServerShiftRatesState | null => useContext(ServerShiftRatesContext)

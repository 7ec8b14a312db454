import { createContext } from 'react'
import type { GridLayoutEngine } from './gridLayoutEngine'

/** The engine of the nearest grid, for its cards; null until the grid is there. */
export const DashboardGridContext = createContext<GridLayoutEngine | null>(null)

import { createContext, useContext } from 'react'
import type { ViewType } from '@/domain/records/enumKeys'
import type { View } from '@/domain/records/settings'
import type { SavedViews } from './useSavedViews'

export interface ViewsContextValue {
  viewType: ViewType
  viewKey: string | undefined
  /** Without an id no view is selected. The filter that is in force stays. */
  selectView: (id?: number | null) => void
  saved: SavedViews
  /** The selected one. */
  view: View | undefined
}

export const ViewsContext = createContext<ViewsContextValue | null>(null)

/** The saved views of the page around a component; null outside a `ViewsProvider`. */
export const useViewsContext = (): ViewsContextValue | null => useContext(ViewsContext)

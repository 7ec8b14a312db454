import { createContext, useContext } from 'react'
import type { ViewType } from '@/domain/records/enumKeys'
import type { View } from '@/domain/records/settings'
import type { SavedViews } from './useSavedViews'

export interface ViewsContextValue {
  viewType: ViewType
  viewKey: string | undefined
  /**
   * Without an id no view is selected. Of the filters in the address only one that isn't saved in any view
   * stays in force; the caller may know that it has just been saved.
   */
  selectView: (id?: number | null, options?: { isSaved?: boolean }) => void
  saved: SavedViews
  /** The selected one. */
  view: View | undefined
}

export const ViewsContext = createContext<ViewsContextValue | null>(null)

/** The saved views of the page around a component; null outside a `ViewsProvider`. */
export const useViewsContext = (): ViewsContextValue | null => useContext(ViewsContext)

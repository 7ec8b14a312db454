import { partition } from 'es-toolkit'
import { useMemo } from 'react'
import { useOptionalSyncResource } from '@/core/store/readers'
import type { ViewType } from '@/domain/records/enumKeys'
import type { View } from '@/domain/records/settings'

export interface SavedViews {
  views: readonly View[]
  publicViews: readonly View[]
  privateViews: readonly View[]
}

/** The saved views of one kind of page, or of all: those of everyone and the user's own. */
export function useSavedViews(type?: ViewType): SavedViews {
  const allViews = useOptionalSyncResource('views')
  return useMemo(() => {
    const views = type ? allViews.filter((view) => view.type === type) : allViews
    const [privateViews, publicViews] = partition(views, ({ is_private }) => is_private)
    return { views, publicViews, privateViews }
  }, [allViews, type])
}

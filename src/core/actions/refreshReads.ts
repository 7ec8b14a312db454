import type { QueryClient } from '@tanstack/react-query'

/** Reads again what shows; not what says that it is read once, unless that failed. */
export const refreshReads = (cache: QueryClient): Promise<void> =>
  cache.refetchQueries({
    type: 'active',
    predicate: ({ state, observers }) =>
      state.status !== 'success' || observers.some((observer) => observer.shouldFetchOnReconnect()),
  })

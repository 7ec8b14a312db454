import { QueryClient, QueryClientProvider, useQueryClient } from '@tanstack/react-query'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { useOwnerKey } from '../auth/useOwnerKey'

const createReadCache = () =>
  new QueryClient({
    defaultOptions: {
      queries: {
        // with 0, what was read before the device's clock was set back would seem new
        staleTime: Number.NEGATIVE_INFINITY,
        refetchOnWindowFocus: false,
        refetchOnMount: true,
        refetchOnReconnect: true,
      },
    },
  })

/** Holds what cached reads have brought. Place a `ReadCacheOwner` where tenant and user are known. */
export function ReadCacheProvider({ children }: { children: ReactNode }) {
  const [cache] = useState(createReadCache)
  return <QueryClientProvider client={cache}>{children}</QueryClientProvider>
}

/** Forgets every read once the tenant or the signed-in user is another one. */
export function ReadCacheOwner() {
  const cache = useQueryClient()
  const owner = useOwnerKey()
  const previousOwner = useRef(owner)
  useEffect(() => {
    if (previousOwner.current === owner) return
    previousOwner.current = owner
    cache.removeQueries({ type: 'inactive' })
    // queries of screens that still show are read again for the new owner
    cache.resetQueries()
  }, [cache, owner])
  return null
}

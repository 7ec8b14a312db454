import { useEffect, useRef } from 'react'
import { useSync } from '@/core/store/context'

/** Reads what is new as soon as the page opens. */
export function useSyncOnMount(): void {
  const sync = useRef(useSync())
  useEffect(() => void sync.current(), [])
}

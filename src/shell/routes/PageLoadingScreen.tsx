import { useEffect, useState } from 'react'
import { LoadingScreen } from '@/ui/primitives/LoadingScreen'

const slowDelay = 2000

/** Stands in for a page while it loads, and asks for patience when that takes long. */
export function PageLoadingScreen({ message = 'De pagina wordt geladen...' }: { message?: string }) {
  const [isSlow, setIsSlow] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsSlow(true), slowDelay)
    return () => clearTimeout(timer)
  }, [])
  return <LoadingScreen message={isSlow ? 'Het duurt wat langer, nog even geduld...' : message} />
}

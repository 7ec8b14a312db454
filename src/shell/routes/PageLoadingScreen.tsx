import { useEffect, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'

const slowDelay = 2000

/** Stands in for a page while it loads, and asks for patience when that takes long. */
export function PageLoadingScreen({ message }: { message?: string }) {
  const word = useBundleTranslator('words')
  const [isSlow, setIsSlow] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsSlow(true), slowDelay)
    return () => clearTimeout(timer)
  }, [])
  return <LoadingScreen message={isSlow ? word('please-be-patient') : (message ?? word('loading-page'))} />
}

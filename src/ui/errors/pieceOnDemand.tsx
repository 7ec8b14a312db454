import { type ComponentType, lazy, useCallback, useEffect, useState } from 'react'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { Flex } from '@/ui/primitives/layout/Flex'
import { LoadingIndicator } from '@/ui/primitives/loading/LoadingIndicator'
import { Button } from '../buttons/Button'

type ImportPiece<Props> = () => Promise<{ default: ComponentType<Props> }>

/**
 * A piece of a page with code that is fetched when first shown. When that doesn't come, the piece says so in its
 * own place and can be tried again, or shows a plainer one until it comes: the page stays, with all that was typed.
 */
export const createPieceOnDemand = <Props extends object>(
  importPiece: ImportPiece<Props>,
  StandIn?: ComponentType<Props>,
) =>
  lazy<ComponentType<Props>>(() =>
    importPiece().catch((error) => {
      console.warn(error)
      return { default: createLatePiece(importPiece, StandIn) }
    }),
  )

function createLatePiece<Props extends object>(
  importPiece: ImportPiece<Props>,
  StandIn?: ComponentType<Props>,
): ComponentType<Props> {
  let Fetched: ComponentType<Props> | undefined

  // made once, when the piece didn't come
  return function LatePiece(props: Props) {
    const [Shown, setShown] = useState(() => Fetched)
    const [isTrying, setIsTrying] = useState(true)
    const isMissing = !Shown

    const handleRetry = useCallback(async () => {
      setIsTrying(true)
      try {
        Fetched = (await importPiece()).default
        setShown(() => Fetched)
      } catch {
        setIsTrying(false)
      }
    }, [])

    useEffect(() => {
      if (!isMissing) return
      void handleRetry()
      window.addEventListener('online', handleRetry)
      return () => window.removeEventListener('online', handleRetry)
    }, [isMissing, handleRetry])

    const Ready = Shown ?? StandIn
    if (Ready) return <Ready {...props} />
    return isTrying ? <LoadingIndicator /> : <MissingPiece onRetry={handleRetry} />
  }
}

function MissingPiece({ onRetry }: { onRetry: () => void }) {
  const t = useBundleTranslator('errors')
  const { word } = useI18n()
  return (
    <Flex role="alert" wrap gap={1} padding={1}>
      <span>{t('missing-piece')}</span>
      <Button type="button" size="small" icon="refresh" label={word('retry')} onClick={onRetry} plain />
    </Flex>
  )
}

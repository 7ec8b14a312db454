import { useI18n } from '@/core/i18n/useI18n'
import { Button } from '@/ui/buttons/Button'

interface PageRetryButtonProps {
  onClick: () => unknown
  isLoading?: boolean
}

/** The way on from a page that could not be shown. */
export function PageRetryButton({ onClick, isLoading }: PageRetryButtonProps) {
  const { word } = useI18n()
  return <Button icon="refresh" label={word('retry')} onClick={() => void onClick()} isLoading={isLoading} />
}

import { useBundleTranslator } from '@/core/i18n/useI18n'
import { PageErrorView } from '@/shell/routes/PageErrorView'
import { Button } from '@/ui/buttons/Button'
import { LoadingScreen } from '@/ui/primitives/loading/LoadingScreen'

interface UnreadShiftsProps {
  /** While they are being read. */
  message: string
  error: unknown
  refetch: () => unknown
}

/** Stands in place of shifts that haven't been read yet, or couldn't be. */
export function UnreadShifts({ message, error, refetch }: UnreadShiftsProps) {
  const word = useBundleTranslator('words')
  if (!error) return <LoadingScreen message={message} />
  return (
    <PageErrorView error={error}>
      <Button icon="sync" variant="secondary" label={word('reload')} onClick={() => refetch()} />
    </PageErrorView>
  )
}

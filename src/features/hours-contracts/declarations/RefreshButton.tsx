/*
 * Offers a sync button for a table, which hands the reading itself to the caller's onRefresh and
 * waits for it to finish.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { ActionIconButton } from '@/ui/actions/ActionIconButton'

/** Reads a table anew. */
export function RefreshButton({ onRefresh }: { onRefresh: () => Promise<unknown> }) {
  const word = useBundleTranslator('words')
  return (
    <ActionIconButton
      action={{
        key: 'refresh',
        icon: 'sync',
        title: word('refresh'),
        onAction: async () => {
          // Awaiting ties the action's promise to the reading: it settles when the reading does,
          // and a failed reading rejects it too.
          await onRefresh()
        },
      }}
    />
  )
}

/*
 * Shows the buttons that save or undo a changed rule order. Saving sends the model name with all
 * ids in their current order; on success the order is marked as saved, the caller is told, and the
 * store syncs last. Undoing only resets the local order and sends nothing.
 */
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import { useSyncContext } from '@/core/store/context'
import type { RecordId } from '@/domain/records/values'
import { useAction } from '@/ui/actions/useAction'
import { Button } from '@/ui/buttons/Button'
import { handsOnFocus } from '@/ui/overlays/focusable'
import { ToolbarFrame } from '@/ui/page/ToolbarFrame'
import type { useRuleOrder } from './useRuleOrder'

interface RuleOrderActionsProps {
  modelName: string
  order: ReturnType<typeof useRuleOrder>
  onSavedOrder?: (ids: RecordId[]) => void
}

/** Saves the order that the user has made, or undoes it. */
export function RuleOrderActions({ modelName, order, onSavedOrder }: RuleOrderActionsProps) {
  const { t } = useI18n('components.ordered-model-list')
  const store = useSyncContext()
  const saveOrder = useServerAction({
    action: 'store_model_order',
    // only once the list knows what was saved: it takes any other order for that of a colleague
    sync: false,
    redirectTo: null,
    toastMessage: t('saved-order'),
    // Keep `markSaved` ahead of the sync, or the records that come in would meet an order that
    // isn't known as saved. Without a store around it just the sync is skipped.
    async onSuccess(_, { ordered_ids }) {
      order.markSaved(ordered_ids)
      onSavedOrder?.(ordered_ids)
      await store?.sync()
    },
  })
  // Both buttons share `isExecuting`, so undo shows as loading too while a save runs.
  const { eventHandlers, isExecuting } = useAction({
    action: { onAction: () => saveOrder({ model_name: modelName, ordered_ids: order.ids }) },
  })
  return (
    <ToolbarFrame ref={handsOnFocus}>
      <Button
        icon="save"
        variant="secondary"
        label={t('save-order')}
        isLoading={isExecuting}
        {...eventHandlers}
      />
      <Button
        plain
        muted
        icon="undo"
        label={t('reset-order')}
        isLoading={isExecuting}
        onClick={order.reset}
      />
    </ToolbarFrame>
  )
}

import { isEqual } from 'es-toolkit'
import type { ComponentProps } from 'react'
import { useServerAction } from '@/core/actions/useServerAction'
import { useI18n } from '@/core/i18n/useI18n'
import type { RecordId } from '@/domain/records/values'
import { ActionButton } from '@/ui/actions/ActionButton'
import { Button } from '@/ui/buttons/Button'
import { Flex } from '@/ui/primitives/layout/Flex'

interface SaveModelOrderButtonsProps extends Omit<ComponentProps<typeof Flex>, 'children'> {
  /** As the user has it now; null when nothing was moved. */
  currentOrder: readonly RecordId[] | null
  originalOrder: readonly RecordId[]
  /** Drops the current order, once it is saved too. */
  onClear: () => void
  /** The type of the records, such as "ClientRateAgreement". */
  model: string
}

/** Saves a new order of records, or goes back to the old one; only there when the order has changed. */
export function SaveModelOrderButtons({
  currentOrder,
  originalOrder,
  onClear,
  model,
  ...box
}: SaveModelOrderButtonsProps) {
  const { t } = useI18n('modules.core.save-model-order-buttons')
  const storeOrder = useServerAction({
    action: 'store_model_order',
    toastMessage: t('saved'),
    redirectTo: null,
    onSuccess: onClear,
  })
  if (!currentOrder || isEqual(currentOrder, originalOrder)) return null
  return (
    <Flex wrap gap={2} {...box}>
      <ActionButton
        action={{
          key: 'save',
          icon: 'save',
          label: t('order.save'),
          onAction: () => storeOrder({ model_name: model, ordered_ids: [...currentOrder] }),
        }}
      />
      <Button plain icon="undo" label={t('order.reset')} onClick={onClear} />
    </Flex>
  )
}

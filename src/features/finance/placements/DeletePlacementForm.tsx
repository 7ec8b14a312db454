/*
 * Has a placement deleted through the shared DeletePartyForm, which is told the action, the
 * placement's id and the field by which shifts refer to it.
 */
import { DeletePartyForm } from '@/blocks/people/DeletePartyForm'
import { useI18n } from '@/core/i18n/useI18n'
import type { Placement } from '@/domain/records/shifts'

interface DeletePlacementFormProps {
  placement: Placement
  /** A path that it returns is gone to. */
  onDeleted?: () => unknown
}

/**
 * Serves the label of the button here and is passed on for the texts of the shared form.
 */
const namespace = 'modules.placements.delete'

export function DeletePlacementForm({ placement, onDeleted }: DeletePlacementFormProps) {
  const { t } = useI18n(namespace)
  return (
    <DeletePartyForm
      id={placement.id}
      action="delete_placement"
      shiftField="placement_id"
      namespace={namespace}
      submitLabel={t('delete', { placement: placement.id })}
      onDeleted={onDeleted}
    />
  )
}

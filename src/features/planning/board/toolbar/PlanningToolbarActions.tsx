/*
 * Builds the buttons for the current selection: saving appears when there are changes, booking
 * when cells are selected. Both conditions are judged apart, so either button can show without the
 * other. The board's further actions follow in a menu. Boards whose shifts aren't created yet
 * offer only booking.
 */
import { useAtomValue } from 'jotai'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { compact } from '@/core/util/lists'
import { modelIcons } from '@/ui/icons/modelIcons'
import { MoreActionsButton } from '@/ui/menus/MoreActionsButton'
import { useSaveSelection } from '../../selection/saveSelection'
import { useBookSelection } from '../../selection/useBookSelection'
import { usePlanningSelection } from '../../selection/usePlanningSelection'
import { usePlanning } from '../planningContext'
import { PlanningActionButtons } from './PlanningActionButtons'
import { usePlanningBoardActions } from './usePlanningBoardActions'

/** What can be done with the selection, and the board's other actions. */
export function PlanningToolbarActions() {
  const t = useBundleTranslator('modules.planning.toolbar.actions')
  const { shiftsAreNotCreatedYet, atoms } = usePlanning()
  const { numberOfChanges, numberOfSelectedCells } = usePlanningSelection()
  // Holds back booking while a save of the same selection is still under way.
  const isSaving = useAtomValue(atoms.isSavingSelectionAtom)
  const saveSelection = useSaveSelection()
  const bookSelection = useBookSelection()
  const moreActions = usePlanningBoardActions()
  return (
    <PlanningActionButtons
      actions={compact([
        numberOfChanges > 0 &&
          !shiftsAreNotCreatedYet && {
            key: 'save',
            plain: true,
            icon: modelIcons.conceptBooking.icon,
            variant: 'primary' as const,
            label: t('save-selection-as-concept'),
            count: numberOfChanges,
            // The wrapper keeps arguments of the button's callback from reaching saveSelection.
            onAction: () => saveSelection(),
          },
        numberOfSelectedCells > 0 && {
          key: 'book',
          icon: modelIcons.booking.icon,
          variant: 'success' as const,
          label: t('book-selection'),
          isDisabled: isSaving,
          // Called without arguments here too, so booking starts from the selection alone.
          onAction: () => bookSelection(),
        },
      ])}
    >
      {!shiftsAreNotCreatedYet && <MoreActionsButton actions={moreActions} />}
    </PlanningActionButtons>
  )
}

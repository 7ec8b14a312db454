import { useAtomValue } from 'jotai'
import { ProgressBar } from '@/ui/windows/ProgressBar'
import { usePlanning } from '../board/planningContext'

/** Shows over the board that the selection is being saved. */
export function SavingSelectionIndicator() {
  const isSaving = useAtomValue(usePlanning().atoms.isSavingSelectionAtom)
  return isSaving && <ProgressBar positionAbsolute />
}

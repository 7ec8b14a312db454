import { IconGlyph } from '@/ui/icons/IconGlyph'
import { useSelectionContext } from '@/ui/selection/context'

interface SelectionCheckboxProps {
  isChecked: boolean
  /** By default where one thing at most can be selected. */
  asRadio?: boolean
}

/** Shows whether something is selected; what stands around it does the selecting. */
export function SelectionCheckbox({ isChecked, asRadio }: SelectionCheckboxProps) {
  const isSingle = useSelectionContext()?.mode === 'Single'
  const [checked, unchecked] =
    asRadio || isSingle
      ? (['dot-circle', 'circle-outline'] as const)
      : (['check-square', 'square-outline'] as const)
  return (
    <IconGlyph icon={isChecked ? checked : unchecked} color={isChecked ? 'primary' : undefined} size="lg" />
  )
}

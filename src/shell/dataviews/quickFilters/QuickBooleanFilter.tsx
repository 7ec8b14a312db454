/*
 * Offers yes, no or all for one field and keeps the choice as that field's condition in the
 * surrounding filter.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { YesNoSelect } from '@/ui/inputs/choices/YesNoSelect'
import type { QuickInputProps } from './quickInput'
import { SelectBox } from './SelectBox'
import { useQuickFilterValue } from './useQuickFilterValue'

export function QuickBooleanFilter({ option }: QuickInputProps) {
  const word = useBundleTranslator('words')
  // A condition whose value isn't a boolean shows as no choice. Choosing no stores { value: false
  // }, which still counts as given, while clearing passes undefined.
  const { value: condition, setValue } = useQuickFilterValue(option)
  return (
    <SelectBox>
      <YesNoSelect
        nullable
        aria-label={option.label}
        placeholder={word('all')}
        value={typeof condition?.value === 'boolean' ? condition.value : null}
        onChange={(value) => setValue(value === null ? undefined : { value })}
      />
    </SelectBox>
  )
}

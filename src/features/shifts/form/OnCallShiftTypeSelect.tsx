import { useBundleTranslator } from '@/core/i18n/useI18n'
import { OnCallShiftType } from '@/domain/enums/shifts'
import { EnumSelect, type EnumSelectProps } from '@/ui/select/EnumSelect'

type OnCallShiftTypeSelectProps = Omit<
  EnumSelectProps<OnCallShiftType | null, OnCallShiftType>,
  'enumeration' | 'nullOption'
>

/** Whether a shift is a normal one, or which kind of on-call duty. */
export function OnCallShiftTypeSelect(props: OnCallShiftTypeSelectProps) {
  const t = useBundleTranslator('components.gui.radio.shift-flow-preset')
  return (
    <EnumSelect
      {...props}
      enumeration={OnCallShiftType}
      nullOption={{ label: t('normal.title'), icon: 'star', color: 'secondary' }}
    />
  )
}

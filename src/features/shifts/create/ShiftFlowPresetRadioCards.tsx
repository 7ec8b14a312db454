/*
 * Turns each flow preset into a radio card with its label, icon, colour and three checks on what
 * workers and clients can do. The remaining form control props go to the select untouched.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { useEnumLabel } from '@/core/i18n/useTranslateEnum'
import { ShiftFlowPreset } from '@/domain/enums/shifts'
import type { FormControlProps } from '@/ui/forms/engine/useFormControl'
import { RadioCardSelect } from '@/ui/inputs/choices/RadioCardSelect'

interface ShiftFlowPresetRadioCardsProps extends FormControlProps<ShiftFlowPreset> {
  /** The presets to choose from, in this order. */
  only?: readonly ShiftFlowPreset[]
}

/** How open shifts get filled: who sees them, and who may book. */
export function ShiftFlowPresetRadioCards({
  only = ShiftFlowPreset.keys,
  ...control
}: ShiftFlowPresetRadioCardsProps) {
  const t = useBundleTranslator('components.gui.radio.shift-flow-preset')
  const getLabel = useEnumLabel(ShiftFlowPreset)
  const options = only.map((key) => {
    const preset = ShiftFlowPreset.enum[key]
    // The checks look at whether a flag is present, not at its value, so a flag set to false would
    // still count. The first is reversed: a preset with none of the flags shows as visible, but
    // not bookable by workers or clients.
    return {
      value: key,
      title: getLabel(key),
      icon: preset.icon,
      color: preset.color,
      checks: [
        { label: t('visible-for-workers'), checked: !('workerCannotSeeShift' in preset) },
        { label: t('worker-can-book'), checked: 'workerCanBook' in preset },
        { label: t('client-can-book'), checked: 'clientCanBook' in preset },
      ],
    }
  })
  return <RadioCardSelect {...control} options={options} />
}

/*
 * Sets up `NumberInput` for whole minutes from 0 to 360, and converts when the form holds hours.
 * The caller's props come after these defaults and can replace them; a `transformValue` of its own
 * goes before `valueType`.
 */
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { TransformValue } from '@/ui/forms/engine/useFormControl'
import { modelIcons } from '@/ui/icons/modelIcons'
import { NumberInput, type NumberInputProps } from './NumberInput'

interface BreaktimeInputProps extends NumberInputProps {
  hideIcon?: boolean
  /** What the field holds; what is typed is always in minutes. */
  valueType?: 'minutes' | 'hours'
}

/**
 * Half an hour is shown as 30, and 45 minutes are stored as 0.75. Rounding keeps the minutes
 * whole: 0.33 hours give 20, not 19.8. Nothing counts as 0 in both directions.
 */
const hoursAsMinutes: TransformValue<number | null> = {
  cast: (hours: number | null | undefined) => Math.round((hours ?? 0) * 60),
  uncast: (minutes) => (minutes ?? 0) / 60,
}

/** The length of a break. */
export function BreaktimeInput({ hideIcon, valueType = 'minutes', ...props }: BreaktimeInputProps) {
  const word = useBundleTranslator('words')
  return (
    <NumberInput
      icon={hideIcon ? undefined : modelIcons.breaktime.icon}
      min={0}
      max={360}
      step={5}
      precision={0}
      isMinutes
      endLabel={word('minute-short')}
      {...props}
      transformValue={props.transformValue ?? (valueType === 'minutes' ? undefined : hoursAsMinutes)}
    />
  )
}

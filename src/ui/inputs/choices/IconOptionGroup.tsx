/*
 * Draws a row of icon buttons and shows as active the one whose value equals the bound value; a
 * click hands that button's value to `useFormControl`. The buttons keep no choice of their own, so
 * which one is active follows the control alone.
 */
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconButton } from '@/ui/buttons/IconButton'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import type { IconName } from '@/ui/icons/iconNames'
import { Flex } from '@/ui/primitives/layout/Flex'

interface IconOption<Value> {
  value: Value
  label: string
  icon: IconName
  color?: ThemeColorName
  /** Says more than the label. */
  tooltip?: string
}

interface IconOptionGroupProps<Value> extends FormControlProps<Value> {
  options: readonly IconOption<Value>[]
}

/** A choice out of a few that their icons tell apart. */
export function IconOptionGroup<Value extends string>({ options, ...props }: IconOptionGroupProps<Value>) {
  const control = useFormControl<Value>(props)
  return (
    <Flex role="group" {...control.groupAttributes}>
      {options.map(({ value, label, icon, color = 'primary', tooltip }) => {
        // Values are strings, so `===` is enough. A bound value that is not among the options
        // leaves every button inactive, and a click on the active button sends the same value
        // again.
        const isActive = value === control.value
        return (
          <IconButton
            key={value}
            icon={icon}
            title={label}
            tooltip={tooltip ? { title: label, label: tooltip } : undefined}
            tooltipPlacement="bottom-center"
            size="large"
            variant={isActive ? color : 'body'}
            isActive={isActive}
            aria-pressed={isActive}
            onClick={() => control.onChange(value)}
          />
        )
      })}
    </Flex>
  )
}

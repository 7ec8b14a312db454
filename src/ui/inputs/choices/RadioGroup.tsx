import styled from '@emotion/styled'
import { type ComponentType, type ReactNode, useId } from 'react'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { useOfferedChoice } from '@/ui/forms/useOfferedChoice'
import { Text } from '@/ui/primitives/text/Text'
import { fontSize, ownProps, type SpaceProps, space, spaceProp } from '@/ui/theme/styles'
import { type RadioGroupOption, RadioOption, type RadioOptionProps } from './RadioOption'

interface RadioGroupProps<Value> extends FormControlProps<Value>, Pick<SpaceProps, 'margin' | 'padding'> {
  options: readonly RadioGroupOption<Value>[]
  horizontal?: boolean
  hideLabels?: boolean
  hideRadios?: boolean
  /** Draws each option in place of `RadioOption`. */
  CustomRadioItem?: ComponentType<RadioOptionProps<Value>>
  /** Above the options. */
  label?: ReactNode
}

/** A choice of one, with every option in sight. */
export function RadioGroup<Value>(props: RadioGroupProps<Value>) {
  const { options, horizontal, hideLabels, hideRadios, padding, margin, label, ...controlProps } = props
  const { CustomRadioItem: Item = RadioOption, ...binding } = controlProps
  const control = useFormControl<Value>(binding)
  const id = useId()
  useOfferedChoice(
    control,
    options.some(({ value }) => value === control.value),
  )
  return (
    <Group
      role="radiogroup"
      aria-labelledby={label ? id : undefined}
      {...control.groupAttributes}
      padding={padding}
      margin={margin}
    >
      {label && (
        <Text id={id} muted>
          {label}
        </Text>
      )}
      <Options horizontal={horizontal}>
        {options.map((option) => (
          <Item
            key={option.key ?? String(option.value)}
            option={option}
            hideLabel={hideLabels}
            hideRadio={hideRadios}
            isSelected={option.value === control.value}
            onSelect={({ value }) => control.onChange(value)}
            name={id}
          />
        ))}
      </Options>
    </Group>
  )
}

const Group = styled('div', ownProps())<SpaceProps>`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  min-width: 0;
  padding: ${spaceProp('padding')};
  margin: ${spaceProp('margin')};
  font-size: ${fontSize(2)};
  user-select: none;
`

const Options = styled('div', ownProps())<{ horizontal?: boolean }>`
  display: flex;
  flex-flow: ${({ horizontal }) => (horizontal ? 'row wrap' : 'column')};
  align-items: ${({ horizontal }) => (horizontal ? 'center' : 'flex-start')};
  gap: ${({ horizontal, theme }) => space(...(horizontal ? [2, 4] : [1]))({ theme })};
`

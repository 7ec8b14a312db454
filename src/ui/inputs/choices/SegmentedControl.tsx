import styled from '@emotion/styled'
import { useId } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { useOfferedChoice } from '@/ui/forms/useOfferedChoice'
import {
  ownProps,
  radius,
  type SpaceProps,
  solidColor,
  spaceProp,
  surfaceBackground,
} from '@/ui/theme/styles'
import { SegmentedControlOption, type SegmentOption } from './SegmentedControlOption'

export interface SegmentedControlProps<Value>
  extends FormControlProps<Value | null>,
    Pick<SpaceProps, 'margin'> {
  options: readonly SegmentOption<Value>[]
  /** Choosing the chosen option again leaves none chosen. */
  nullable?: boolean
  /** Takes the free space. */
  fill?: boolean
  fontSize?: number
}

/** A choice out of a few, side by side. */
export function SegmentedControl<Value>(props: SegmentedControlProps<Value>) {
  const { options, nullable, fill, fontSize, margin, ...controlProps } = props
  const control = useFormControl<Value | null>(controlProps)
  const name = useId()
  const position = options.findIndex(({ value }) => value === control.value)
  const selected = options[position]
  useOfferedChoice(control, selected !== undefined)

  const handleSelect = ({ value }: SegmentOption<Value>) =>
    control.onChange(nullable && value === control.value ? null : value)

  return (
    <Frame role="radiogroup" {...control.groupAttributes} fill={fill} margin={margin}>
      {selected && (
        <Highlight color={selected.color ?? 'primary'} count={options.length} position={position} />
      )}
      <Segments>
        {options.map((option) => (
          <SegmentedControlOption
            key={option.key ?? String(option.value)}
            option={option}
            isSelected={option === selected}
            onSelect={handleSelect}
            fontSize={fontSize}
            name={name}
          />
        ))}
      </Segments>
    </Frame>
  )
}

const Frame = styled('div', ownProps('fill'))<{ fill?: boolean } & SpaceProps>`
  position: relative;
  flex: ${({ fill }) => (fill ? 1 : 0)} 0 auto;
  max-width: 100%;
  margin: ${spaceProp('margin')};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  print-color-adjust: exact;
  overflow: hidden;
`

const Segments = styled.div`
  position: relative;
  display: grid;
  grid-auto-flow: column;
  grid-auto-columns: minmax(0, 1fr);
  border-radius: inherit;
`

interface HighlightProps {
  color: ThemeColorName
  count: number
  position: number
}

const Highlight = styled('div', ownProps('color'))<HighlightProps>`
  position: absolute;
  inset: 0 auto 0 0;
  width: ${({ count }) => 100 / count}%;
  translate: ${({ position }) => position * 100}%;
  border-radius: inherit;
  background: ${({ color, theme }) => solidColor(color)({ theme })};
  transition: 200ms;
  transition-property: translate, background-color;
`

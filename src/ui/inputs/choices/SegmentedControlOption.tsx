import styled from '@emotion/styled'
import { type ReactNode, useRef } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { hoverMedia, mobileMedia } from '@/ui/layout/breakpoints'
import { contrastColor, fontSizeProp, ownProps, readableColor, visibleColor } from '@/ui/theme/styles'
import { RadioMark, radioAttributes } from './RadioMark'

export interface SegmentOption<Value = unknown> {
  value: Value
  label?: ReactNode
  icon?: IconName
  color?: ThemeColorName
  /** By default the value. */
  key?: string
}

interface SegmentedControlOptionProps<Value> {
  option: SegmentOption<Value>
  isSelected: boolean
  isDisabled?: boolean
  onSelect: (option: SegmentOption<Value>) => void
  fontSize?: number
  /** Shared by the options of one control. */
  name?: string
}

/** In milliseconds: as long as systems wait for the second half of a double click. */
const doubleClick = 500

/** One segment, above the highlight of its control. */
export function SegmentedControlOption<Value>(props: SegmentedControlOptionProps<Value>) {
  const { option, isSelected, isDisabled, onSelect, fontSize = 2, name } = props
  // as the highlight below it, once it is selected
  const { label, icon, color = isSelected ? 'primary' : 'secondary' } = option
  const pressedAt = useRef(Number.NEGATIVE_INFINITY)

  function handlePress() {
    const isSecond = performance.now() - pressedAt.current < doubleClick
    pressedAt.current = performance.now()
    // who clicks everything twice would always let go what was just chosen
    if (!(isSelected && isSecond)) onSelect(option)
  }

  return (
    <Segment color={color} isSelected={isSelected} isDisabled={isDisabled} fontSize={fontSize}>
      <RadioMark
        {...radioAttributes(isSelected, handlePress)}
        onKeyDown={(event) => {
          if (event.key !== ' ' || !isSelected) return
          // no click follows when the option is chosen already
          event.preventDefault()
          onSelect(option)
        }}
        name={name}
        disabled={isDisabled}
        color={color}
        isHidden
      />
      {icon && <IconGlyph icon={icon} inline />}
      <span>{label}</span>
    </Segment>
  )
}

interface SegmentLook {
  color: ThemeColorName
  isSelected: boolean
  isDisabled?: boolean
  fontSize: number
}

const Segment = styled('label', ownProps('color', 'fontSize'))<SegmentLook>`
  position: relative;
  display: flex;
  align-items: center;
  justify-content: center;
  min-width: 0;
  padding: 1em 2em;
  border-radius: inherit;
  color: ${({ color, isSelected, theme }) => (isSelected ? contrastColor : readableColor)(color)({ theme })};
  font-size: ${fontSizeProp()};
  text-align: center;
  overflow-wrap: anywhere;
  opacity: ${({ isDisabled }) => (isDisabled ? 0.5 : 1)};
  cursor: ${({ isDisabled }) => (isDisabled ? 'not-allowed' : 'pointer')};
  transition: color 200ms;
  user-select: none;

  &:has(:focus-visible) {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -3px;
  }

  ${hoverMedia} {
    &:hover > span:last-of-type {
      text-decoration: ${({ isDisabled }) => (isDisabled ? 'none' : 'underline')};
    }
  }

  ${mobileMedia} {
    min-height: 44px;
    padding: 0.5em;
  }

  /* with large letters the icon stands above the label */
  @container (max-width: 14rem) {
    flex-wrap: wrap;
  }
`

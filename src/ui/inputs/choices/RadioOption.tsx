/*
 * Draws an option as a label around a native radio input, so that a click on the icon or text
 * reaches the input as well. It keeps no state: `isSelected` comes in from outside, and a choice
 * goes out through `onSelect` with the whole option. Colour and focus outline sit on the row, so
 * they still show when the radio button itself is hidden.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '@/ui/icons/IconGlyph'
import type { IconName } from '@/ui/icons/iconNames'
import { hoverMedia, touchMedia } from '@/ui/layout/breakpoints'
import { Tooltip } from '@/ui/overlays/Tooltip'
import { ownProps, readableColor, space, visibleColor } from '@/ui/theme/styles'
import { RadioMark, radioAttributes } from './RadioMark'

export interface RadioGroupOption<Value = unknown> {
  value: Value
  label?: ReactNode
  icon?: IconName
  color?: ThemeColorName
  isDisabled?: boolean
  /** By default the value. */
  key?: string
}

export interface RadioOptionProps<Value = unknown> {
  option: RadioGroupOption<Value>
  /** Shows the icon alone; the label is in its tooltip. */
  hideLabel?: boolean
  hideRadio?: boolean
  isSelected: boolean
  onSelect: (option: RadioGroupOption<Value>) => void
  /** Shared by the options of one group. */
  name?: string
}

/** One option of a `RadioGroup`. */
export function RadioOption<Value>(props: RadioOptionProps<Value>) {
  const { option, hideLabel, hideRadio, isSelected, onSelect, name } = props
  const { label, icon, color = 'secondary', isDisabled } = option
  // Needs both: an option without an icon keeps its text even with `hideLabel`, as it would
  // otherwise have nothing to show in its place.
  const showsIconAlone = Boolean(icon && hideLabel)
  return (
    <Row color={color} isSelected={isSelected} isDisabled={isDisabled}>
      <RadioMark
        {...radioAttributes(isSelected, () => onSelect(option))}
        name={name}
        disabled={isDisabled}
        aria-label={showsIconAlone && typeof label === 'string' ? label : undefined}
        color={isDisabled ? 'muted' : color}
        isHidden={hideRadio || showsIconAlone}
      />
      {showsIconAlone ? (
        <Tooltip trigger={<IconGlyph icon={icon} />} label={label} color="primary" />
      ) : (
        <>
          {icon && <IconGlyph icon={icon} color={isDisabled ? 'muted' : color} />}
          <span>{label}</span>
        </>
      )}
    </Row>
  )
}

interface RowLook {
  color: ThemeColorName
  isSelected: boolean
  isDisabled?: boolean
}

/**
 * `position: relative` anchors the hidden radio button, which is placed absolutely along the foot
 * of this row. Disabled goes before selected: an option that is both is drawn muted at half
 * opacity, not in its own colour. The outline is drawn here because a hidden input has opacity 0
 * and its own would not be seen.
 */
const Row = styled('label', ownProps('color'))<RowLook>`
  position: relative;
  display: flex;
  align-items: center;
  gap: ${space(1)};
  color: ${({ color, isSelected, isDisabled, theme }) =>
    isDisabled || isSelected ? readableColor(isDisabled ? 'muted' : color)({ theme }) : 'inherit'};
  opacity: ${({ isDisabled }) => (isDisabled ? 0.5 : 1)};
  cursor: ${({ isDisabled }) => (isDisabled ? 'not-allowed' : 'pointer')};

  &:has(input:focus-visible) {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: 2px;
  }

  input:focus-visible {
    outline: none;
  }

  ${hoverMedia} {
    &:hover {
      ${({ color, isDisabled, theme }) => !isDisabled && `color: ${readableColor(color)({ theme })};`}
    }
  }

  ${touchMedia} {
    min-width: 44px;
    min-height: 44px;
  }
`

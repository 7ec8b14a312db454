import styled from '@emotion/styled'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { ownProps, themeColor, visibleColor } from '@/ui/theme/styles'

interface RadioMarkProps {
  color: ThemeColorName
  /** Keeps the radio button for keyboard and screen reader alone. */
  isHidden?: boolean
}

const hidden = `
  position: absolute;
  inset: auto 0 0;
  width: 100%;
  height: 4px;
  opacity: 0;
`

/** The radio button of an option that is drawn as something else; hidden it lies along the foot of the option. */
export const RadioMark = styled('input', ownProps('color'))<RadioMarkProps>`
  appearance: none;
  flex: none;
  width: 20px;
  height: 20px;
  margin: 0;
  border: 2px solid ${({ color, theme }) => visibleColor(color)({ theme })};
  border-radius: 50%;
  background: ${themeColor('inputBackground')} content-box;
  print-color-adjust: exact;
  cursor: inherit;

  &:checked {
    padding: 3px;
    background-color: ${({ color, theme }) => visibleColor(color)({ theme })};
  }

  ${({ isHidden }) => isHidden && hidden}
`

/** The attributes that make a radio button out of an option. */
export const radioAttributes = (isSelected: boolean, onSelect: () => void) =>
  ({
    type: 'radio',
    checked: isSelected,
    // a click also comes when the option is chosen already, and when the arrow keys choose it
    onClick: onSelect,
    onChange: () => {},
  }) as const

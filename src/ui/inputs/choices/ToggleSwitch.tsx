/*
 * Draws a native checkbox as a sliding switch, so the browser itself keeps the checked state, the
 * space bar and the disabled behaviour. The caller's props are spread after the defaults but
 * before the type: a caller may replace the role or the tab index, yet the input stays a checkbox.
 * One function writes the hover rules, both for the `hover` prop and for a real pointer.
 */
import styled from '@emotion/styled'
import type { ComponentProps } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { hoverMedia } from '@/ui/layout/breakpoints'
import { contrastColor, ownProps, radius, type Themed, themeColor } from '@/ui/theme/styles'

interface ToggleSwitchProps extends Omit<ComponentProps<'input'>, 'type' | 'color'> {
  color?: ThemeColorName
  /** Draws it as under the pointer, which is on something around it. */
  hover?: boolean
}

/** A checkbox that looks like a switch. */
export const ToggleSwitch = ({ color = 'primary', disabled, readOnly, ...props }: ToggleSwitchProps) => (
  <Switch
    role="switch"
    color={disabled ? 'muted' : color}
    disabled={disabled}
    // a switch that only shows a value takes no focus
    tabIndex={readOnly ? -1 : undefined}
    aria-readonly={readOnly}
    readOnly={readOnly}
    {...props}
    type="checkbox"
  />
)

interface SwitchLook {
  color: ThemeColorName
  hover?: boolean
}

/**
 * The theme helpers give functions of the props, so each is called at once with the theme to get a
 * plain colour. Dark mode takes shades of the input background, light mode has fixed greys.
 */
const offColors = ({ theme }: Themed) =>
  theme.isDarkMode
    ? {
        track: themeColor('inputBackground', '700')({ theme }),
        hovered: themeColor('inputBackground', '900')({ theme }),
        knob: themeColor('inputBackground', '200')({ theme }),
      }
    : { track: '#ddd', hovered: '#ccc', knob: '#fff' }

/**
 * Placed at the top level when `hover` is set, and inside `&:hover` otherwise, so `&` stands for
 * another selector in each place. The checked rule has one more pseudo-class and so wins over the
 * first. The zero duration shows the hover colour at once, while leaving still fades in 100ms.
 */
const hoverStyle = ({ color, theme }: SwitchLook & Themed) => `
  &:not(:disabled) {
    background: ${offColors({ theme }).hovered};
    transition-duration: 0s;
  }
  &:checked:not(:disabled) {
    background: ${themeColor(color, '700')({ theme })};
  }
`

/**
 * The sizes depend on each other. The knob starts (1.6 - 1.1667) / 2 = 0.2167em from the left;
 * moved by 0.9em it leaves 2.5 - 0.2167 - 0.9 - 1.1667 = 0.2167em on the right. Change one and the
 * knob is off centre in one of its states.
 */
const Switch = styled('input', ownProps('color'))<SwitchLook>`
  appearance: none;
  position: relative;
  flex: none;
  display: inline-block;
  width: 2.5em;
  height: 1.6em;
  margin: 0;
  border-radius: ${radius('full')};
  background: ${({ theme }) => offColors({ theme }).track};
  font-size: inherit;
  print-color-adjust: exact;
  cursor: pointer;
  transition: background-color 100ms;

  /* the knob */
  &::before {
    content: '';
    position: absolute;
    top: calc((1.6em - 1.1667em) / 2);
    left: calc((1.6em - 1.1667em) / 2);
    width: 1.1667em;
    height: 1.1667em;
    border-radius: 50%;
    background: ${({ theme }) => offColors({ theme }).knob};
    transition: 100ms;
    transition-property: translate, background-color;
  }

  /* a wider place to tap */
  &::after {
    content: '';
    position: absolute;
    inset: -0.5em;
  }

  &:checked {
    background: ${({ color, theme }) => themeColor(color)({ theme })};

    &::before {
      translate: 0.9em;
      background: ${({ color, theme }) => contrastColor(color)({ theme })};
    }
  }

  &:disabled,
  &:read-only[aria-readonly='true'] {
    cursor: inherit;
  }

  ${(props) => props.hover && hoverStyle(props)}

  ${hoverMedia} {
    &:hover {
      ${hoverStyle}
    }
  }
`

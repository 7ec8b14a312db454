/*
 * Puts a frame around an input and lines up icon, labels, lock and state mark beside it. The
 * component passes all its props on to the styled box, which turns some of them into CSS, and to
 * the state mark, which picks one of several icons. The box reacts to the input inside it through
 * :focus-within and :has, so it needs no state of its own. Its rules depend on their order: the
 * danger border follows the focus style to win over it, and the transparent variant comes last
 * with a doubled selector to undo the frame.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { Text } from '@/ui/primitives/text/Text'
import { IconGlyph } from '../icons/IconGlyph'
import { hoverMedia, touchMedia } from '../layout/breakpoints'
import { IconWithTooltip } from '../overlays/IconWithTooltip'
import {
  colorAlpha,
  contrastColor,
  fontSize,
  ownProps,
  radius,
  readableColor,
  space,
  type Themed,
  themeColor,
} from '../theme/styles'
import type { InputWrapperProps } from './inputWrapperProps'

/** The frame around an input, with what stands beside it. */
export function InputWrapper({ children, ...props }: InputWrapperProps & { children?: ReactNode }) {
  // The magnifying glass is only a default: an icon that is passed replaces it, also in a search
  // field.
  const { search, icon = search ? 'search' : undefined, iconColor, readOnly } = props
  return (
    <InputWrapperBox {...props}>
      {icon && <StartIcon icon={icon} color={iconColor} fixedWidth />}
      <Label text={props.beginLabel} color={props.beginLabelColor} />
      {children}
      {readOnly && <IconGlyph icon="lock" color="muted" />}
      <StateMark {...props} />
      <Label text={props.endLabel} color={props.endLabelColor} />
    </InputWrapperBox>
  )
}

/**
 * Renders nothing for a missing or empty text, since even an empty span would take up a gap in the
 * row. The tests are explicit because a plain check for truth would also drop the number 0, which
 * is a proper label.
 */
const Label = ({ text, color = 'muted' }: { text: ReactNode; color?: ThemeColorName }) =>
  text === undefined || text === null || text === '' ? null : <Text color={color}>{text}</Text>

/**
 * Undefined for isValid means not judged and gives no mark; only an explicit false brings the
 * warning. An errorTooltip shows its warning whatever isValid says, so with isValid true both the
 * check and the warning appear. It replaces the plain warning, so there are never two of those.
 */
function StateMark({ isLoading, isValid, errorTooltip }: InputWrapperProps) {
  // Loading goes before everything else: an earlier verdict stays hidden until it ends.
  if (isLoading) return <IconGlyph icon="spinner" color="primary" spin />
  return (
    <>
      {isValid && <IconGlyph icon="check-circle" color="success" />}
      {errorTooltip ? (
        <IconWithTooltip
          icon="exclamation-triangle"
          color="danger"
          name={typeof errorTooltip === 'string' ? errorTooltip : undefined}
          tooltip={{ label: errorTooltip }}
        />
      ) : (
        isValid === false && <IconGlyph icon="exclamation-triangle" color="danger" />
      )}
    </>
  )
}

/**
 * What the box may use for its styling. Validity is missing on purpose of the CSS: the red border
 * follows aria-invalid on the input inside, so isValid alone changes the mark but not the frame. A
 * width of 160 becomes 160 / 16 = 10rem and stops the box from growing, a string is taken as it
 * is, and without a width the box fills the row.
 */
type BoxProps = Pick<
  InputWrapperProps,
  'hasFocus' | 'square' | 'transparent' | 'search' | 'readOnly' | 'width'
>

// the fill alone: hundreds of elements with an opacity of their own make a page slow to draw
const StartIcon = styled(IconGlyph)`
  fill-opacity: 0.5;
  transition: fill-opacity 200ms;
`

/** A width in pixels is meant for letters of the usual size, and grows with them. */
const cssWidth = ({ width }: BoxProps) =>
  width === undefined
    ? ''
    : `flex: none; width: ${typeof width === 'number' ? `${width / 16}rem` : width}; max-width: 100%;`

/**
 * Used for real focus within the box and for hasFocus, which lets a caller show it without. The
 * inset shadow thickens the border of 1 pixel to 2 without moving the content. The transparent
 * outline is there for forced colours, where browsers drop shadows but give outlines a visible
 * colour. It takes a finished colour, so callers resolve the theme first.
 */
const focusStyle = (color: string) => `
  border-color: ${color};
  box-shadow: inset 0 0 0 1px ${color};
  outline: 3px solid transparent;

  > .icon > svg {
    fill-opacity: 1;
  }
`

/** With its border, in pixels: inputs, selects and buttons stand in one row. */
export const controlHeight = { desk: 42, touch: 44 }

/** Below 16 pixels phones zoom in on a field that is tapped. */
const touchFontSize = ({ theme }: Themed) => `max(16px, ${fontSize(2)({ theme })})`

/** The frame alone, for editors that draw their own content. */
export const InputWrapperBox = styled('div', ownProps('width'))<BoxProps>`
  flex: 1 1 auto;
  display: flex;
  align-items: center;
  gap: ${space(2)};
  min-width: 0;
  min-height: ${controlHeight.desk}px;
  padding: ${space(0, 2)};
  border: 1px solid ${themeColor('inputBorder')};
  border-radius: ${({ square, theme }) => (square ? 0 : radius()({ theme }))};
  background: ${themeColor('inputBackground')};
  color: ${contrastColor('inputBackground')};
  font-size: ${fontSize(2)};
  transition: 200ms;
  transition-property: border-color, box-shadow, opacity;
  ${cssWidth}

  ${hoverMedia} {
    &:hover {
      border-color: ${themeColor('inputFocus', '300')};
    }
  }

  &:focus-within {
    ${({ theme }) => focusStyle(themeColor('inputFocus')({ theme }))}
  }

  ${({ hasFocus, theme }) => hasFocus && focusStyle(themeColor('inputFocus')({ theme }))}

  &:has([aria-invalid='true']) {
    border-color: ${themeColor('danger')};

    &:focus-within {
      box-shadow: inset 0 0 0 1px ${themeColor('danger')};
    }
  }

  /* icons and labels keep their width: the input gives way */
  > span {
    flex: none;
  }

  input:not([type='checkbox'], [type='radio']),
  textarea {
    flex: 1 1 auto;
    width: 100%;
    min-width: 0;
    padding: ${space(2, 0)};
    border: none;
    outline: none;
    /* not to be seen, but Safari on a computer goes by it: it greys the day that an empty date shows */
    background: ${colorAlpha('inputBackground', 0)};
    color: inherit;
    font-size: ${fontSize(2)};

    &:placeholder-shown {
      text-overflow: ellipsis;
    }

    &::placeholder {
      color: ${readableColor('muted')};
    }

    &:read-only {
      opacity: 0.75;
      cursor: not-allowed;
    }

    &:disabled {
      opacity: 0.5;
    }

    /* browsers colour a filled-in field; a transition that never ends keeps the field's own colours */
    &:autofill {
      transition: background-color 0s 600000s, color 0s 600000s;
    }
  }

  input[type='number'] {
    appearance: textfield;

    &::-webkit-inner-spin-button,
    &::-webkit-outer-spin-button {
      appearance: none;
      margin: 0;
    }
  }

  input[type='time'] {
    min-height: 36px;
  }

  ${touchMedia} {
    min-height: ${controlHeight.touch}px;
    font-size: ${touchFontSize};

    input,
    textarea {
      font-size: ${touchFontSize} !important;
    }

    input:not([type='checkbox'], [type='radio']) {
      height: ${controlHeight.touch - 2}px;
      padding-block: 0;
    }
  }

  ${({ transparent, theme }) =>
    transparent &&
    `&&, &&:focus-within {
      min-height: 0;
      padding: 0;
      border: none;
      border-radius: 0;
      background: none;
      box-shadow: none;
      color: inherit;
      font-size: inherit;
    }
    &&:focus-within { box-shadow: 0 1px ${themeColor('inputFocus')({ theme })}; }
    && input, && textarea { font-size: inherit; }`}
`

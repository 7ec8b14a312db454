/*
 * Draws a button that steps through a list of options and hands the next value to onChange. The
 * current value comes from the form control, so the button keeps no position of its own and finds
 * it again at each render.
 */
import styled from '@emotion/styled'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { hoverMedia, touchMedia } from '@/ui/layout/breakpoints'
import { colorAlpha, fontSize, fontWeight, radius, readableColor, space } from '@/ui/theme/styles'

interface OperatorToggleProps<Value> extends FormControlProps<Value> {
  options: readonly { value: Value; label: string }[]
  /** Names it while no value is chosen. */
  'aria-label'?: string
}

/** A small button that shows one of a few values and goes to the next at every press. */
export function OperatorToggle<Value>({ options, ...props }: OperatorToggleProps<Value>) {
  const { value, onChange, inputAttributes } = useFormControl(props)
  // Values are compared with ===. A value that isn't among the options gives -1, and then no label
  // is shown.
  const position = options.findIndex((option) => option.value === value)
  const chosen = options[position]

  function handleClick() {
    // Of three options, position 2 leads to 3 % 3 = 0, the first again; -1 also leads to 0. An
    // empty list gives no next option, so nothing changes.
    const next = options[(position + 1) % options.length]
    if (next) onChange(next.value)
  }

  // The aria-label is left off once a value is chosen, since it would hide the visible label from
  // screen readers.
  return (
    <ToggleButton
      aria-label={chosen ? undefined : props['aria-label']}
      {...inputAttributes}
      type="button"
      onClick={handleClick}
    >
      {chosen?.label}
    </ToggleButton>
  )
}

const ToggleButton = styled.button`
  flex: none;
  min-width: 3rem;
  min-height: 2.5rem;
  padding: ${space(1, 2)};
  border-radius: ${radius()};
  background: ${colorAlpha('secondary', 0.1)};
  color: ${readableColor('secondary', 0.1)};
  font-size: ${fontSize(1)};
  font-weight: ${fontWeight('bold')};
  white-space: nowrap;
  cursor: pointer;

  ${touchMedia} {
    min-height: 44px;
  }

  ${hoverMedia} {
    &:hover {
      background: ${colorAlpha('secondary', 0.2)};
    }
  }
`

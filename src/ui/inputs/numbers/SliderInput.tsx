/*
 * Draws a range input whose rail is coloured up to the handle, with optional texts under it. The
 * control's value, or `min` without one, becomes a fraction between the ends; the same calculation
 * fills the rail and places the marks, so the two agree. Moving the handle gives the form a
 * number.
 */
import styled from '@emotion/styled'
import { type ComponentProps, useId } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import {
  colorAlpha,
  fontSize,
  ownProps,
  readableColor,
  space,
  surfaceBackground,
  themeColor,
} from '@/ui/theme/styles'

interface SliderInputProps
  extends FormControlProps<number>,
    Pick<ComponentProps<'input'>, 'aria-label' | 'step'> {
  min?: number
  max?: number
  color?: ThemeColorName
  /** Texts under the slider, by value. */
  marks?: Readonly<Record<number, string>>
}

/** A number that is chosen by its place between two others. */
export function SliderInput({
  min = 0,
  max = 100,
  step,
  color = 'secondary',
  marks,
  'aria-label': label,
  ...binding
}: SliderInputProps) {
  const control = useFormControl<number>(binding)
  // Without a value the handle stands at the low end, but nothing is stored until it is moved.
  const value = control.value ?? min
  // Ties the input to its own marks, also when several sliders are on one page.
  const listId = useId()
  // Gives 0 at `min` and 1 at `max`: between 10 and 20, the value 15 gives 0.5. The two ends have
  // to differ, as their distance is divided by.
  const placeOf = (each: number) => (each - min) / (max - min)
  return (
    <Column>
      <Range
        {...control.inputAttributes}
        type="range"
        aria-label={label}
        list={marks && listId}
        min={min}
        max={max}
        step={step}
        value={value}
        color={color}
        filled={placeOf(value)}
        onChange={(event) => control.onChange(event.target.valueAsNumber)}
      />
      {marks && (
        <Marks id={listId}>
          {Object.entries(marks).map(([each, text]) => (
            <option
              key={each}
              value={each}
              label={text}
              style={{ left: `${placeOf(Number(each)) * 100}%` }}
            />
          ))}
        </Marks>
      )}
    </Column>
  )
}

const Column = styled.div`
  width: 100%;
`

interface RangeStyle {
  color: ThemeColorName
  /** The part of the rail before the handle. */
  filled: number
}

/**
 * The size of the handle in pixels, on which two other sizes rest. The rail of 6 gets a margin of
 * (18 - 6) / 2 = 6 above and below, which makes room for the handle, and the marks start 9 from
 * the side, at its middle.
 */
const thumb = 18

/**
 * The colours are set as variables on the input, so that the handle's rules can use them as well.
 * Both stops of the gradient lie at the same percentage, which gives a sharp edge: `filled` 0.25
 * colours the first 25% and leaves the rest plain.
 */
const Range = styled('input', ownProps('color', 'filled'))<RangeStyle>`
  --color: ${(props) => themeColor(props.color)(props)};
  --handle: ${themeColor('background')};
  --ring: ${(props) => colorAlpha(props.color, 0.5)(props)};
  appearance: none;
  width: 100%;
  height: 6px;
  margin: ${(thumb - 6) / 2}px 0;
  border-radius: 3px;
  background: linear-gradient(
    to right,
    var(--color) ${({ filled }) => filled * 100}%,
    ${surfaceBackground()} ${({ filled }) => filled * 100}%
  );
  cursor: pointer;

  /* a browser skips a rule that names another one's handle */
  ${['::-webkit-slider-thumb', '::-moz-range-thumb'].map(
    (handle) => `
      &${handle} {
        appearance: none;
        box-sizing: border-box;
        width: ${thumb}px;
        height: ${thumb}px;
        border: 3px solid var(--color);
        border-radius: 50%;
        background: var(--handle);
      }

      &:active${handle} {
        box-shadow: 0 0 0 5px var(--ring);
      }
    `,
  )}
`

/* as far from the ends as the middle of the handle comes */
const Marks = styled.datalist`
  position: relative;
  display: block;
  height: 1.5em;
  margin: 0 ${thumb / 2}px ${space(2)};
  color: ${readableColor('muted')};
  font-size: ${fontSize(0)};

  option {
    position: absolute;
    padding: 0;
    transform: translateX(-50%);
  }
`

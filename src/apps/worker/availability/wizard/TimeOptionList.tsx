import styled from '@emotion/styled'
import { useEffect, useId, useRef } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { type FormControlProps, useFormControl } from '@/ui/forms/engine/useFormControl'
import { RadioMark, radioAttributes } from '@/ui/inputs/choices/RadioMark'
import {
  colorAlpha,
  ownProps,
  radius,
  readableColor,
  surfaceBackground,
  themeColor,
  visibleColor,
} from '@/ui/theme/styles'

interface TimeOptionListProps extends FormControlProps<string> {
  options: readonly { value: string; label: string; color?: ThemeColorName }[]
  /** How many rows show at once. */
  size?: number
}

/** In rem: the rows grow with the letters. */
const rowHeight = 2.375

/** A choice out of a few times, below each other. */
export function TimeOptionList({ options, size, ...props }: TimeOptionListProps) {
  const control = useFormControl<string>(props)
  const name = useId()
  const list = useRef<HTMLDivElement>(null)
  const position = options.findIndex(({ value }) => value === control.value)
  const selected = options[position]

  useEffect(() => {
    const element = list.current
    if (!element || position < 0) return
    // in the middle of the list, which leaves the page where it is
    const top = ((position + 0.5) * element.scrollHeight) / options.length - element.clientHeight / 2
    element.scrollTo?.({ top, behavior: 'smooth' })
  }, [position, options.length])

  return (
    <Rows
      ref={list}
      isCut={size !== undefined && options.length > size}
      role="radiogroup"
      {...control.groupAttributes}
      style={{ maxHeight: size && `${size * rowHeight}rem` }}
    >
      {selected && (
        <Bar color={selected.color ?? 'primary'} style={{ translate: `0 ${position * rowHeight}rem` }} />
      )}
      {options.map(({ value, label, color = 'primary' }) => (
        <Row key={value} isSelected={value === control.value}>
          <RadioMark
            {...radioAttributes(value === control.value, () => control.onChange(value))}
            name={name}
            color={color}
            isHidden
          />
          {label}
        </Row>
      ))}
    </Rows>
  )
}

const Rows = styled('div', ownProps())<{ isCut: boolean }>`
  position: relative;
  flex: 1 1 auto;
  min-width: 0;
  overflow: hidden auto;
  /* where all rows show, a swipe over them is for the page */
  overscroll-behavior: ${({ isCut }) => (isCut ? 'contain' : 'auto')};
  border-radius: ${radius()};
  background: ${surfaceBackground()};
`

const Bar = styled('div', ownProps('color'))<{ color: ThemeColorName }>`
  position: absolute;
  inset: 0 0 auto;
  height: ${rowHeight}rem;
  border-left: 3px solid ${({ color, theme }) => themeColor(color)({ theme })};
  border-radius: ${radius()};
  background: ${({ color, theme }) => colorAlpha(color, 0.15)({ theme })};
  transition: translate 500ms cubic-bezier(0.34, 1.56, 0.64, 1);
`

const Row = styled('label', ownProps())<{ isSelected: boolean }>`
  position: relative;
  display: flex;
  align-items: center;
  justify-content: center;
  height: ${rowHeight}rem;
  border-radius: ${radius()};
  line-height: 1.15;
  font-variant-numeric: tabular-nums;
  color: ${({ isSelected, theme }) => readableColor(isSelected ? 'primary' : 'body')({ theme })};
  cursor: pointer;
  user-select: none;

  &:has(:focus-visible) {
    outline: 2px solid ${visibleColor('link')};
    outline-offset: -3px;
  }
`

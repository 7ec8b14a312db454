/*
 * Draws what a select has chosen, either as one line with an icon and a label or as a row of tags
 * that can be removed. Both components take options that were already looked up, and return null
 * when there are none. Both hand `isReadOnly` to a styled wrapper, where it lowers the opacity.
 */
import styled from '@emotion/styled'
import type { MouseEvent } from 'react'
import { IconGlyph } from '../icons/IconGlyph'
import { mobileMedia, orLargeLetters } from '../layout/breakpoints'
import { Tag } from '../primitives/Tag'
import { ownProps, space } from '../theme/styles'
import { OptionLabel } from './OptionLabel'
import type { SelectOption } from './option'

interface SelectedValueProps {
  id: string
  /**
   * `SelectedValue` reads just the first of these.
   */
  options: readonly SelectOption[]
  markdown?: boolean
  isReadOnly?: boolean
}

/** The one chosen option. */
export function SelectedValue({ id, options: [option], markdown, isReadOnly }: SelectedValueProps) {
  if (!option) return null
  return (
    <Single id={id} isReadOnly={isReadOnly}>
      {option.icon && <IconGlyph icon={option.icon} color={option.color} />}
      <Label>
        <OptionLabel option={option} markdown={markdown} />
      </Label>
    </Single>
  )
}

interface SelectedChipsProps extends SelectedValueProps {
  /**
   * Gets the value of the option, not its key or index. Tags of a read-only select get no handler.
   */
  onRemove: (value: unknown, event: MouseEvent) => void
}

/** All chosen options, each of which can be taken away. */
export function SelectedChips({ id, options, markdown, isReadOnly, onRemove }: SelectedChipsProps) {
  if (!options.length) return null
  return (
    <Chips id={id} isReadOnly={isReadOnly}>
      {options.map((option, index) => (
        <Tag
          key={option.key ?? index}
          label={option.label}
          markdown={markdown}
          plain
          onDelete={isReadOnly ? undefined : (event) => onRemove(option.value, event)}
        />
      ))}
    </Chips>
  )
}

interface Look {
  isReadOnly?: boolean
}

const fade = ({ isReadOnly }: Look) => (isReadOnly ? 'opacity: 0.7;' : '')

/**
 * In a flex parent, `min-width: 0` lets this shrink below the width of its text, so that the label
 * can end in an ellipsis.
 */
const Single = styled('span', ownProps())<Look>`
  display: flex;
  align-items: center;
  gap: 0.5em;
  min-width: 0;
  ${fade}
`

const Label = styled.span`
  min-width: 0;
  overflow: hidden;
  text-overflow: ellipsis;
  white-space: nowrap;

  /* a phone has no hover that shows the rest */
  ${mobileMedia}${orLargeLetters} {
    white-space: normal;
    overflow-wrap: anywhere;
  }
`

/**
 * With `display: contents` this span has no box, so the tags join the layout of the parent. Margin
 * and opacity would do nothing here, hence they are set on the child spans.
 */
const Chips = styled('span', ownProps())<Look>`
  display: contents;

  > span {
    margin: ${space(1, 0)};
    ${fade}

    ${mobileMedia}${orLargeLetters} {
      white-space: normal;
      overflow-wrap: anywhere;
    }
  }
`

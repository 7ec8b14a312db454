/*
 * Draws a row of icon buttons from a list of props. Shared props are spread first, so a button's
 * own props win over them. Extra children come after the buttons.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import { compact } from '@/core/util/lists'
import { IconButton, type IconButtonProps } from '@/ui/buttons/IconButton'
import { touchMedia } from '@/ui/layout/breakpoints'
import { radius, surfaceBackground } from '@/ui/theme/styles'

interface IconButtonBarProps extends Omit<IconButtonProps, 'children'> {
  /**
   * Empty entries are dropped, so a caller can write a condition before a button. Titles serve as
   * keys and should differ within one bar.
   */
  buttons: readonly (IconButtonProps | null | undefined | false)[]
  children?: ReactNode
}

/** Icon buttons side by side on one surface; the other props hold for all of them. */
export const IconButtonBar = ({ buttons, children, ...common }: IconButtonBarProps) => (
  <Bar>
    {compact(buttons).map((button, index) => (
      <IconButton key={button.title ?? index} {...common} {...button} />
    ))}
    {children}
  </Bar>
)

const Bar = styled.div`
  flex: none;
  display: inline-flex;
  align-items: center;
  border-radius: ${radius()};
  background: ${surfaceBackground()};

  ${touchMedia} {
    > button {
      justify-content: center;
      min-width: 40px;
      min-height: 44px;
    }
  }
`

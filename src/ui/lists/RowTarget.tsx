import styled from '@emotion/styled'
import type { MouseEvent, ReactNode } from 'react'
import { isPlainClick, isSafeAddress } from '../keyboard/address'
import type { ClickHandler } from '../keyboard/useClickHandler'
import { hoverMedia } from '../layout/breakpoints'
import { isClosingPress } from '../overlays/useOutsidePress'
import { colorAlpha, radius, space, type Themed, themeColor } from '../theme/styles'
import { belongsToOther, controls } from './rowPress'

interface RowTargetProps {
  /** The element that names the row. */
  labelId: string
  onClick?: ClickHandler
  /** Runs when the row itself does nothing else. */
  onSelect?: (event: MouseEvent) => void
  isSelected?: boolean
  /** The keyboard selects the row elsewhere. */
  hasOwnSelectControl?: boolean
  /** Where the click leads: the row is a link then, with the browser's own ways of following one. */
  address?: string
  children?: ReactNode
}

/**
 * The main area of a row: a click anywhere on it counts. The link or button that the keyboard and screen
 * readers use lies under the content, so that this may hold controls of its own. The rest of the content lets
 * the pointer through to a link.
 */
export function RowTarget({
  labelId,
  onClick,
  onSelect,
  isSelected,
  hasOwnSelectControl,
  address,
  children,
}: RowTargetProps) {
  const isLink = address !== undefined && isSafeAddress(address)

  function handleClick(event: MouseEvent<HTMLElement>) {
    if (belongsToOther(event)) return
    if (!onClick) return isClosingPress() ? undefined : onSelect?.(event)
    if (!isLink || isPlainClick(event)) onClick(event)
  }

  const name = { 'aria-labelledby': labelId, 'data-row-control': 'open' }
  return (
    <Area onClick={handleClick} data-clickable={onClick ? '' : undefined}>
      {onClick && isLink && <LinkUnder href={address} {...name} />}
      {onClick && !isLink && <ButtonUnder type="button" {...name} />}
      {!onClick && onSelect && !hasOwnSelectControl && (
        <ButtonUnder type="button" aria-pressed={isSelected} {...name} />
      )}
      {children}
    </Area>
  )
}

const Area = styled.div`
  position: relative;
  flex: 1 1 auto;
  display: flex;
  /* with large letters the texts come under the icon */
  flex-wrap: wrap;
  gap: ${space(2)};
  min-width: 0;
  padding: ${space(3)};

  > :not([data-row-control]) {
    position: relative;
  }

  > a[data-row-control] ~ * {
    pointer-events: none;

    & :is(${controls}, [data-explained]) {
      pointer-events: auto;
    }
  }

  &[data-clickable] {
    cursor: pointer;

    ${hoverMedia} {
      &:hover {
        background: ${colorAlpha('background', 0.1)};

        .row-title {
          text-decoration: underline;
        }
      }
    }
  }
`

const underStyle = ({ theme }: Themed) => `
  position: absolute;
  inset: 0;
  border: none;
  border-radius: ${radius('small')({ theme })};
  background: none;
  cursor: pointer;

  &:focus-visible {
    outline: 2px solid ${themeColor('link')({ theme })};
    outline-offset: -2px;
  }
`

const LinkUnder = styled.a(underStyle)
const ButtonUnder = styled.button(underStyle)

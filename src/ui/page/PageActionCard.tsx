import styled from '@emotion/styled'
import { type ComponentProps, isValidElement, type ReactElement, type ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { Markdown } from '@/ui/primitives/text/Markdown'
import type { ActionMeta } from '../actions/action'
import { withoutBusyPress } from '../buttons/busyPress'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { isPlainClick, isSafeAddress } from '../keyboard/address'
import { type ClickTarget, useClickHandler } from '../keyboard/useClickHandler'
import { hoverMedia, useIsTouchOrSmallScreen } from '../layout/breakpoints'
import {
  contrastColor,
  fontSize,
  ownProps,
  radius,
  readableColor,
  solidColor,
  space,
  surfaceBackground,
  themeColor,
} from '../theme/styles'

type Targets = Omit<ClickTarget, 'openLinkInNewTab' | 'keyboardShortcut'>

interface PageActionCardProps
  extends Targets,
    Omit<ComponentProps<'button'>, keyof ClickTarget | 'title' | 'color'> {
  icon?: IconName | ReactElement
  color?: ThemeColorName
  title?: ReactNode
  subTitle?: ReactNode
  meta?: readonly ActionMeta[]
  isLoading?: boolean
  /** Reads text labels of the meta line as markdown. */
  enableMarkdown?: boolean
}

/** An action of the page as a card that tells more than its name. */
export function PageActionCard({
  icon,
  color = 'primary',
  title,
  subTitle,
  meta = [],
  isLoading = false,
  enableMarkdown = false,
  href,
  linkTo,
  openLinkInNewWindow,
  onClick,
  disabled,
  ...props
}: PageActionCardProps) {
  const isTouchOrSmall = useIsTouchOrSmallScreen()
  const isOff = disabled || isLoading
  const handleClick = useClickHandler({ onClick, href, linkTo, openLinkInNewWindow, disabled: isOff })
  const address = onClick || isOff ? undefined : (href ?? linkTo)
  const hasDetails = !isTouchOrSmall && Boolean(subTitle || meta.length)
  return (
    <Card
      {...props}
      {...(address !== undefined && isSafeAddress(address)
        ? { as: 'a', href: address, onClick: (event) => isPlainClick(event) && handleClick?.(event) }
        : { type: 'button', ...withoutBusyPress(isLoading, { disabled, onClick: handleClick }) })}
    >
      <Top color={color}>
        {isLoading ? (
          <IconGlyph icon="circle-notch" size="lg" spin />
        ) : isValidElement(icon) ? (
          icon
        ) : (
          typeof icon === 'string' && <IconGlyph icon={icon} size="lg" />
        )}
        <span className="title">{title}</span>
      </Top>
      {hasDetails && (
        <Details>
          {subTitle}
          {meta.length > 0 && (
            <MetaLine>
              {meta.map((item) => (
                <MetaEntry key={item.key}>
                  {item.icon && <IconGlyph icon={item.icon} color={item.color} />}
                  {enableMarkdown && typeof item.label === 'string' ? (
                    <Markdown inline source={item.label} />
                  ) : (
                    item.label
                  )}
                </MetaEntry>
              ))}
            </MetaLine>
          )}
        </Details>
      )}
    </Card>
  )
}

const Card = styled.button`
  display: flex;
  flex-direction: column;
  align-items: stretch;
  border: none;
  border-radius: ${radius()};
  background: ${surfaceBackground()};
  color: ${themeColor('body')};
  font-size: ${fontSize(2)};
  text-align: left;
  white-space: nowrap;
  cursor: pointer;

  &:disabled,
  &[aria-disabled] {
    opacity: 0.6;
    cursor: not-allowed;
  }

  ${hoverMedia} {
    &:hover .title {
      text-decoration: underline;
    }
  }
`

const Top = styled('span', ownProps('color'))<{ color: ThemeColorName }>`
  display: flex;
  align-items: center;
  gap: ${space(2)};
  padding: ${space(2, 3)};
  overflow: hidden;
  border-radius: ${radius()};
  background: ${({ color, theme }) => solidColor(color)({ theme })};
  color: ${({ color, theme }) => contrastColor(color)({ theme })};
`

const Details = styled.span`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  padding: ${space(2)};
  font-size: ${fontSize(1)};
`

const MetaLine = styled.span`
  display: flex;
  gap: ${space(2)};
  color: ${readableColor('muted')};
`

const MetaEntry = styled.span`
  display: flex;
  gap: ${space(1)};
`

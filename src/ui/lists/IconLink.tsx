/*
 * Draws a router link with an optional icon, of which only the text is underlined. What isn't
 * about the icon or the content goes on to `RouterLink` as it came.
 */
import styled from '@emotion/styled'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { hoverMedia } from '../layout/breakpoints'
import { RouterLink, type RouterLinkProps } from '../primitives/RouterLink'
import { fontFamily, fontWeight, readableColor, space } from '../theme/styles'

interface IconLinkProps extends RouterLinkProps {
  icon?: IconName
  iconColor?: ThemeColorName
}

/** A link of the app with an icon; fits in running text. */
export const IconLink = ({ icon, iconColor, children, ...link }: IconLinkProps) => (
  <Link {...link}>
    {icon && <IconGlyph icon={icon} color={iconColor} />}
    <span>{children}</span>
  </Link>
)

/**
 * The text has to stay the last span in here, since that is how the underline finds it, whatever
 * the icon draws before it.
 */
const Link = styled(RouterLink)`
  display: inline-flex;
  align-items: baseline;
  gap: ${space(1)};
  font-family: ${fontFamily('body')};
  font-weight: ${fontWeight('body')};
  color: inherit;

  > span:last-of-type {
    text-decoration: underline;
  }

  ${hoverMedia} {
    &:hover {
      color: ${readableColor('link')};
    }
  }
`

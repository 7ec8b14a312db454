/*
 * Renders a coloured band for the top of a menu: free content first, then a wrapping row of
 * labels. Its negative margin of one space step cancels the padding that `ContextMenuPanel` gives
 * its rows, so the two must change together. Without labels the row is left out, which also avoids
 * an empty gap.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { IconGlyph } from '../icons/IconGlyph'
import type { IconName } from '../icons/iconNames'
import { contrastColor, fontSize, radius, solidColor, space } from '../theme/styles'

interface MenuHeaderLabel {
  /**
   * Serves as the React key, so it must be unique within one header.
   */
  key: string
  icon?: IconName
  /**
   * Colours the icon only; the text keeps the header's contrast colour.
   */
  color?: ThemeColorName
  label: ReactNode
}

interface MenuHeaderProps {
  labels?: readonly MenuHeaderLabel[]
  children?: ReactNode
}

/** Says at the top of a menu what it is about. */
export const MenuHeader = ({ labels = [], children }: MenuHeaderProps) => (
  <Head>
    {children}
    {labels.length > 0 && (
      <Labels>
        {labels.map(({ key, icon, color, label }) => (
          <span key={key}>
            {icon && <IconGlyph icon={icon} color={color} />} {label}
          </span>
        ))}
      </Labels>
    )}
  </Head>
)

/** Fills the menu's padding at the top and the sides. */
const Head = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(1)};
  margin: ${space(-1, -1, 0)};
  padding: ${space(3)};
  border-radius: ${({ theme }) => `${radius()({ theme })} ${radius()({ theme })}`} 0 0;
  background: ${solidColor('primary')};
  color: ${contrastColor('primary')};
`

const Labels = styled.div`
  display: flex;
  flex-wrap: wrap;
  gap: ${space(1, 3)};
  font-size: ${fontSize(1)};
`

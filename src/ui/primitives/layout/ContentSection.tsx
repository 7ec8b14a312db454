/*
 * Stacks an optional heading above a vertical column of children. `BelowHeading` is told whether a
 * heading was drawn, so the children's context matches what is on the page.
 */
import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { IconName } from '@/ui/icons/iconNames'
import { type ColorValue, radius, type SpaceProps } from '@/ui/theme/styles'
import { BelowHeading } from '../text/headingLevel'
import { PlainHeading } from '../text/PlainHeading'
import { Flex } from './Flex'

interface ContentSectionProps extends SpaceProps {
  /**
   * Without a title no heading is drawn, and `icon`, `count` and `color` have no effect.
   */
  title?: string
  icon?: IconName
  /**
   * Follows the title in brackets; only undefined leaves it out, so an empty list still shows
   * "Title (0)".
   */
  count?: number
  color?: ColorValue
  children?: ReactNode
}

/** A titled block of a page. */
export const ContentSection = ({
  title,
  icon,
  count,
  color = 'secondary',
  gap = 2,
  padding = [2, 3, 2],
  margin,
  children,
}: ContentSectionProps) => (
  <Section>
    {title && (
      <PlainHeading element="h4" padding={[2, 3, 1]} icon={icon} color={color}>
        {count === undefined ? title : `${title} (${count})`}
      </PlainHeading>
    )}
    <Flex vertical gap={gap} padding={padding} margin={margin}>
      <BelowHeading hasHeading={Boolean(title)}>{children}</BelowHeading>
    </Flex>
  </Section>
)

const Section = styled.section`
  display: flex;
  flex-direction: column;
  border-radius: ${radius()};
`

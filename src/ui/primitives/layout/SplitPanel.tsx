import styled from '@emotion/styled'
import type { ReactNode } from 'react'
import type { ThemeColorName } from '@/core/theme/themeInput'
import { mediaFrom, mobileMedia } from '@/ui/layout/breakpoints'
import { useElementSize } from '@/ui/layout/useElementSize'
import {
  contrastColor,
  fontSize,
  headingFontStyle,
  ownProps,
  radius,
  space,
  themeColor,
} from '@/ui/theme/styles'
import { BelowHeading, LevelledHeading } from '../text/headingLevel'

interface SplitPanelProps {
  title?: ReactNode
  content?: ReactNode
  color?: ThemeColorName
  children?: ReactNode
}

const tallHeight = 700

/** A panel with a coloured side that introduces the other. */
export function SplitPanel({ title, content, color = 'primary', children }: SplitPanelProps) {
  const { ref, size } = useElementSize()
  const isTall = (size?.height ?? 0) > tallHeight
  return (
    <Panel ref={ref}>
      <Introduction color={color} isTall={isTall}>
        {title && <Title>{title}</Title>}
        <BelowHeading hasHeading={Boolean(title)}>{content}</BelowHeading>
      </Introduction>
      <Side>
        <BelowHeading hasHeading={Boolean(title)}>{children}</BelowHeading>
      </Side>
    </Panel>
  )
}

const Panel = styled.div`
  flex: 1 1 auto;
  display: flex;
  flex-direction: column;
  width: 100%;
  max-width: 1100px;
  border-radius: ${radius('large')};
  background: ${themeColor('background')};
  overflow: auto;

  ${mediaFrom('lg')} {
    flex-direction: row;
  }

  /* there it is the page itself */
  ${mobileMedia} {
    border-radius: 0;
    background: none;
  }
`

const Side = styled.div`
  display: flex;
  flex-direction: column;
  align-items: center;
  gap: ${space(3)};
  padding: ${space(5)};

  /* with large letters */
  @container (max-width: 14rem) {
    padding: ${space(4, 3)};
  }

  ${mediaFrom('lg')} {
    flex: 1 1 50%;
    min-width: 0;
    min-height: 400px;
  }
`

const Introduction = styled(Side, ownProps('color'))<{ color: ThemeColorName; isTall: boolean }>`
  justify-content: ${({ isTall }) => (isTall ? 'flex-start' : 'center')};
  text-align: center;
  color: ${contrastColor('primary')};
  background: linear-gradient(
    120deg,
    ${({ color, theme }) => themeColor(color, '900')({ theme })},
    ${({ color, theme }) => themeColor(color, '300')({ theme })}
  );
  overflow-wrap: anywhere;

  /* the colour of links can't be read here */
  && a {
    color: inherit;
  }

  /* what there is to do stands below it */
  ${mobileMedia} {
    gap: ${space(2)};
    padding: ${space(4)};
  }
`

const Title = styled(LevelledHeading)`
  margin: 0;
  ${headingFontStyle}
  font-size: ${fontSize(8)};

  ${mobileMedia} {
    font-size: ${fontSize(6)};
  }
`

import styled from '@emotion/styled'
import type { RouteCategory } from '@/core/routes/definition'
import { usePageRoute } from '@/core/routes/pageRoute'
import { LevelledHeading } from '@/ui/primitives/text/headingLevel'
import { fontSize, headingFontStyle, ownProps, space, themeColor } from '@/ui/theme/styles'
import { toPageTitleKey, useAppTranslator } from '../routes/usePageTitle'
import { SubNavigationLink } from './SubNavigationLink'

interface SubNavigationGroupProps {
  group: RouteCategory
  /** Only icons show. */
  minimized: boolean
}

export function SubNavigationGroup({ group: { category, pages }, minimized }: SubNavigationGroupProps) {
  const route = usePageRoute()?.route
  const translate = useAppTranslator()
  return (
    <Group>
      {category && route && (
        <HeadingSpace isFolded={minimized} aria-hidden={minimized}>
          <GroupHeading>{translate(`${toPageTitleKey(route.key)}@${category}`)}</GroupHeading>
        </HeadingSpace>
      )}
      {pages.map((page) => (
        <SubNavigationLink key={page.key} page={page} />
      ))}
    </Group>
  )
}

const Group = styled.div`
  display: flex;
  flex-direction: column;
  gap: ${space(2)};

  & + & {
    margin-top: ${space(4)};
  }
`

/** A grid row can go to nothing from a height that nobody knows. */
const HeadingSpace = styled('div', ownProps())<{ isFolded: boolean }>`
  display: grid;
  grid-template-rows: ${({ isFolded }) => (isFolded ? '0fr' : '1fr')};
  transition: grid-template-rows 0.25s;
`

const GroupHeading = styled(LevelledHeading)`
  min-height: 0;
  margin: 0;
  overflow: hidden;
  ${headingFontStyle}
  font-size: ${fontSize(0)};
  text-transform: uppercase;
  white-space: nowrap;
  text-overflow: ellipsis;
  color: ${themeColor('muted')};
`
